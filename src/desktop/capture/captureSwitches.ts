import type { Size } from '../desktop.ts';

export interface CaptureStart {
  /** The browser's own folder. */
  profile: string;
  /** Of the program's own extension. */
  extension: string;
  /** Of the largest page. */
  size: Size;
  asRoot: boolean;
}

/**
 * Without windows, for pages of strangers. None of the names that lead to the page server are known here, nobody can join it from outside,
 * and whatever a page wants of the computer is refused without a question.
 */
export const captureSwitches = ({ profile, extension, size: { width, height }, asRoot }: CaptureStart): string[] => [
  '--headless=new',
  `--user-data-dir=${profile}`,
  // Room for the bars that its windows would have. A page in full screen fills the screen.
  `--window-size=${width},${height + 120}`,
  `--screen-info={${width}x${height}}`,
  '--enable-unsafe-extension-debugging',
  `--allowlisted-extension-id=${extension}`,
  '--deny-permission-prompts',
  '--auto-reject-capture',
  ...(asRoot ? ['--no-sandbox'] : []),
  '--disable-features=Translate',
  // One would lie in the middle of the picture.
  '--disable-infobars',
  '--no-first-run',
  '--no-default-browser-check',
  '--disable-sync',
  '--password-store=basic',
  '--use-mock-keychain',
  '--disable-background-networking',
  '--disable-component-update',
  '--hide-crash-restore-bubble',
  '--autoplay-policy=no-user-gesture-required',
  '--disable-gpu-process-crash-limit',
  '--disable-background-timer-throttling',
  '--disable-backgrounding-occluded-windows',
  '--disable-renderer-backgrounding',
  'about:blank',
];
