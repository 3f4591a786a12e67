import type { LiveCalls } from '../../bridge/liveCalls.ts';
import { picturesAddress } from '../../bridge/pageAddress.ts';
import type { FrameReport, FrameStart } from './frameWorker.ts';
import type { LiveView, LiveViewNeeds } from './LiveView.ts';
import { liveVideo } from './liveVideo.ts';

/** After the pictures have ended, because what brings them has started anew. */
const ASKS_AGAIN_MS = 1000;

declare global {
  /** Turns pictures into a track. The types of no browser have it. */
  var MediaStreamTrackGenerator: new (options: { kind: 'video' }) => MediaStreamTrack & { writable: WritableStream<VideoFrame> };
}

/** Shows pictures that come through the program; `open` asks for those of one source. Its element has no sound. */
export function framesFrom(
  open: (viewId: string) => void,
  fit: 'contain' | 'cover',
  { onLivePort }: Pick<LiveCalls, 'onLivePort'>,
  { onPicture, onError, onPointer }: LiveViewNeeds,
): LiveView {
  const el = liveVideo(fit, onPicture);
  const track = new MediaStreamTrackGenerator({ kind: 'video' });
  const worker = new Worker(new URL('./frameWorker.ts', import.meta.url), { type: 'module' });
  const viewId = crypto.randomUUID();
  let again = 0;

  el.srcObject = new MediaStream([track]);
  const start = (message: FrameStart, handedOver: Transferable[] = []) => worker.postMessage(message, handedOver);
  start({ pictures: track.writable }, [track.writable]);
  worker.addEventListener('message', ({ data }: MessageEvent<FrameReport>) => {
    if ('cursor' in data) onPointer?.(data.cursor);
    else if ('problem' in data) onError(data.problem);
    else again = window.setTimeout(() => open(viewId), ASKS_AGAIN_MS);
  });
  const stopHearing = onLivePort((id, token) => {
    if (id === viewId) start({ address: picturesAddress(token) });
  });
  open(viewId);

  return {
    el,
    stop() {
      stopHearing();
      clearTimeout(again);
      worker.terminate();
      track.stop();
      el.srcObject = null;
    },
  };
}
