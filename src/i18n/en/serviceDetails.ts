/**
 * Texts for a service's title, date, start time and notes. Fields have a short caption and a
 * fuller `Label` text, such as `Date` and `Service date`. `campusCopy` explains that a copy
 * follows the master service, where changes have to be made.
 */
export const serviceDetails = {
  title: 'Service plan',
  campusCopy: 'A campus copy’s title, date and notes follow the master service. Change them there, then push to campuses.',
  saved: '{title} saved',
  serviceTitle: 'Title',
  serviceTitleLabel: 'Service title',
  date: 'Date',
  dateLabel: 'Service date',
  startsAt: 'Starts at',
  startsAtLabel: 'Start time',
  startsAtHint: 'With a start time and item lengths, the Service pane shows when each item starts.',
  notes: 'Notes for the team',
  notesLabel: 'Service notes',
} as const;
