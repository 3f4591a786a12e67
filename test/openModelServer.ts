import type { ServerResponse } from 'node:http';
import { setTimeout as wait } from 'node:timers/promises';
import { openService } from './openService.ts';
import { smallModel } from './smallModels.ts';

const PIECE = 1_000_000;

/** The public folder of speech models: whatever is asked for, it is the small one. `environment` leads the program to it. */
export async function openModelServer(model = smallModel()) {
  let breaksAt = model.length;
  let holds = false;
  /** Where in the file each request wanted to begin. */
  const asked: number[] = [];
  const { address, ...service } = await openService(({ headers }, response) => {
    const from = Number(/^bytes=(\d+)-$/.exec(headers.range ?? '')?.[1] ?? 0);
    asked.push(from);
    const range = { 'content-range': `bytes ${from}-${model.length - 1}/${model.length}` };
    response.writeHead(from > 0 ? 206 : 200, { 'content-length': model.length - from, ...(from > 0 && range) });
    if (breaksAt === model.length) response.end(model.subarray(from));
    else if (holds) void sendSlowly(model.subarray(from, breaksAt), response);
    else response.write(model.subarray(from, breaksAt), () => setTimeout(() => response.destroy(), 100));
  });
  return {
    ...service,
    asked,
    /** The line is cut when so many bytes of the file have been sent. */
    breakAt(bytes = model.length) {
      breaksAt = bytes;
      holds = false;
    },
    /** A slow line: there it goes no further, though it stays open. */
    holdAt(bytes: number) {
      breaksAt = bytes;
      holds = true;
    },
    environment: { ORVELLA_MODEL_URL: address },
  };
}

async function sendSlowly(bytes: Buffer, response: ServerResponse): Promise<void> {
  for (let at = 0; at < bytes.length && !response.destroyed; at += PIECE) {
    response.write(bytes.subarray(at, at + PIECE));
    await wait(100);
  }
}
