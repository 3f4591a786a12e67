// `npm run picture [folder]`: saves what each display of the running program shows.
import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { savePictures } from './monitors.mjs';
import { findDisplay } from './takeDisplay.mjs';

const folder = process.argv[2] ?? join('.cache', 'pictures');

try {
  console.log((await save()).join('\n'));
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
}

async function save() {
  const settings = findDisplay();
  if (!settings) throw new Error('Orvella does not run: start it with `npm start`.');
  if (process.platform === 'darwin') return saveMacPictures();
  if (!settings.DISPLAY) throw new Error('`npm run picture` can read displays on macOS and, by X11, on Linux only.');
  Object.assign(process.env, settings);
  return savePictures(settings.DISPLAY, folder);
}

/** The system fills one file a display and leaves the others out. */
function saveMacPictures() {
  const files = [1, 2, 3, 4, 5, 6, 7, 8].map((n) => join(folder, `display-${n}.png`));
  mkdirSync(folder, { recursive: true });
  for (const file of files) rmSync(file, { force: true });
  execFileSync('screencapture', ['-x', ...files]);
  return files.filter((file) => existsSync(file));
}
