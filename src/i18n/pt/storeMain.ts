export const storeMain = {
  noTheme: 'A loja não enviou tema para este terço inferior',
  noFile: 'A loja não enviou arquivo para este item',
  refused: 'O download foi recusado ({status}). Tente de novo em um minuto.',
  cutShort: 'O download foi interrompido. Tente de novo.',
  damaged: 'O download foi danificado no caminho. Tente de novo.',
};
