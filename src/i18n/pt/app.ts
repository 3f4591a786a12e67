/**
 * Portuguese texts for skipping to the workspace and for the notice after the studio window was
 * reloaded. The three notices differ in cause: a crash, a hang, or another `{reason}`. The unit
 * "s" is in the text, so `{seconds}` is the bare number.
 */
export const app = {
  skipToWorkspace: 'Pular para a área de trabalho',
  workspace: 'Área de trabalho',
  studioRecoveredCrashed: 'A janela do estúdio falhou e foi recarregada em {seconds} s. Suas saídas continuaram funcionando.',
  studioRecoveredHung: 'A janela do estúdio parou de responder e foi recarregada em {seconds} s. Suas saídas continuaram funcionando.',
  studioRecoveredWhy: 'A janela do estúdio fechou ({reason}) e foi recarregada em {seconds} s. Suas saídas continuaram funcionando.',
};
