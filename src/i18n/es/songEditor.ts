/**
 * Spanish text for writing, pasting and cleaning up a song. Messages can be built in two steps:
 * cleaned with a count of 4 gives "Limpiada y dividida en 4 secciones", and withWarning then adds
 * a dot and the warning. Blank lines have two roles here: in pasted text without labels they
 * separate sections, while inside a section they start a new slide. The sample labels "Verse 1"
 * and "[Chorus]" stay in English because they show text that is recognised as typed.
 */
export const songEditor = {
  typeVerse: 'Estrofa',
  typeChorus: 'Coro',
  typeTag: 'Tag',
  typeIntro: 'Intro',
  typeOutro: 'Outro',
  numbered: '{type} {n}',
  newSong: 'Nueva canción',
  split: { one: 'Dividida en {count} sección', other: 'Dividida en {count} secciones' },
  cleaned: { one: 'Limpiada y dividida en {count} sección', other: 'Limpiada y dividida en {count} secciones' },
  cleanedByClaude: {
    one: 'Limpiada y dividida en {count} sección con Claude',
    other: 'Limpiada y dividida en {count} secciones con Claude',
  },
  withWarning: '{message} · {warning}',
  saved: 'Canción “{title}” guardada',
  slideCount: {
    one: '{count} diapositiva · una línea en blanco dentro de una sección inicia una nueva diapositiva',
    other: '{count} diapositivas · una línea en blanco dentro de una sección inicia una nueva diapositiva',
  },
  pastePlaceholder:
    'Pegue la canción completa. Se reconocen etiquetas como "Verse 1", "[Chorus]" o "Bridge:"; si no las hay, las líneas en blanco separan las secciones y un bloque repetido se convierte en el coro.',
  cleanUpHint: 'Quita los acordes y las líneas de CCLI y derechos de autor, encuentra las secciones y ajusta cada línea al tema',
  cleanUp: 'Limpiar y ajustar al tema',
  chordsHint: 'Acordes · ChordPro, p. ej. [G]Amazing [D]grace',
  translateHint: 'Claude traduce cada sección, línea por línea; revísela antes de guardar',
  translated: 'Se tradujeron {count} secciones. Revise las líneas antes de guardar.',
};
