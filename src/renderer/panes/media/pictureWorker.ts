import { type MediaProbe, NO_PICTURE } from '../../../shared/library/media.ts';
import { frameToPng } from './frameToPng.ts';

/** What the worker says of the picture at the address that it was sent, or why it cannot be read. */
export type PictureReport = MediaProbe | string;

addEventListener('message', async ({ data }: MessageEvent<string>) => {
  const report: PictureReport = await measure(data).catch(String);
  postMessage(report);
});

async function measure(address: string): Promise<MediaProbe> {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`HTTP ${answer.status}`);
  const file = await answer.blob();
  const picture = await createImageBitmap(file).catch(() => null);
  if (!picture) return NO_PICTURE;
  const { width, height } = picture;
  return { width, height, durationMs: null, thumbnail: await frameToPng(picture, width, height) };
}
