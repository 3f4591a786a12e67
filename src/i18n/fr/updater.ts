/**
 * French messages for an update check that finds no server or no release, or a download that
 * arrives damaged and is discarded.
 */
export const updater = {
  noConnection: 'Aucune connexion au serveur de mises à jour.',
  noRelease: 'Aucune version trouvée sur le serveur de mises à jour.',
  damaged: 'La mise à jour n’est pas arrivée intacte : elle n’a pas été gardée. Nouvel essai à la prochaine vérification.',
};
