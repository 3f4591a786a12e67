/**
 * French errors and remarks for reading a notes document. quoted and theDocument are two ways to
 * name it, and both can fill {name} at the start of a sentence: 'plan.docx' gives '« plan.docx »
 * est endommagé…'. Since quoted brings its own guillemets, the sentences add none around {name}.
 * Extensions listed here must match what the reader accepts.
 */
export const notesMain = {
  quoted: '« {file} »',
  theDocument: 'Le document',
  oldWord:
    '{name} est un ancien fichier Word (.doc) ou est protégé par un mot de passe. Ouvrez-le dans Word, enregistrez-le en .docx et réessayez.',
  notWord: '{name} n’est pas un document Word. Utilisez un fichier .docx, .txt ou .rtf, ou collez les notes.',
  damagedDocx: '{name} est endommagé ou n’est pas vraiment un fichier Word (.docx).',
  cannotRead: '{name} n’est pas un fichier dont Orvella peut lire les notes. Utilisez un fichier .docx, .txt ou .rtf, ou collez les notes.',
  cannotOpen: '{name} n’a pas pu être ouvert : le fichier est endommagé ou n’est pas un fichier Word (.docx).',
  zipNotWord: '{name} est un fichier zip, mais pas un document Word.',
  unreadableText: '{name} est endommagé : son texte n’a pas pu être lu.',
  empty: 'Les notes sont vides.',
  long: 'Les notes sont longues ; Claude en a lu les {count} premiers caractères.',
  scriptureLeftOut: 'Diapositive d’Écritures proposée par Claude ignorée (« {ref} ») : ce n’est pas une référence présente dans les notes.',
};
