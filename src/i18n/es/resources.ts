/**
 * Spanish text for the resources panel. Keys starting with lt speak of lower thirds and those
 * starting with ch of channels, which are screens showing something other than the service.
 * chShowing gives the place in a loop, so item 2 of 5 reads "Bienvenida · 2 de 5". Deleting a
 * channel sends its screens back to the service, and hiding a lower third leaves the camera or
 * video running.
 */
export const resources = {
  label: 'Recursos',
  tabExtras: 'Web y temporizadores',
  tabLowerThirds: 'Tercios inferiores',
  ltShow: 'Mostrar en vivo',
  ltShowHint: 'Mostrar en vivo ({key}); la cámara o el video siguen como están',
  ltHideHint: 'Quitar el tercio inferior de en vivo ({key}); la cámara o el video continúan',
  ltDeleteConfirm: '¿Eliminar el tercio inferior «{name}»?',
  tabChannels: 'Canales',
  chIntro:
    'Pantallas que muestran algo distinto del culto, como el vestíbulo o la sala de niños. Elija el canal de una pantalla en Ajustes → Salidas.',
  chDeleteConfirm: '¿Eliminar el canal «{name}»? Las pantallas que lo muestran vuelven al culto.',
  chShowing: '{title} · {index} de {count}',
  chLoop: 'Bucle',
  chLoopEmpty:
    'Aún no hay nada en bucle. Ponga un elemento en la vista previa y pulse Añadir la vista previa al bucle, o arrastre elementos aquí.',
  chLooping: 'En bucle · siguiente en {seconds} s',
  chNoOutputs: 'Ninguna pantalla muestra aún este canal: elíjalo para una pantalla en Ajustes → Salidas.',
  importSongsHint: 'OpenLyrics, ChordPro, EasyWorship .ewsx, ProPresenter .pro o texto',
  songsImported: { one: '{count} canción importada', other: '{count} canciones importadas' },
  deleteSongConfirm: '¿Eliminar "{title}"? Puede deshacerlo.',
};
