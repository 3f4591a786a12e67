import type { Size } from './desktop.ts';
import { EVERY_SWITCH } from './everySwitch.ts';

export interface WindowlessStart {
  /** The browser's own folder. */
  profile: string;
  /** Of its largest page. */
  size: Size;
  asRoot: boolean;
}

/** A browser whose pages are seen elsewhere: nothing but the page is in their pictures, and it draws as if somebody looked at it. */
export const windowlessSwitches = ({ profile, size: { width, height }, asRoot }: WindowlessStart): string[] => [
  '--headless=new',
  `--user-data-dir=${profile}`,
  // Room for the bars that its windows would have. A page in full screen fills the screen.
  `--window-size=${width},${height + 120}`,
  `--screen-info={${width}x${height}}`,
  ...(asRoot ? ['--no-sandbox'] : []),
  '--disable-features=Translate',
  // One would lie in the middle of the picture.
  '--disable-infobars',
  ...EVERY_SWITCH,
];
