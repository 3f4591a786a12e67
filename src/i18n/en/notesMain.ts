/**
 * Refusals and warnings for notes that could not be read in full. The file refusals open with
 * `{name}` and put no quotes around it; `quoted` is the form with quotes, and `theDocument` a
 * phrase without a file name. The last two texts are milder: the notes were used, but cut at
 * `{count}` characters or without a suggested slide.
 */
export const notesMain = {
  quoted: '"{file}"',
  theDocument: 'The document',
  oldWord: '{name} is an older Word (.doc) file or is password-protected. Open it in Word, save it as .docx, and try again.',
  notWord: '{name} is not a Word document. Use a .docx, .txt or .rtf file, or paste the notes.',
  damagedDocx: '{name} is damaged or is not really a Word (.docx) file.',
  cannotRead: '{name} is not a file Orvella can read notes from. Use a .docx, .txt or .rtf file, or paste the notes.',
  cannotOpen: '{name} could not be opened: the file is damaged or is not a Word (.docx) file.',
  zipNotWord: '{name} is a zip file but not a Word document.',
  unreadableText: '{name} is damaged: its text could not be read.',
  empty: 'The notes are empty.',
  long: 'The notes are long; Claude read the first {count} characters.',
  scriptureLeftOut: 'Left out a scripture slide Claude suggested ("{ref}"): it isn\'t a reference found in the notes.',
} as const;
