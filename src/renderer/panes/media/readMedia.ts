import type { MediaItem } from '../../../shared/library/media.ts';
import { errorText, setError } from '../../kit/studio.ts';
import { getT } from '../../kit/useT.ts';
import { retryThumbnails } from '../../live/thumbnails/thumbnailPictures.ts';
import { probeMedia } from './probeMedia.ts';

const NAMED = 5;

/** By file; each is read once while the studio is open, or once more when it was missing. */
const readings = new Map<string, Promise<boolean>>();

/** Measures the file for the library. False when this computer cannot show it. */
export function readMedia(file: MediaItem): Promise<boolean> {
  const reading = readings.get(file.id) ?? read(file);
  readings.set(file.id, reading);
  return reading;
}

export const readAgain = (id: string): boolean => readings.delete(id);

/** Names those that the operator has just brought in and will not see on the screens. */
export async function reportUnshowable(added: readonly MediaItem[]): Promise<void> {
  const names: string[] = [];
  for (const file of added) if (!(await readMedia(file))) names.push(file.fileName);
  const count = names.length;
  if (count === 0) return;
  const named = names.slice(0, NAMED).join(', ') + (count > NAMED ? '…' : '');
  setError(getT()('mediaPane.unshowableAdded', { count, names: named }));
}

async function read(file: MediaItem): Promise<boolean> {
  try {
    let probe = await probeMedia(file);
    const isShowable = () => file.kind === 'audio' || Boolean(probe.width);
    // The browser's graphics process may have ended just then, and a good film would be refused for the whole service.
    if (!isShowable()) probe = await probeMedia(file);
    await orv.media.probed(file.id, probe);
    retryThumbnails();
    return isShowable();
  } catch (problem) {
    orv.logError(`Could not read ${file.fileName}: ${errorText(problem)}`);
    return true;
  }
}
