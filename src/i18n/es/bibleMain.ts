/**
 * Spanish texts for passages that cannot be shown and for importing a Bible. Passages shown before
 * still work offline or once the allowance is used up; new ones do not. An import needs a verse
 * list, an abbreviation of up to 16 letters and digits that no other translation has, and a
 * language code; books outside the 66 are left out. `"verses"` is the list's name in the file, so
 * it stays in English.
 */
export const bibleMain = {
  notOffline: 'No disponible sin conexión: {passage} ({bible}) nunca se mostró.',
  hostedSignedOut: 'Inicie sesión en su iglesia en Equipo y sincronización (Ctrl+Shift+T) para usar las Biblias con licencia de Orvella.',
  hostedBusy:
    'Las Biblias con licencia de Orvella ya respondieron todo lo permitido por ahora. Los pasajes mostrados antes siguen funcionando; intente uno nuevo más tarde.',
  noSuchTranslation: 'La traducción «{id}» no está en este equipo. Elija otra o instálela desde la Biblioteca bíblica.',
  libraryUnavailable: 'La Biblioteca bíblica no está disponible en este equipo.',
  importTitle: 'Importar una Biblia',
  importFilter: 'Archivos de Biblia (JSON, Zefania, OSIS)',
  importClash: 'Ya hay una traducción llamada {abbreviation} ({name}). Cambie la abreviatura en el archivo o quite primero la otra.',
  importSkippedBook: 'se omitió {book} (solo se guardan los 66 libros)',
  importNoVerseList: '{name} no tiene una lista "verses".',
  importNeedsAbbreviation: '{name} necesita una abreviatura para la traducción (letras y números, hasta 16).',
  importBadLanguage: '{name} indica un idioma que no es un código de idioma (como "es" o "yo").',
};
