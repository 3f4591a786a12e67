/*
 * Runs the downloader against a local HTTP service and a real temporary folder, with a clock that
 * the test moves by hand. The helper prepares an optional partial file, records the Range header
 * of every request and collects the reports of installed models. The tests then compare the state,
 * the files on disk and the requests made, for downloads that succeed, fail, stall or are
 * cancelled. The speed calculation is tested apart, with plain numbers.
 */
import { createHash, randomBytes } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import type { RequestListener } from 'node:http';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { freePort } from '../../../../test/joinBrowser.ts';
import { openService } from '../../../../test/openService.ts';
import { emptyFolder } from '../../../../test/startProgram.ts';
import { TestClock } from '../../../../test/TestClock.ts';
import { WHISPER_MODELS } from '../../../shared/listening/whisperModels.ts';
import { DownloadSpeed } from './DownloadSpeed.ts';
import { ModelDownloader, type ModelDownloaderNeeds } from './ModelDownloader.ts';

/**
 * Random bytes, so that a file joined at the wrong place differs from the model and fails its
 * checksum.
 */
const MODEL = randomBytes(200_000);
const SIZE = MODEL.length;
const HALF = SIZE / 2;
/**
 * Only the fast model gets the size and checksum of the test bytes; the downloader checks both
 * before it installs.
 */
const MODELS = {
  ...WHISPER_MODELS,
  fast: { ...WHISPER_MODELS.fast, size: SIZE, sha256: createHash('sha256').update(MODEL).digest('hex') },
};

/** Answers with the part of the model that is asked for. */
const serve: RequestListener = ({ headers }, response) => {
  // "bytes=100000-" becomes 100000; a request without a range starts at 0 and is answered with
  // 200.
  const from = Number(headers.range?.slice('bytes='.length, -1) ?? 0);
  response.writeHead(from ? 206 : 200, from ? { 'content-range': `bytes ${from}-${SIZE - 1}/${SIZE}` } : {}).end(MODEL.subarray(from));
};

const whole: RequestListener = (_request, response) => response.end(MODEL);

async function openDownloader(answer: RequestListener, part?: Uint8Array, needs: Partial<ModelDownloaderNeeds> = {}) {
  const dir = join(emptyFolder(), 'models');
  const path = join(dir, MODELS.fast.file);
  // Without a part the folder does not exist either, so the downloader has to create it.
  if (part) {
    mkdirSync(dir);
    writeFileSync(`${path}.part`, part);
  }
  // An undefined entry is a request that asked for the whole file.
  const asked: (string | undefined)[] = [];
  const service = await openService((request, response) => {
    asked.push(request.headers.range);
    answer(request, response);
  });
  const clock = new TestClock();
  const installed: string[] = [];
  const made = {
    clock,
    log: { info() {}, warn() {} },
    models: MODELS,
    dir,
    url: () => `${service.address}/model`,
    onChange() {},
    onInstalled: (kind: string) => void installed.push(kind),
    ...needs,
  };
  const downloader = new ModelDownloader(made);
  const isInstalled = () => installed.length === 1 && readFileSync(path).equals(MODEL) && !existsSync(`${path}.part`);
  // `again` makes a second downloader over the same folder, as after a restart: it shares the
  // files but not the jobs or failures held in memory.
  return { downloader, again: () => new ModelDownloader(made), service, asked, clock, installed, isInstalled, path };
}

// The last column lists the ranges requested, in order. An empty list means that the file was
// checked without asking the server; two entries mean that the refused range was followed by a
// request for the whole.
test.each<[string, RequestListener, Uint8Array | undefined, (string | undefined)[]]>([
  ['is fetched', serve, undefined, [undefined]],
  ['goes on from what is here', serve, MODEL.subarray(0, HALF), [`bytes=${HALF}-`]],
  ['is only checked when all of it is here', serve, MODEL, []],
  ['begins anew after a file that is too long', serve, Buffer.alloc(SIZE + 1), [undefined]],
  ['comes whole from a server that cannot go on', whole, MODEL.subarray(0, HALF), [`bytes=${HALF}-`]],
  [
    'comes whole from a server that does not know the rest',
    (request, response) => (request.headers.range ? response.writeHead(416).end() : whole(request, response)),
    MODEL.subarray(0, HALF),
    [`bytes=${HALF}-`, undefined],
  ],
])('a model %s', async (_title, answer, part, ranges) => {
  const { downloader, asked, isInstalled } = await openDownloader(answer, part);
  await downloader.download('fast');
  expect([downloader.state('fast'), isInstalled(), asked]).toEqual([null, true, ranges]);
  // A second download finds the finished file and asks for nothing. It still reports the model as
  // installed, so `isInstalled`, which expects one report, has to be read before it.
  await downloader.download('fast');
  expect(asked).toEqual(ranges);
});

