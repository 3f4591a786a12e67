// `npm run dev`: builds at every change and starts the program anew. Ends with the program.
import { fork, spawn } from 'node:child_process';
import { fileURLToPath } from 'node:url';
import { createServer } from 'vite';
import { takeDisplay } from './takeDisplay.mjs';

const here = (/** @type {string} */ path) => fileURLToPath(new URL(`../${path}`, import.meta.url));

/** @type {import('node:child_process').ChildProcess | null} */
let program = null;
let isStale = false;

await takeDisplay();
await showControls();
fork(here('scripts/build.mjs'), ['--watch']).on('message', () => {
  isStale = program !== null;
  if (program) program.kill();
  else start();
});
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) {
  process.on(signal, () => {
    if (!program) process.exit();
    program.removeAllListeners().once('exit', (code) => process.exit(code ?? 1));
    program.kill();
  });
}

function start() {
  isStale = false;
  program = spawn(process.execPath, [here('dist/main/main.js'), ...process.argv.slice(2)], {
    env: { ...process.env, ORVELLA_DEVELOPMENT: '1' },
    stdio: 'inherit',
  });
  program.once('exit', (code) => {
    program = null;
    if (isStale) start();
    else if (code) console.error(`Orvella failed (${code}). It starts again at the next change.`);
    else process.exit();
  });
}

/** Every control in every state, in a browser of your choice. */
async function showControls() {
  const server = await createServer({
    configFile: false,
    logLevel: 'warn',
    // All that the page is made of is watched.
    root: here(''),
    cacheDir: here('.cache/vite'),
    optimizeDeps: { entries: ['test/controls/index.html'] },
    server: { host: '127.0.0.1' },
  });
  await server.listen();
  console.log(`Controls: ${server.resolvedUrls?.local[0]}test/controls/`);
}
