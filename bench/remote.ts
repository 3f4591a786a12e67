import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { WebSocket, WebSocketServer } from 'ws';
import { start } from '../src/main/app/start.ts';
import { Log } from '../src/main/base/log.ts';
import { cleanItem } from '../src/shared/library/cleanItem.ts';
import { freePorts } from '../test/freePorts.ts';
import { TestClock } from '../test/TestClock.ts';
import { TestDesktop } from '../test/TestDesktop.ts';
import { once as best } from './compare.ts';

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
const clock = new TestClock();
const display = { id: 1, label: 'Booth', bounds: { x: 0, y: 0, width: 1920, height: 1080 }, scaleFactor: 1, primary: true };
const desktop = new TestDesktop([display]);
const parts = start({
  desktop,
  clock,
  log: new Log({ folder, clock, console: { info() {}, error() {} } }),
  folder,
  application: fileURLToPath(new URL('..', import.meta.url)),
  environment: {},
  fileKeys: {},
  startedAt: 0,
  version: '1.0.0',
  packaged: true,
  gpu: { preference: 'high-performance', running: 'high-performance' },
});
parts.services.put({ id: 'sunday', title: 'Sunday', scheduledFor: null });
const items = Array.from({ length: 200 }, (_, n) => ({
  ...cleanItem({ type: 'announcement', title: `Item ${n}`, text: 'Welcome' }),
  id: `${n}`,
}));
parts.services.setItems('sunday', items);
parts.settings.set('show.serviceId', 'sunday');

const port = await freePorts();
await parts.apiServer.apply(port);
const { token } = parts.clients.pair('Bench', 'remote');
const plain = new WebSocketServer({ port: port + 3 });
const state = JSON.stringify(parts.showFeed.get());

/** Phones that have the show. */
async function open(address: string): Promise<WebSocket[]> {
  const phones = Array.from({ length: 100 }, () => new WebSocket(address));
  await Promise.all(phones.map((phone) => once(phone, 'message')));
  return phones;
}

/** From a tap until these phones have heard what came of it. */
async function tapped(phones: WebSocket[], tap: () => unknown): Promise<void> {
  const heard = Promise.all(phones.map((phone) => once(phone, 'message')));
  await tap();
  await heard;
}

plain.on('connection', (socket) => socket.send(state));
const bare = await open(`ws://127.0.0.1:${port + 3}`);
const send = () => {
  for (const socket of plain.clients) socket.send(state);
};
const ours = await open(`ws://127.0.0.1:${port}/api/v1/ws?token=${token}`);
const headers = { Authorization: `Bearer ${token}` };
const black = () => fetch(`http://127.0.0.1:${port}/api/v1/actions/black`, { method: 'POST', headers });

// One is to have it within 50 ms, and a hundred within 100 ms.
for (const count of [1, 100]) {
  await best(
    `a tap until ${count === 1 ? 'a phone has' : 'all phones have'} its state`,
    () => tapped(ours.slice(0, count), black),
    () => tapped(bare.slice(0, count), send),
  );
}

parts.apiServer.stop();
for (const socket of plain.clients) socket.terminate();
plain.close();
desktop.quit();
rmSync(folder, { recursive: true, maxRetries: 10 });
