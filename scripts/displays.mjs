// Displays for machines without any, and for tests that plug and unplug them.
import { execFile } from 'node:child_process';
import { promisify } from 'node:util';
import { listMonitors } from './monitors.mjs';
import { startXServer } from './xServer.mjs';

const run = promisify(execFile);
const FULL_HD = { width: 1920, height: 1080 };

/** Linux without a desktop: a server, a container. After a restart the settings still name the displays that ended with the start before. */
export function displayIsMissing() {
  const { DISPLAY, WAYLAND_DISPLAY, ORVELLA_VIRTUAL_DISPLAY } = process.env;
  return process.platform === 'linux' && !WAYLAND_DISPLAY && (!DISPLAY || DISPLAY === ORVELLA_VIRTUAL_DISPLAY);
}

/**
 * Displays side by side, counted from 0, on an X server of their own. They end with this process, however that ends.
 * @param {{ displays: number, ground: string }} wanted the ground is the colour where no window is
 */
export async function startDisplays({ displays, ground }) {
  const { display, stop } = await startXServer(ground);
  const xrandr = (/** @type {string[]} */ ...change) => run('xrandr', ['--display', display, ...change]);

  /** @type {{ width: number, height: number, plugged: boolean }[]} */
  const outputs = [];
  const modes = new Set();

  /** Each display keeps its place while others come and go. */
  async function arrange() {
    let x = 0;
    const places = outputs.flatMap(({ width, height, plugged }, n) => {
      const place = plugged ? ['--mode', modeName({ width, height }), '--pos', `${x}x0`] : ['--off'];
      x += width;
      return ['--output', `DUMMY${n}`, ...place];
    });
    await xrandr('--fb', `${x}x${Math.max(...outputs.map(({ height }) => height))}`, ...places);
  }

  /** A display that is plugged already takes the other size. */
  async function plug(/** @type {number} */ n, size = FULL_HD) {
    const mode = modeName(size);
    if (!modes.has(mode)) await xrandr('--newmode', mode, ...timing(size));
    modes.add(mode);
    await xrandr('--addmode', `DUMMY${n}`, mode);
    outputs[n] = { ...size, plugged: true };
    await arrange();
    // Only a look at all outputs makes the server report a fresh one as connected, and browsers pass over the others.
    await xrandr('--query');
  }

  async function unplug(/** @type {number} */ n) {
    outputs[n] = { ...FULL_HD, ...outputs[n], plugged: false };
    await arrange();
  }

  for (let n = 0; n < displays; n++) await plug(n);
  return { display, plug, unplug, list: () => listMonitors(display), stop };
}

/** @typedef {typeof FULL_HD} Size */

/** Not the plain size: the driver has modes of that name. */
const modeName = (/** @type {Size} */ { width, height }) => `${width}x${height}@60`;

/** As xrandr wants it, for 60 pictures a second: the browser draws at the pace of the display. */
function timing(/** @type {Size} */ { width, height }) {
  const line = [width, width + 48, width + 80, width + 160];
  const picture = [height, height + 3, height + 8, height + 31];
  const megahertz = ((width + 160) * (height + 31) * 60) / 1e6;
  return [megahertz, ...line, ...picture].map(String);
}
