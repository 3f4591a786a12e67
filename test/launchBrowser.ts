import { type Browser, chromium } from 'playwright-core';
import { WITHOUT_NETWORK } from '../src/desktop/everySwitch.ts';
import { findBrowser } from '../src/desktop/findPrograms.mjs';
import type { PageServer } from '../src/desktop/PageServer.ts';

const LEFT_OUT = [
  // Lists under the address bar, which nobody sees here: each window would load two pages for them before ours.
  ...['WebUIOmniboxPopup', 'WebUIOmniboxAimPopup', 'WebUIOmniboxFullPopup'],
  // What the tool leaves out by itself: the browser obeys only the last of two such switches.
  ...['AvoidUnnecessaryBeforeUnloadCheckSync', 'DestroyProfileOnBrowserClose', 'HttpsUpgrades', 'HttpsFirstBalancedModeAutoEnable'],
  ...['LensOverlay', 'MediaRouter', 'PaintHolding', 'ThirdPartyStoragePartitioning', 'AvoidCorsURLLoaderRestartOnRedirect'],
  ...['OptimizationHints', 'NetworkTimeServiceQuerying', 'AimEnabled', 'PreconnectToSearch'],
];

/** For a computer with a camera and microphones, which hear a sound file again and again; once, if its name ends in `%noloop`. */
export const hearing = (file: string): string[] => ['--use-fake-device-for-media-stream', `--use-file-for-fake-audio-capture=${file}`];

/**
 * A browser that shows nothing, and finds the server's pages under their names: any that end in `.localhost`, which it trusts as it
 * does HTTPS, and `booth.test`, which it does not, as no phone trusts the computer in the booth.
 */
export const launchBrowser = ({ port }: Pick<PageServer, 'port'>, switches: readonly string[] = []): Promise<Browser> =>
  chromium.launch({
    executablePath: findBrowser() ?? 'chromium',
    chromiumSandbox: process.getuid?.() !== 0,
    args: [
      `--host-resolver-rules=MAP *.localhost:80 127.0.0.1:${port},MAP booth.test:80 127.0.0.1:${port}`,
      `--disable-features=${LEFT_OUT}`,
      WITHOUT_NETWORK,
      ...switches,
    ],
  });
