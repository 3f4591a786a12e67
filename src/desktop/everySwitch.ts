/** Browsers of ours send each other pictures also where this computer is in no network. */
export const WITHOUT_NETWORK = '--allow-loopback-in-peer-connection';

/** For every browser of ours: without questions or calls home, and awake also where nobody seems to look at it. */
export const EVERY_SWITCH: readonly string[] = [
  '--no-first-run',
  '--no-default-browser-check',
  '--disable-sync',
  '--password-store=basic',
  '--use-mock-keychain',
  '--disable-background-networking',
  '--disable-component-update',
  '--hide-crash-restore-bubble',
  '--autoplay-policy=no-user-gesture-required',
  // Otherwise the third end of the graphics process ends everything.
  '--disable-gpu-process-crash-limit',
  '--disable-background-timer-throttling',
  '--disable-backgrounding-occluded-windows',
  '--disable-renderer-backgrounding',
];
