export const scripture = {
  searchPlaceholder: 'Referência ou palavras: "jo 3 16", "o amor é paciente"',
  translation: 'Versão',
  foundVerses: { one: '{count} versículo · {ms} ms', other: '{count} versículos · {ms} ms' },
  foundMatches: { one: '{count} resultado · {ms} ms', other: '{count} resultados · {ms} ms' },
  pickHint: 'Clique em um versículo; Shift+clique para selecionar um trecho',
  panel: 'Escrituras',
  dock: 'Encaixar',
  closeHint: 'Fechar: as Escrituras voltam para a aba em Recursos',
  verseNotHere: '{reference} não está em {abbr}: nada está selecionado (nenhuma outra tradução é usada no lugar).',
  aiDetected: '{reference} · {translation}, ouvido pela IA',
};
