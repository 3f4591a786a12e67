// Builds the program into dist: `node scripts/build.mjs`, with --watch again at every change.
import { readdirSync, statSync } from 'node:fs';
import { rm, writeFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import { build, runnerImport } from 'vite';

const startedAt = Date.now();
const here = (/** @type {string} */ path) => fileURLToPath(new URL(`../${path}`, import.meta.url));
const filesOf = (/** @type {string} */ folder) => readdirSync(here(folder)).map((name) => `${folder}/${name}`);
const watch = process.argv.includes('--watch') ? {} : null;
/** @type {import('vite').InlineConfig} */
const common = { configFile: false, logLevel: 'warn', clearScreen: false, root: here('') };

/**
 * Puts the script and the styles of a page into the page itself.
 * @type {import('vite').Plugin}
 */
const inOneFile = {
  name: 'in one file',
  enforce: 'post',
  generateBundle(_, bundle) {
    const take = (/** @type {string} */ name) => {
      const file = bundle[name];
      delete bundle[name];
      return file?.type === 'chunk' ? file.code : file?.source;
    };
    for (const page of Object.values(bundle)) {
      if (page.type !== 'asset' || !page.fileName.endsWith('.html')) continue;
      page.source = String(page.source)
        .replace(/<script [^>]*src="\/([^"]+)"><\/script>/g, (_, name) => `<script type="module">${take(name)}</script>`)
        .replace(/<link rel="stylesheet"[^>]* href="\/([^"]+)">/g, (_, name) => `<style>${take(name)}</style>`);
    }
  },
};

/** Pages that the browser loads; each keeps its place below the folder it comes from. */
const pages = (
  /** @type {string} */ from,
  /** @type {string} */ to,
  /** @type {string[]} */ inputs,
  { forPhones = false, inOne = false } = {},
) =>
  build({
    ...common,
    plugins: inOne ? [inOneFile] : [],
    root: here(from),
    // Phones get their page for whatever path they ask.
    base: forPhones ? '/' : './',
    build: {
      target: forPhones ? 'es2020' : 'chrome120',
      outDir: here(to),
      emptyOutDir: false,
      modulePreload: { polyfill: false },
      // Smaller styles lose the animations that follow scrolling. Only phones need them: the other pages come from this machine.
      cssMinify: forPhones,
      chunkSizeWarningLimit: Number.POSITIVE_INFINITY,
      rolldownOptions: { input: inputs.map((input) => here(`${from}/${input}`)) },
      watch,
    },
    worker: { format: 'es' },
  });

/** One classic script that runs before a page's own. */
const script = (/** @type {string} */ from, /** @type {string} */ to) =>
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
      // Each worker thread starts with a file of its own.
      rolldownOptions: { input: [here('src/main/app/main.ts'), ...filesOf('src/main/workers').map(here)] },
      watch,
    },
  });

/** The built-in Bibles with their search index. That takes seconds, so it is done only after a change. */
async function bibles() {
  const folder = 'resources/bibles';
  const madeAt = statSync(here(`${folder}/bibles.db`), { throwIfNoEntry: false })?.mtimeMs ?? 0;
  const sources = [folder, ...filesOf(folder), 'src/main/scripture/bibleTables.ts'];
  if (sources.every((path) => statSync(here(path)).mtimeMs <= madeAt)) return;
  const { module } = await runnerImport(here('src/main/scripture/makeBundledBibles.ts'), common);
  module.makeBundledBibles(here(folder));
}

// Whoever starts this: in the environment of a test, pages would get slow parts that are for development.
process.env.NODE_ENV = watch ? 'development' : 'production';
await bibles();
await rm(here('dist'), { recursive: true, force: true });
const builders = await Promise.all([
  pages('src/renderer', 'dist/renderer', ['index.html', 'outputs/index.html', 'outputs/stage.html']),
  pages('src/remote', 'dist/remote', ['index.html'], { forPhones: true }),
  pages('src/remote/cast', 'dist/cast', ['index.html'], { forPhones: true, inOne: true }),
  pages('src/desktop/pages', 'dist/shell', ['window.html', 'ask.html']),
  pages('src/desktop/pages/capture', 'dist/capture', ['capture.html']),
  script('src/desktop/pages/start.ts', 'start.js'),
  script('src/bridge/page.ts', 'bridge.js'),
  main(),
]);

if (watch) tellWhenBuilt();
// For scripts/start.mjs: whatever was changed after this moment is not in it.
else await writeFile(here('dist/.built'), String(startedAt));

/** Tells scripts/dev.mjs each time that all parts are built, and ends with it. */
function tellWhenBuilt() {
  const unfinished = new Set(builders);
  for (const builder of builders) {
    if (!('on' in builder)) continue;
    builder.on('event', ({ code }) => {
      if (code === 'START') unfinished.add(builder);
      if (code === 'BUNDLE_END' && unfinished.delete(builder) && unfinished.size === 0) process.send?.('built');
    });
  }
  process.on('disconnect', () => process.exit());
}
