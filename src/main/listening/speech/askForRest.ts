import { ModelError, wrongSize } from './ModelError.ts';

interface Wanted {
  url: string;
  /** Of the whole file, in bytes. */
  size: number;
  /** Bytes that are here. */
  have: number;
  signal: AbortSignal;
}

/**
 * Asks for a file, of which the first bytes are here. Where the answer begins is up to the server. Whoever reads it later must hold the whole
 * response: its body ends, without a word, when nobody has that any more.
 */
export async function askForRest({ url, size, have, signal }: Wanted): Promise<{ response: Response; from: number }> {
  const ask = (from: number) =>
    // A packed answer would count other bytes than the file has.
    fetch(url, { signal, headers: { 'accept-encoding': 'identity', ...(from > 0 && { range: `bytes=${from}-` }) } });
  let from = have;
  let response = await ask(from);
  if (from > 0 && response.status === 416) {
    await response.body?.cancel();
    from = 0;
    response = await ask(from);
  }
  if (response.status === 200) from = 0;
  const problem = problemOf(response, from, size);
  if (!problem) return { response, from };
  await response.body?.cancel();
  throw problem;
}

function problemOf({ status, headers, body }: Response, from: number, size: number): ModelError | null {
  if (!body || status !== (from > 0 ? 206 : 200)) {
    return new ModelError((t) => t('aiMain.modelServerRefused', { status: String(status) }), true);
  }
  if (from === 0) return [0, size].includes(Number(headers.get('content-length'))) ? null : wrongSize();
  const [, first, length] = /^bytes\s+(\d+)-\d+\/(\d+)$/i.exec(headers.get('content-range') ?? '') ?? [];
  return Number(first) === from && Number(length) === size ? null : wrongSize();
}