const half = MODEL.subarray(0, HALF);
/**
 * Starts at byte 0 although the second half was asked for; appending such an answer would spoil
 * the file.
 */
const other = { 'content-range': `bytes 0-${SIZE - 1}/${SIZE}` };

// The last column is what remains of the part afterwards: HALF where the bytes can still be
// continued, 0 where they were deleted as wrong.
test.each<[string, RequestListener, Uint8Array | undefined, string, number]>([
  ['refuses', (_request, response) => response.writeHead(503).end(), half, 'The download server answered 503', HALF],
  ['goes on elsewhere', (_request, response) => response.writeHead(206, other).end(MODEL), half, 'a file of the wrong size', 0],
  ['has another file', (_request, response) => response.writeHead(200, { 'content-length': 5 }).end('hello'), half, 'of the wrong size', 0],
  ['does not stop', (_request, response) => response.end(Buffer.alloc(SIZE + 1)), undefined, 'a file of the wrong size', 0],
  [
    'stops early',
    (_request, response) => response.writeHead(200, { 'transfer-encoding': 'chunked' }).end(half),
    undefined,
    'The download stopped early (98 KB of 195 KB)',
    HALF,
  ],
  ['sends a damaged file', (_request, response) => response.end(Buffer.alloc(SIZE)), undefined, 'did not match its checksum', 0],
  ['is not there', (request) => request.socket.destroy(), half, 'The download was interrupted (UND_ERR_SOCKET)', HALF],
])('a server that %s is told to the operator, who keeps what is good', async (_title, answer, part, message, done) => {
  const { downloader, installed } = await openDownloader(answer, part);
  // Resolves even when the download fails; the failure is read from the state.
  await downloader.download('fast');
  expect(downloader.state('fast')).toEqual({ stage: 'error', done, total: SIZE, message: expect.stringContaining(message) });
  expect(installed).toEqual([]);
});

test('without a network, or without room, nothing is lost', async () => {
  const nobody = await freePort();
  const offline = await openDownloader(serve, half, { url: () => `http://127.0.0.1:${nobody}/model` });
  await offline.downloader.download('fast');
  expect(offline.downloader.state('fast')).toMatchObject({ done: HALF, message: expect.stringContaining('appears to be offline') });

  const full = await openDownloader(serve, half, { freeBytes: async () => 1024 * 1024 });
  await full.downloader.download('fast');
  // The need is the missing 100,000 bytes plus the margin of 64 MB, which makes 64.1 MB. Space is
  // checked before the request, hence the empty list.
  const message = expect.stringContaining('needs 64.1 MB and the drive has 1.0 MB');
  expect([full.downloader.state('fast'), full.asked]).toMatchObject([{ done: HALF, message }, []]);
});

test('a server that falls silent is given up after half a minute; what has come stays, also over a restart, until it is removed', async () => {
  // Sends half and leaves the response open, so only the stall timer can end the download.
  const { downloader, again, clock, service, path } = await openDownloader((_request, response) => response.write(half));
  const download = downloader.download('fast');
  await vi.waitFor(() => expect(downloader.state('fast')).toMatchObject({ stage: 'downloading' }));
  // The timer starts anew with each piece. Time may pass only once the half is on disk, or the
  // abort could leave fewer bytes than are expected below.
  await vi.waitFor(() => expect(readFileSync(`${path}.part`)).toHaveLength(HALF));
  clock.pass(30_000);
  await download;
  expect(downloader.state('fast')).toMatchObject({ stage: 'error', message: expect.stringContaining('stopped receiving data') });

  service.is('silent');
  const silent = downloader.download('fast');
  // Makes sure that the cancel meets a request that is already waiting at the server.
  await vi.waitFor(() => expect(service.waiting()).toBe(1));
  await downloader.cancel('fast');
  await silent;
  expect(downloader.state('fast')).toEqual({ stage: 'paused', done: HALF, total: SIZE });
  // The new downloader knows nothing of the earlier failure or cancel; it derives the pause from
  // the size of the part.
  expect(again().state('fast')).toEqual({ stage: 'paused', done: HALF, total: SIZE });
  await downloader.remove('fast');
  expect([downloader.state('fast'), existsSync(`${path}.part`)]).toEqual([null, false]);
});

test('speed and time left are those of the last five seconds', () => {
  const speed = new DownloadSpeed(10_000, 0, 1000);
  expect(speed.at(900, 1900)).toEqual({ bytesPerSec: null, etaSec: null });
  expect(speed.at(1000, 2000)).toEqual({ bytesPerSec: 1000, etaSec: 8 });
  // The samples at 0 and 900 have dropped out, so the count starts from the one at 1000. Nothing
  // came since then: the speed is 0, and no time left can be given.
  expect(speed.at(7000, 2000)).toEqual({ bytesPerSec: 0, etaSec: null });
});
