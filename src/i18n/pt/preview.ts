export const preview = {
  label: 'Prévia',
  goLive: 'Colocar ao vivo',
  goLiveHint: 'Colocar ao vivo ({key})',
  dropHere: 'Solte para colocar na prévia',
  empty: 'Clique em um item do culto ou em um recurso para vê-lo aqui. Um clique duplo o envia direto ao vivo.',
  slide: 'Slide da prévia',
};
