/**
 * French text for the settings window. logoHint uses {key} twice, so filling just the first match
 * would leave a raw slot on screen. languageSystemNote quotes 'Comme Windows', the start of
 * language.system, and both must be renamed together. clock12 keeps 'AM' because it shows the
 * format itself.
 */
export const settings = {
  title: 'Paramètres',
  tabOutputs: 'Sorties et écrans',
  tabRemote: 'Télécommande et synchro',
  tabMidi: 'MIDI',
  themeHint:
    'L’aspect du studio pour vous. Seul le studio change : les sorties montrent toujours exactement ce qui est en direct. Ctrl+Z revient en arrière.',
  logo: 'Logo ({key})',
  logoHint: '{key} affiche cette image centrée sur fond noir. Sans image, {key} affiche l’emblème Orvella.',
  logoNoImages: 'Ajoutez une image dans Ressources → Médias pour l’utiliser comme logo.',
  clock12: '12 heures (10:45 AM)',
  bibles: 'Bibles',
  apiBibleMissing:
    'Pour les traductions sous licence (NIV, ESV et d’autres), ajoutez API_BIBLE_KEY au fichier .env à côté de la bibliothèque, puis redémarrez.',
  languageSystemNote: '« Comme Windows » utilise la première langue d’affichage de Windows qu’Orvella connaît, sinon l’anglais.',
};
