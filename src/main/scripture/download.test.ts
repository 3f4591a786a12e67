/*
 * Runs download against real HTTP servers on the loopback address, a new one for each case. The
 * first table checks the bytes and the last progress share, the second the error that the caller
 * gets and the lines that reach the log.
 */
import { createServer, type RequestListener } from 'node:http';
import { expect, onTestFinished, test } from 'vitest';
import { download } from './download.ts';

/** A server on this computer; its address once it listens. */
async function serve(answer: RequestListener): Promise<string> {
  const server = createServer(answer);
  // Port 0 lets the system pick a free port, which is known only once the server listens.
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  onTestFinished(() => void server.close());
  const address = server.address();
  if (typeof address !== 'object' || !address) throw new Error('The server does not listen');
  return `http://127.0.0.1:${address.port}/a.zip`;
}

// Nine bytes of nine end at a share of 1; without a length onProgress is not called, which leaves
// undefined.
test.each([
  ['with its length', { 'content-length': '9' }, 1],
  ['without its length', {}, undefined],
])('a file %s arrives whole', async (_title, headers, progress) => {
  const url = await serve((_request, response) => response.writeHead(200, headers).end('the Bible'));
  const shares: number[] = [];
  const file = await download(url, console, { onProgress: (share) => shares.push(share) });
  expect([file.toString(), shares.at(-1)]).toEqual(['the Bible', progress]);
});

// A refusal logs nothing, as the error itself carries the status. The second server promises 9
// bytes and hangs up once 3 are written.
test.each<[string, RequestListener, string, string[]]>([
  ['refuses', (_request, response) => response.writeHead(503).end(), 'refused the download (HTTP 503)', []],
  [
    'breaks off',
    (_request, response) => response.writeHead(200, { 'content-length': '9' }).write('the', () => response.destroy()),
    'broke off',
    ['broke off after 3 bytes: '],
  ],
  ['is not there', (request) => request.destroy(), 'Could not reach 127.0.0.1', ['failed: ']],
])('a server that %s is named to the operator', async (_title, answer, problem, logged) => {
  const warnings: string[] = [];
  await expect(download(await serve(answer), { warn: (line) => warnings.push(line) })).rejects.toThrow(problem);
  expect(warnings).toEqual(logged.map((part) => expect.stringContaining(part)));
});
