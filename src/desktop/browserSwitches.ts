import { FIRST_WINDOW } from './Browser.ts';
import { EVERY_SWITCH, WITHOUT_NETWORK } from './everySwitch.ts';

export interface BrowserStart {
  /** The browser's own folder. */
  profile: string;
  /** Where the page server listens. */
  port: number;
  platform: NodeJS.Platform;
  asRoot: boolean;
  development: boolean;
  debugPort: string | undefined;
}

/** Without tabs, bars, questions and calls home; dark, awake behind other windows, and with every page name leading to the page server. */
export function browserSwitches({ profile, port, platform, asRoot, development, debugPort }: BrowserStart): string[] {
  return [
    `--user-data-dir=${profile}`,
    // The studio's name without the run's key: other users of the machine can read a command line.
    `--app=${FIRST_WINDOW}`,
    `--host-resolver-rules=MAP *.localhost:80 127.0.0.1:${port}`,
    // Keeps the browser's "press Esc to exit full screen" from the audience. It also takes the developers' tools away.
    ...(development ? [] : ['--kiosk']),
    // Placing windows needs X11, also on a Wayland desktop.
    ...(platform === 'linux' ? ['--ozone-platform=x11'] : []),
    ...(platform === 'win32' ? ['--disable-features=Translate,CalculateNativeWinOcclusion'] : ['--disable-features=Translate']),
    ...(asRoot ? ['--no-sandbox', '--test-type'] : []),
    ...(debugPort ? [`--remote-debugging-port=${debugPort}`] : []),
    // By the first the page around an output's page learns at once when that has ended. By the second a field for a date or a time puts
    // day, month and hour in the order of its own language, not of the browser's.
    '--enable-features=MessagePortCloseEvent,LangAttributeAwareFormControlUI',
    '--force-dark-mode',
    WITHOUT_NETWORK,
    ...EVERY_SWITCH,
    '--enable-crash-reporter',
  ];
}
