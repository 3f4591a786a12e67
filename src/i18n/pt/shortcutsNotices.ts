export const shortcutsNotices = {
  noneStopped: 'Nenhuma saída está parada',
};
