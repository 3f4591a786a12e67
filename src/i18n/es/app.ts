/**
 * Spanish for the workspace and the reloaded studio window. The three recovery messages share one
 * order: the cause, the seconds it took, then that the outputs kept working.
 */
export const app = {
  skipToWorkspace: 'Ir al área de trabajo',
  workspace: 'Área de trabajo',
  studioRecoveredCrashed: 'La ventana del estudio falló y se recargó en {seconds} s. Sus salidas siguieron funcionando.',
  studioRecoveredHung: 'La ventana del estudio dejó de responder y se recargó en {seconds} s. Sus salidas siguieron funcionando.',
  studioRecoveredWhy: 'La ventana del estudio se cerró ({reason}) y se recargó en {seconds} s. Sus salidas siguieron funcionando.',
};
