import { execFile } from 'node:child_process';
import { promisify } from 'node:util';

const run = promisify(execFile);
const ANSWERS_WITHIN_MS = 2000;

/** What the desktop is asked, one after the other until one answers, and what it says when it is light. */
const QUESTIONS: Partial<Record<NodeJS.Platform, [light: RegExp, program: string, ...args: string[]][]>> = {
  linux: [
    [
      /uint32 [02]/,
      'gdbus',
      ...['call', '--session', '--dest=org.freedesktop.portal.Desktop', '--object-path=/org/freedesktop/portal/desktop'],
      ...['--method=org.freedesktop.portal.Settings.Read', 'org.freedesktop.appearance', 'color-scheme'],
    ],
    [/default|light/, 'gsettings', 'get', 'org.gnome.desktop.interface', 'color-scheme'],
  ],
  // It names its style only while that is dark.
  darwin: [[/^(?!.*AppleInterfaceStyle = Dark)/s, 'defaults', 'read', '-g']],
  win32: [
    [/0x1/, 'reg.exe', 'query', 'HKCU\\Software\\Microsoft\\Windows\\CurrentVersion\\Themes\\Personalize', '/v', 'AppsUseLightTheme'],
  ],
};

/** The browser cannot tell: it was started dark, so that no window is ever white. A system that does not say counts as dark. */
export async function systemTheme(env: Record<string, string>): Promise<'dark' | 'light'> {
  for (const [light, program, ...args] of QUESTIONS[process.platform] ?? []) {
    const answer = await run(program, args, { env, timeout: ANSWERS_WITHIN_MS }).catch(() => null);
    if (answer) return light.test(answer.stdout) ? 'light' : 'dark';
  }
  return 'dark';
}
