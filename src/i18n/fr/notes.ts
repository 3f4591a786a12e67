/**
 * French text for turning sermon notes into slides, from pasting to the success message. The
 * example is working input as well as text: its first line is the title, '1.' to '3.' mark points
 * and 'Jos 1:9' is a reference, just as intro explains. Its \n breaks must stay, or those lines
 * would run together. madeWithWarning repeats made and adds {warning}, so edit both alike.
 */
export const notes = {
  title: 'Diapositives à partir des notes de prédication',
  made: {
    one: '{count} diapositive tirée de « {title} » ajoutée au culte en {seconds} s',
    other: '{count} diapositives tirées de « {title} » ajoutées au culte en {seconds} s',
  },
  madeWithWarning: {
    one: '{count} diapositive tirée de « {title} » ajoutée au culte en {seconds} s · {warning}',
    other: '{count} diapositives tirées de « {title} » ajoutées au culte en {seconds} s · {warning}',
  },
  cloud: 'Claude lit les notes ; s’il est injoignable, le plan est lu ici.',
  local: 'Le plan est lu sur cet ordinateur (titres, points numérotés, références).',
  openFile: 'Ouvrir un fichier…',
  making: 'Création des diapositives…',
  make: 'Créer les diapositives',
  intro:
    'Collez les notes telles quelles. La première ligne devient le titre ; les lignes numérotées ou à puces deviennent des points ; les références deviennent des diapositives d’Écritures.',
  label: 'Notes de prédication',
  example:
    'La foi plutôt que la peur\nTexte : Jos 1:9\n\n1. Dieu est avec nous — Isa 41:10\n2. La peur recule quand on se souvient de ce que Dieu a fait\n3. La foi fait le pas suivant — Heb 11:8',
};
