import { execFile, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { promisify } from 'node:util';
import { findXorg } from '../src/desktop/findPrograms.mjs';
import { goFirst } from './goFirst.mjs';

const run = promisify(execFile);

const SERVER = `
Section "ServerFlags"
  Option "AutoAddDevices" "false"
  Option "AutoAddGPU" "false"
EndSection
Section "Device"
  Identifier "card"
  Driver "dummy"
  VideoRam 1000000
EndSection
Section "Screen"
  Identifier "screen"
  Device "card"
  DefaultDepth 24
EndSection
`;

// The empty lists take away every key, menu and mouse action that the window manager has by itself.
const WINDOW_MANAGER = `
<openbox_config xmlns="http://openbox.org/3.4/rc">
  <theme><name>Onyx</name></theme>
  <desktops><number>1</number></desktops>
  <keyboard/>
  <mouse/>
</openbox_config>
`;

/**
 * An X server and a small window manager on it. Both end with this process, however that ends.
 * @param {string} ground the colour where no window is
 */
export async function startXServer(ground) {
  const folder = await mkdtemp(join(tmpdir(), 'orvella-display-'));
  const file = (/** @type {string} */ name) => join(folder, name);
  try {
    await writeFile(file('server'), SERVER);
    await writeFile(file('windows'), WINDOW_MANAGER);

    // The server takes a free number by itself: two that start together never want the same one.
    const options = ['-displayfd', '1', '-config', file('server'), '-logfile', file('log')];
    const server = startChild(findXorg() ?? 'Xorg', [...options, '-noreset', '-novtswitch', '-sharevts', '-s', '0', '-dpms']);
    goFirst(server);
    const ended = once(server, 'exit');
    const number = await firstLine(server);
    if (!number) throw new Error(`No X server: ${(await readFile(file('log'), 'utf8')).match(/^.*\(EE\).*$/gm)?.join('\n')}`);

    const display = `:${number}`;
    const environment = { ...process.env, DISPLAY: display, HOME: folder };
    // Without this every user of the machine could watch and type.
    await run('xhost', [`+si:localuser:#${process.getuid?.()}`, '-local:'], { env: environment });
    await run('xsetroot', ['-solid', ground], { env: environment });
    const manager = startChild('openbox', ['--config-file', file('windows'), '--startup', 'echo ready'], environment);
    if (!(await firstLine(manager))) throw new Error('The window manager did not start');

    const stop = async () => {
      server.ref();
      server.kill();
      await ended;
    };
    return { display, stop };
  } finally {
    await rm(folder, { recursive: true });
  }
}

/** In a group of its own, so that Ctrl+C in the terminal reaches the program alone. */
function startChild(/** @type {string} */ program, /** @type {string[]} */ options, environment = process.env) {
  return spawn('setpriv', ['--pdeathsig', 'TERM', program, ...options], {
    detached: true,
    env: environment,
    stdio: ['ignore', 'pipe', 'ignore'],
  });
}

/** What a child writes first; nothing if it ends without a word. From then on this process may end without waiting for it. */
async function firstLine(/** @type {ReturnType<typeof startChild>} */ child) {
  const output = /** @type {import('node:net').Socket} */ (child.stdout);
  const lines = createInterface(output);
  const [line] = await Promise.race([once(lines, 'line'), once(lines, 'close')]);
  output.unref();
  child.unref();
  return line;
}
