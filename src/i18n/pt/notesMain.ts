export const notesMain = {
  quoted: '"{file}"',
  theDocument: 'O documento',
  oldWord: '{name} é um arquivo antigo do Word (.doc) ou está protegido por senha. Abra-o no Word, salve como .docx e tente de novo.',
  notWord: '{name} não é um documento do Word. Use um arquivo .docx, .txt ou .rtf, ou cole as anotações.',
  damagedDocx: '{name} está danificado ou não é realmente um arquivo do Word (.docx).',
  cannotRead: '{name} não é um arquivo do qual o Orvella consiga ler anotações. Use um arquivo .docx, .txt ou .rtf, ou cole as anotações.',
  cannotOpen: 'Não foi possível abrir {name}: o arquivo está danificado ou não é um arquivo do Word (.docx).',
  zipNotWord: '{name} é um arquivo zip, mas não é um documento do Word.',
  unreadableText: '{name} está danificado: não foi possível ler o texto.',
  empty: 'As anotações estão vazias.',
  long: 'As anotações são longas; o Claude leu os primeiros {count} caracteres.',
  scriptureLeftOut: 'Um slide de Escrituras sugerido pelo Claude ficou de fora ("{ref}"): não é uma referência encontrada nas anotações.',
};
