// Builds the program into dist: `node scripts/build.mjs`, with --watch again at every change.
import { rm } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import { build } from 'vite';

const here = (path) => fileURLToPath(new URL(`../${path}`, import.meta.url));
const watch = process.argv.includes('--watch') ? {} : null;
const common = { configFile: false, logLevel: 'warn', clearScreen: false };

/** Pages that the browser loads; each keeps its place below the folder it comes from. */
const pages = (from, to, inputs) =>
  build({
    ...common,
    root: here(from),
    base: './',
    build: {
      target: 'chrome120',
      outDir: here(to),
      emptyOutDir: false,
      modulePreload: { polyfill: false },
      rolldownOptions: { input: inputs.map((input) => here(`${from}/${input}`)) },
      watch,
    },
    worker: { format: 'es' },
  });

/** One classic script that runs before a page's own. */
const script = (from, to) =>
  build({
    ...common,
    build: {
      target: 'chrome120',
      outDir: here('dist/shell'),
      emptyOutDir: false,
      lib: { entry: here(from), formats: ['iife'], name: 'orvella', fileName: () => to },
      watch,
    },
  });

const main = () =>
  build({
    ...common,
    build: {
      ssr: true,
      target: 'node20',
      outDir: here('dist/main'),
      emptyOutDir: false,
      rolldownOptions: { input: { main: here('src/main/app/main.ts'), migrate: here('src/main/app/migrate.ts') } },
      watch,
    },
  });

await rm(here('dist'), { recursive: true, force: true });
await Promise.all([
  pages('src/renderer', 'dist/renderer', ['index.html', 'outputs/index.html']),
  pages('src/desktop/pages', 'dist/shell', ['window.html', 'ask.html']),
  script('src/desktop/pages/start.ts', 'start.js'),
  script('src/bridge/page.ts', 'bridge.js'),
  main(),
]);
