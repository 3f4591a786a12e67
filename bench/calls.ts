import { once } from 'node:events';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { WebSocketServer } from 'ws';
import { startDisplays } from '../scripts/displays.mjs';
import { startDesktop } from '../src/desktop/startDesktop.ts';

const CALLS = 1000;

/** Runs in the page: the median of calls that follow each other, in ms, once the page has warmed up. */
const MEASURE = `async (call) => {
  const times = [];
  for (let n = -${CALLS}; n < ${CALLS}; n++) {
    const start = performance.now();
    await call(n);
    if (n >= 0) times.push(performance.now() - start);
  }
  return times.sort((a, b) => a - b)[${CALLS / 2}];
}`;

const echo = new WebSocketServer({ port: 0, host: '127.0.0.1' });
await once(echo, 'listening');
echo.on('connection', (socket) => socket.on('message', (data) => socket.send(data)));
const address = echo.address();
if (typeof address !== 'object' || !address) throw new Error('No port');

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
writeFileSync(join(folder, 'index.html'), '<!doctype html><meta name="color-scheme" content="dark">');
writeFileSync(
  join(folder, 'bridge.js'),
  `const measure = ${MEASURE};
  (async () => {
    const bare = new WebSocket('ws://127.0.0.1:${address.port}');
    await new Promise((open) => (bare.onopen = open));
    const plain = await measure((n) => new Promise((answer) => { bare.onmessage = answer; bare.send(String(n)); }));
    pageLink.send('measured', await measure((n) => pageLink.call('echo', n)), plain);
  })();`,
);
const displays = await startDisplays({ displays: 1, ground: '#000000' });
process.env.DISPLAY = displays.display;

const desktop = await startDesktop({
  claim: null,
  folder,
  pages: folder,
  shell: resolve('dist/shell'),
  environment: process.env,
  crashes: folder,
  bridge: join(folder, 'bridge.js'),
  switches: [],
  development: false,
  log: (_level, line) => console.log(line),
  async onEnd() {
    echo.close();
    await displays.stop();
    rmSync(folder, { recursive: true, maxRetries: 10 });
  },
});
desktop.onCall('echo', (_from, n) => n);
desktop.onMessage('measured', (_from, ours, plain) => {
  const ms = (time: unknown) => `${Number(time).toFixed(2)} ms`;
  console.log(
    `a page's call, median          ${ms(ours)}   plain socket ${ms(plain)}   ratio ${(Number(ours) / Number(plain)).toFixed(2)}`,
  );
  desktop.quit();
});
const size = { width: 800, height: 600 };
desktop.openStudio({ page: { file: 'index.html', query: {} }, title: 'Bench', size, least: size, mayClose: async () => true });
