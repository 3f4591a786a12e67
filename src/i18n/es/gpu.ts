/**
 * Spanish text for choosing which graphics card draws the screens. inUseUnknown stands apart from
 * inUse for when there is no card name to insert. The choice takes effect on restart, and
 * restartConfirm warns that the screens go black meanwhile.
 */
export const gpu = {
  title: 'Tarjeta gráfica',
  inUse: 'Dibujando con: {name}',
  inUseUnknown: 'Dibujando con: aún no se sabe',
  highPerformance: 'Alto rendimiento',
  highPerformanceHint: 'La tarjeta gráfica dedicada: la mejor para muchas salidas y video 4K. Consume más energía.',
  powerSaving: 'Ahorro de energía',
  powerSavingHint: 'La tarjeta gráfica integrada: más batería, menos salidas a la velocidad de fotogramas completa.',
  restartNeeded: 'Se aplica cuando Orvella se reinicia.',
  restart: 'Reiniciar ahora',
  restartConfirm: '¿Reiniciar Orvella ahora? Las pantallas se quedan en negro unos segundos mientras se reinicia.',
};
