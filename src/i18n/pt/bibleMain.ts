/**
 * Portuguese messages for Bible passages that cannot be shown and for importing a translation from
 * a file. The import texts name the file or book concerned and state the accepted limits: 66
 * books, and an abbreviation of letters and numbers up to 16 long. `importClash` asks for both
 * `{abbreviation}` and `{name}`, so that the user can tell which installed translation is in the
 * way.
 */
export const bibleMain = {
  notOffline: 'Não disponível offline: {passage} ({bible}) nunca foi mostrado.',
  hostedSignedOut: 'Entre na sua igreja em Equipe e sincronia (Ctrl+Shift+T) para usar as Bíblias licenciadas do Orvella.',
  hostedBusy:
    'As Bíblias licenciadas do Orvella já responderam tudo o que podem por agora. Passagens exibidas antes continuam funcionando; tente uma nova mais tarde.',
  noSuchTranslation: 'A tradução "{id}" não está neste computador. Escolha outra ou instale-a pela Biblioteca bíblica.',
  libraryUnavailable: 'A Biblioteca bíblica não está disponível neste computador.',
  importTitle: 'Importar uma Bíblia',
  importFilter: 'Arquivos de Bíblia (JSON, Zefania, OSIS)',
  importClash: 'Já existe uma tradução chamada {abbreviation} ({name}). Mude a abreviação no arquivo ou remova a outra primeiro.',
  importSkippedBook: '{book} deixado de fora (só os 66 livros são mantidos)',
  importNoVerseList: '{name} não tem uma lista "verses".',
  importNeedsAbbreviation: '{name} precisa de uma abreviação para a tradução (letras e números, até 16).',
  importBadLanguage: '{name} indica um idioma que não é um código de idioma (como "pt" ou "yo").',
};
