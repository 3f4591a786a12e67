/**
 * French text for editing a service's title, date, start time and team notes. Fields have a short
 * caption and a fuller label, such as 'Début' and 'Heure de début', so the fuller one makes sense
 * on its own.
 */
export const serviceDetails = {
  title: 'Plan du culte',
  campusCopy:
    'Le titre, la date et les notes d’une copie de campus suivent le culte principal. Modifiez-les là-bas, puis envoyez aux campus.',
  saved: '{title} enregistré',
  serviceTitle: 'Titre',
  serviceTitleLabel: 'Titre du culte',
  date: 'Date',
  dateLabel: 'Date du culte',
  startsAt: 'Début',
  startsAtLabel: 'Heure de début',
  startsAtHint: 'Avec une heure de début et la durée des éléments, le volet Culte indique quand commence chaque élément.',
  notes: 'Notes pour l’équipe',
  notesLabel: 'Notes du culte',
};
