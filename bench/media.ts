import { closeSync, ftruncateSync, mkdtempSync, openSync, readSync, rmSync } from 'node:fs';
import { get, type IncomingMessage } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { PageServer } from '../src/desktop/PageServer.ts';
import { MediaRegistry } from '../src/main/library/media/MediaRegistry.ts';

const GB = 2 ** 30;
const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
const film = join(folder, 'film.mp4');
const file = openSync(film, 'w+');
// It takes no room on the disk.
ftruncateSync(file, 4 * GB);

const registry = new MediaRegistry({ pathOf: () => film, thumbnailOf: () => null });
const server = new PageServer({ pages: folder, shell: folder });
server.serveMedia((url, range) => registry.answer(url, range));
await server.listen();

const ask = (range: string) =>
  new Promise<IncomingMessage>((resolve, reject) => {
    const path = `/${server.key}/media/lib/film/film.mp4`;
    get({ port: server.port, path, headers: { host: 'm0.localhost', range } }, resolve).on('error', reject);
  });
const firstBytes = (answer: IncomingMessage) => new Promise((resolve) => answer.once('data', resolve));

const waits: number[] = [];
const plainWaits: number[] = [];
for (let seek = 0; seek < 200; seek++) {
  const at = Math.floor(Math.random() * 4 * GB);
  const asked = performance.now();
  const answer = await ask(`bytes=${at}-`);
  await firstBytes(answer);
  waits.push(performance.now() - asked);
  answer.destroy();
  const plain = performance.now();
  readSync(file, Buffer.alloc(64 * 1024), 0, 64 * 1024, at);
  plainWaits.push(performance.now() - plain);
}
const slowest = (times: number[]) => `${Math.max(...times.sort((a, b) => a - b).slice(0, 198)).toFixed(1)} ms`;
console.log(`seek in a film of 4 GB            99 % start within ${slowest(waits)}   plain ${slowest(plainWaits)}`);

const answer = await ask('bytes=0-');
const memory = () => process.memoryUsage().rss / 2 ** 20;
const before = memory();
let most = before;
let bytes = 0;
const started = performance.now();
for await (const piece of answer) {
  bytes += piece.length;
  most = Math.max(most, memory());
}
const seconds = (performance.now() - started) / 1000;
console.log(
  `play ${bytes / GB} GB in one go              ${Math.round(bytes / 2 ** 20 / seconds)} MB/s   memory grows by ${Math.round(most - before)} MB`,
);

server.close();
closeSync(file);
rmSync(folder, { recursive: true });
