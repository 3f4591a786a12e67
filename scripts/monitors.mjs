// What an X server shows. Works on virtual and on real displays.
import { execFile } from 'node:child_process';
import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';

const run = promisify(execFile);

/**
 * A display by the name of its output, with its area in pixels.
 * @typedef {{ name: string, x: number, y: number, width: number, height: number }} Monitor
 */

/**
 * @param {string} display the X server, such as `:0`
 * @returns {Promise<Monitor[]>}
 */
export async function listMonitors(display) {
  const { stdout } = await run('xrandr', ['--display', display, '--listactivemonitors']);
  // A line reads ` 1: +DUMMY1 1920/508x1080/286+1920+0  DUMMY1`.
  return [...stdout.matchAll(/(\d+)\/\d+x(\d+)\/\d+\+(\d+)\+(\d+) +(\S+)$/gm)].map(([, width, height, x, y, name]) => ({
    name: String(name),
    x: Number(x),
    y: Number(y),
    width: Number(width),
    height: Number(height),
  }));
}

/** How ffmpeg reads one monitor. */
export function grab(/** @type {string} */ display, /** @type {Omit<Monitor, 'name'>} */ { x, y, width, height }) {
  return ['-f', 'x11grab', '-draw_mouse', '0', '-framerate', '60', '-video_size', `${width}x${height}`, '-i', `${display}+${x},${y}`];
}

/**
 * One picture a monitor, named by it.
 * @returns {Promise<string[]>} their paths
 */
export async function savePictures(/** @type {string} */ display, /** @type {string} */ folder) {
  await mkdir(folder, { recursive: true });
  const monitors = await listMonitors(display);
  if (monitors.some(({ name }) => name.startsWith('XWAYLAND'))) {
    throw new Error('This desktop runs on Wayland, which lets no program read the displays: please use its own key for screenshots.');
  }
  return Promise.all(
    monitors.map(async (monitor) => {
      const file = join(folder, `${monitor.name}.png`);
      await run('ffmpeg', ['-v', 'error', '-y', ...grab(display, monitor), '-frames:v', '1', '-update', '1', file]);
      return file;
    }),
  );
}
