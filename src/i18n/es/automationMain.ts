/**
 * Spanish reasons for a schedule that did not play or was stopped; `Detenida` and `Omitida` are
 * feminine to agree with `programación`. The texts from `playerOff` on are about a player and have
 * no English, so the catalog test lists their keys as exceptions.
 */
export const automationMain = {
  notRunning: 'Orvella no estaba abierto a las {time}',
  nothingToPlay: 'Nada que reproducir: sus elementos ya no existen',
  interruptedBy: 'Detenida por {name}',
  filesMissing: 'Archivos que no están en este equipo: {names}',
  skipped: 'Omitida desde el panel',
  playerOff: 'Este reproductor estaba apagado o en reposo a las {time}',
  playerFilesMissing: 'Archivos que aún no están en la biblioteca de la iglesia: {names}',
  playerNoPreview:
    'Esta programación pone elementos en la vista previa para un operador; un reproductor no tiene vista previa, así que no se reproduce aquí',
  scriptureNotSaved:
    '{reference} ({translation}) no se guardó con esta programación: ábrala en una computadora y guárdela de nuevo. Las traducciones con licencia no se pueden reproducir en un reproductor.',
};
