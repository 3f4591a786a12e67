/**
 * French refusals shown when an action cannot go ahead, most of them paired with the step that
 * would unblock it. Output and port limits come in through {max} and {min}, but the six PIN digits
 * are written out in words and must be edited by hand if that length changes. Key examples keep
 * letter names such as Bb, because that is the notation to type.
 */
export const errors = {
  createServiceFirst: 'Créez d’abord un culte',
  onlyService: 'C’est le seul culte. Créez-en un autre avant de le supprimer.',
  keyFormat: 'Une tonalité est une note, comme G, Bb ou F#m',
  stopBeforeRestore: 'Arrêtez d’abord le flux et l’enregistrement : la restauration redémarre Orvella.',
  nothingInPreview: 'Rien dans l’aperçu. Cliquez d’abord sur un élément.',
  nothingAfter: 'Rien ne suit « {title} » pour l’instant. Ajoutez un élément en dessous à afficher.',
  defaultThemeDelete: 'Le thème par défaut ne peut pas être supprimé. Choisissez d’abord un autre thème par défaut.',
  chordsMismatch: 'Les accords de « {label} » ne correspondent pas aux paroles : il faut les mêmes mots et les mêmes lignes vides',
  maxOutputs: 'Orvella gère jusqu’à {max} sorties',
  portRange: 'Choisissez un port entre {min} et {max}',
  pinDigits: 'Le code PIN comporte six chiffres',
  followUnreachable: 'Impossible de joindre {leader} : {reason}. Sa télécommande est-elle activée ?',
};
