/**
 * Texts for the workspace and for a studio window that was reloaded: after a crash, after a hang,
 * or with a `{reason}` quoted.
 */
export const app = {
  skipToWorkspace: 'Skip to the workspace',
  workspace: 'Workspace',
  studioRecoveredCrashed: 'The studio window crashed and was reloaded in {seconds} s. Your outputs kept running.',
  studioRecoveredHung: 'The studio window stopped responding and was reloaded in {seconds} s. Your outputs kept running.',
  studioRecoveredWhy: 'The studio window closed ({reason}) and was reloaded in {seconds} s. Your outputs kept running.',
} as const;
