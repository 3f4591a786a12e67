import { failure } from '../../i18n/said.ts';
import type { Log } from '../base/log.ts';
import { requestFailure } from '../base/reasonOf.ts';

/** For whoever sets no limit of his own. */
const TIME_OUT_MS = 120_000;

export interface DownloadOptions {
  /** Hears a share from 0 to 1, if the server says how long the file is. */
  onProgress?: ((share: number) => void) | undefined;
  /** Ends it, also while the file is on its way. */
  signal?: AbortSignal;
}

/** Loads a whole file into memory. */
export async function download(
  url: string,
  log: Pick<Log, 'warn'>,
  { onProgress, signal = AbortSignal.timeout(TIME_OUT_MS) }: DownloadOptions = {},
): Promise<Buffer> {
  const { host } = new URL(url);
  const response = await fetch(url, { signal }).catch((error) => {
    log.warn(`Download of ${url} failed: ${requestFailure(error)}`);
    throw failure('bibleMain.downloadOffline', { host });
  });
  if (!response.ok) {
    await response.body?.cancel();
    throw failure('bibleMain.downloadRefused', { host, status: String(response.status) });
  }

  const length = Number(response.headers.get('content-length'));
  const pieces: Uint8Array[] = [];
  let bytes = 0;
  try {
    for await (const piece of response.body ?? []) {
      pieces.push(piece);
      bytes += piece.length;
      if (length > 0) onProgress?.(Math.min(1, bytes / length));
    }
  } catch (error) {
    log.warn(`Download of ${url} broke off after ${bytes} bytes: ${requestFailure(error)}`);
    throw failure('bibleMain.downloadBroken', { host });
  }
  return Buffer.concat(pieces);
}
