/**
 * Spanish messages for sermon notes that cannot be read, or only in part. The first two entries
 * are fragments: quoted puts double quotes round a file name and theDocument is a plain noun. The
 * rest tell failures apart by cause, such as an old or password-protected Word file, a damaged
 * one, or a zip that is not a document.
 */
export const notesMain = {
  quoted: '"{file}"',
  theDocument: 'El documento',
  oldWord:
    '{name} es un archivo antiguo de Word (.doc) o está protegido con contraseña. Ábralo en Word, guárdelo como .docx e intente de nuevo.',
  notWord: '{name} no es un documento de Word. Use un archivo .docx, .txt o .rtf, o pegue las notas.',
  damagedDocx: '{name} está dañado o no es realmente un archivo de Word (.docx).',
  cannotRead: '{name} no es un archivo del que Orvella pueda leer notas. Use un archivo .docx, .txt o .rtf, o pegue las notas.',
  cannotOpen: 'No se pudo abrir {name}: el archivo está dañado o no es un archivo de Word (.docx).',
  zipNotWord: '{name} es un archivo zip, pero no es un documento de Word.',
  unreadableText: '{name} está dañado: no se pudo leer su texto.',
  empty: 'Las notas están vacías.',
  long: 'Las notas son largas; Claude leyó los primeros {count} caracteres.',
  scriptureLeftOut: 'Se omitió una diapositiva de Escrituras que sugirió Claude ("{ref}"): no es una referencia que aparezca en las notas.',
};
