import { failure } from '../../i18n/said.ts';
import type { Log } from '../base/log.ts';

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
    log.warn(`Download of ${url} failed: ${reason(error)}`);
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
    log.warn(`Download of ${url} broke off after ${bytes} bytes: ${reason(error)}`);
    throw failure('bibleMain.downloadBroken', { host });
  }
  return Buffer.concat(pieces);
}

/** `fetch` keeps why it failed in the cause. */
function reason(error: unknown): string {
  if (!(error instanceof Error)) return String(error);
  return error.cause instanceof Error ? error.cause.message : error.message;
}
