/**
 * Spanish text for the service plan. Several fields have a short caption and a fuller label, such
 * as "Fecha" and "Fecha del culto". On a campus copy the title, date and notes follow the main
 * service.
 */
export const serviceDetails = {
  title: 'Plan del culto',
  campusCopy:
    'El título, la fecha y las notas de una copia de campus siguen al culto principal. Cámbielos allí y luego envíe a los campus.',
  saved: '{title} guardado',
  serviceTitle: 'Título',
  serviceTitleLabel: 'Título del culto',
  date: 'Fecha',
  dateLabel: 'Fecha del culto',
  startsAt: 'Empieza a las',
  startsAtLabel: 'Hora de inicio',
  startsAtHint: 'Con una hora de inicio y la duración de los elementos, el panel Culto muestra cuándo empieza cada elemento.',
  notes: 'Notas para el equipo',
  notesLabel: 'Notas del culto',
};
