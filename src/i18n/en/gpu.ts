/**
 * Texts for choosing between the discrete and the built-in graphics. The choice takes effect only
 * at a restart, so the confirmation warns that the screens go dark meanwhile.
 */
export const gpu = {
  title: 'Graphics card',
  inUse: 'Drawing on: {name}',
  inUseUnknown: 'Drawing on: not known yet',
  highPerformance: 'High performance',
  highPerformanceHint: 'The discrete graphics card: best for many outputs and 4K video. Uses more power.',
  powerSaving: 'Power saving',
  powerSavingHint: 'The built-in graphics: longer battery life, fewer outputs at full frame rate.',
  restartNeeded: 'Takes effect when Orvella restarts.',
  restart: 'Restart now',
  restartConfirm: 'Restart Orvella now? The screens go dark for a few seconds while it starts again.',
} as const;
