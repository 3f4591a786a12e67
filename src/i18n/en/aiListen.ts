/**
 * Microphone texts; `{label}` names the device that was unplugged.
 */
export const aiListen = {
  microphone: 'microphone',
  unplugged: '{label} was unplugged',
  notAllowed: 'The microphone was not allowed',
} as const;
