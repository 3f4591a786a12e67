/**
 * French messages for church sync: who may upload, what is waiting, and how two edits of the same
 * thing were settled. In twoPlacesKept {name} labels the other person's version and {copy} one's
 * own, so swapping the slots would point people at the wrong text. gaveUpBody puts a new sentence
 * straight after {reason}, which therefore needs to be a full sentence with its own full stop.
 */
export const cloudMain = {
  uploadNeedsEditor:
    'Seul un {role} ou un rôle supérieur peut envoyer une bibliothèque entière (avec ses cultes) à {church}. Partez plutôt de la bibliothèque de l’église.',
  signInFirst: 'Connectez-vous d’abord à votre église.',
  offline: 'Meridex est injoignable. Les modifications attendent ici et seront envoyées dès que possible.',
  syncStopped: 'Synchronisation arrêtée',
  lockedWaits: 'En cours de modification par {who} ; votre modification attend.',
  changeWaitingTitle: 'Votre modification de « {name} » est en attente',
  changeWaitingBody:
    'En cours de modification par {who}. Elle sera envoyée quand cette personne aura fini, et vous serez prévenu si sa version l’emporte.',
  twoPlacesTitle: '« {name} » a été modifié à deux endroits',
  twoPlacesKept: 'La version de {who} est conservée sous le nom « {name} », et la vôtre sous « {copy} ».',
  sameTimeKept: 'Leur version est conservée. « Restaurer ma version » remet la vôtre.',
  gaveUpBody: '{reason} Synchronisez de nouveau plus tard depuis Équipe et synchro.',
  campusCopy: 'C’est une copie de campus. Envoyez depuis le culte principal.',
  fileTooBig: 'Ce fichier dépasse {size}.',
};
