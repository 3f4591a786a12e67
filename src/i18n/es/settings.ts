/**
 * Spanish text for the settings. logoHint contains {key} twice, so filling only the first
 * occurrence would leave a raw slot on screen. languageSystemNote quotes "Igual que Windows" from
 * language.system and should change with it; it also tells the user that English is the fallback.
 */
export const settings = {
  title: 'Configuración',
  tabOutputs: 'Salidas y pantallas',
  tabRemote: 'Control remoto y sincronización',
  tabMidi: 'MIDI',
  themeHint:
    'Cómo ve usted el estudio. Solo cambia el estudio: las salidas siempre muestran exactamente lo que está en vivo. Ctrl+Z lo deshace.',
  logo: 'Logo ({key})',
  logoHint: '{key} muestra esta imagen centrada sobre negro. Sin imagen, {key} muestra el emblema de Orvella.',
  logoNoImages: 'Agregue una imagen en Recursos → Medios para usarla como logo.',
  clock12: '12 horas (10:45 AM)',
  apiBibleMissing:
    'Para traducciones con licencia (NIV, ESV y otras), agregue API_BIBLE_KEY al archivo .env junto a la biblioteca y reinicie.',
  languageSystemNote: '“Igual que Windows” usa el primer idioma de visualización de Windows que Orvella conoce; si no, inglés.',
};
