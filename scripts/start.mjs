// `npm start`: builds what has changed and runs the program in this process, with its streams, signals and exit code.
import { spawnSync } from 'node:child_process';
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { takeDisplay } from './takeDisplay.mjs';

const here = (/** @type {string} */ path) => fileURLToPath(new URL(`../${path}`, import.meta.url));

// A second start must leave the files alone that the first one is running on.
if (!isBuilt()) {
  console.log('Building Orvella. This takes a few seconds.');
  const { status } = spawnSync(process.execPath, [here('scripts/build.mjs')], { stdio: 'inherit' });
  if (status !== 0) process.exit(1);
}
await takeDisplay();
await import(new URL('../dist/main/main.js', import.meta.url).href);

function isBuilt() {
  if (!existsSync(here('dist/.built'))) return false;
  const builtAt = Number(readFileSync(here('dist/.built'), 'utf8'));
  const texts = readdirSync(here('resources/bibles')).filter((name) => name !== 'bibles.db');
  // A folder is younger than a file that was removed from it.
  const sources = [
    'package.json',
    'package-lock.json',
    'scripts/build.mjs',
    'src',
    ...readdirSync(here('src'), { recursive: true }).map((path) => `src/${path}`),
    ...texts.map((name) => `resources/bibles/${name}`),
  ];
  return sources.every((path) => statSync(here(path)).mtimeMs < builtAt);
}
