/**
 * Gives the French reasons why a scheduled run was missed, stopped, skipped or could not play.
 * 'Arrêtée' and 'Ignorée' are feminine because they describe 'la programmation'. {names} receives
 * a ready-made list, since the text adds no separators of its own.
 */
export const automationMain = {
  notRunning: 'Orvella n’était pas ouvert à {time}',
  nothingToPlay: 'Rien à passer : ses éléments n’existent plus',
  interruptedBy: 'Arrêtée pour {name}',
  filesMissing: 'Fichiers absents de cet ordinateur : {names}',
  skipped: 'Ignorée depuis le panneau',
  playerOff: 'Ce lecteur était éteint ou en veille à {time}',
  playerFilesMissing: 'Fichiers pas encore dans la bibliothèque de l’église : {names}',
  playerNoPreview:
    'Cette programmation met des éléments dans l’aperçu pour un opérateur ; un lecteur n’a pas d’aperçu, elle n’est donc pas jouée ici',
  scriptureNotSaved:
    '{reference} ({translation}) n’a pas été enregistré avec cette programmation : ouvrez-la sur un ordinateur et enregistrez-la à nouveau. Les traductions sous licence ne peuvent pas être jouées sur un lecteur.',
};
