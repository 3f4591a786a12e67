/**
 * French labels for the stage screen: a word for what comes next and a name for each widget kind,
 * looked up as `stage.next` and the like.
 */
export const stage = {
  next: 'Suivant',
  widgetCurrent: 'Diapositive actuelle',
  widgetNext: 'Diapositive suivante',
  widgetNotes: 'Notes',
  widgetClock: 'Horloge',
  widgetTimer: 'Durée du culte',
  widgetCountdown: 'Compte à rebours',
  widgetMessage: 'Message',
  widgetTitle: 'Titre du chant',
  widgetChords: 'Accords',
};
