import { existsSync } from 'node:fs';
import { delimiter, isAbsolute, join } from 'node:path';

const WINDOWS_FOLDERS = [process.env.ProgramFiles, process.env['ProgramFiles(x86)'], process.env.LOCALAPPDATA];

/** By their names on the PATH, then where macOS and Windows keep them. */
const BROWSERS = [
  'chromium',
  'chromium-browser',
  'google-chrome-stable',
  'google-chrome',
  'microsoft-edge-stable',
  'brave-browser',
  ...['Google Chrome', 'Chromium', 'Microsoft Edge', 'Brave Browser'].map((name) => `/Applications/${name}.app/Contents/MacOS/${name}`),
  ...WINDOWS_FOLDERS.flatMap((folder) =>
    folder ? ['Google/Chrome/Application/chrome.exe', 'Microsoft/Edge/Application/msedge.exe'].map((file) => join(folder, file)) : [],
  ),
];

/** The whole path of the first of these, names or paths, that this machine has. */
export function findProgram(/** @type {string[]} */ ...names) {
  const folders = (process.env.PATH ?? '').split(delimiter);
  const ending = process.platform === 'win32' ? '.exe' : '';
  const places = names.flatMap((name) => (isAbsolute(name) ? [name] : folders.map((folder) => join(folder, name + ending))));
  return places.find((place) => existsSync(place)) ?? null;
}

/** The setting `CHROMIUM`, a name or a path, rules out every other browser. */
export function findBrowser() {
  return process.env.CHROMIUM ? findProgram(process.env.CHROMIUM) : findProgram(...BROWSERS);
}

/** The X server itself: the command `Xorg` may be a wrapper that serves only who sits at the machine's own screen. */
export function findXorg() {
  return findProgram('/usr/lib/xorg/Xorg', '/usr/libexec/Xorg', '/usr/lib/Xorg', 'Xorg');
}
