export const updater = {
  noConnection: 'Sem conexão com o servidor de atualizações.',
  noRelease: 'Nenhuma versão encontrada no servidor de atualizações.',
  damaged: 'A atualização não chegou íntegra e não foi guardada. Tentará de novo na próxima verificação.',
};
