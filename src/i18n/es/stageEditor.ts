/**
 * Spanish text for designing stage screen layouts. footerHint and canvasKeys describe the same
 * keyboard control, one briefly and one in full, so a changed key has to be edited in both.
 * Without a saved layout, stage screens use the standard one, and messages sent to the stage stay
 * off the audience screens.
 */
export const stageEditor = {
  title: 'Diseños de la pantalla de escenario',
  saved: '“{name}” guardado',
  footerHint:
    'Arrastre para mover · arrastre la esquina para cambiar el tamaño · Tab hasta un widget: las flechas lo mueven (Ctrl para más), Shift+flechas cambian el tamaño · Delete lo quita',
  save: 'Guardar diseño',
  noneYet: 'Todavía no hay ninguno. Las pantallas de escenario usan el diseño estándar.',
  newStandard: '+ Nuevo a partir del estándar',
  newBand: '+ Nuevo para la banda (acordes)',
  canvas: { one: 'Pantalla de escenario: {count} widget', other: 'Pantalla de escenario: {count} widgets' },
  canvasKeys:
    'Tab pasa de un widget a otro. Las flechas mueven el widget, Ctrl con las flechas lo mueve un 5 por ciento; Shift con las flechas cambia su tamaño. Delete lo quita; Esc lo suelta.',
  messagesHint: 'Los mensajes enviados a “Escenario” aparecen en el widget Mensaje y nunca en las pantallas del público.',
};
