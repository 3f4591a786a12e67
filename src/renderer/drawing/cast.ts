import type { LiveCalls } from '../../bridge/liveCalls.ts';
import { Peer } from '../../peers/Peer.ts';
import { CAMERAS } from '../../shared/video/castSignal.ts';
import type { LiveContents, LiveView, LiveViewNeeds } from './LiveView.ts';
import { liveVideo } from './liveVideo.ts';

/** Far longer than two browsers in one house need to find each other. */
const ASKS_AGAIN_MS = 5000;

/** Shows what another browser sends: a phone's cast, or a camera that the studio has. */
export function cast(
  { source, id, name, fit }: Extract<LiveContents, { kind: 'live' }>,
  { castSignal, onCastSignal }: Pick<LiveCalls, 'castSignal' | 'onCastSignal'>,
  { onPicture, onError }: LiveViewNeeds,
): LiveView {
  const el = liveVideo(fit, onPicture);
  const view = { to: source === 'device' ? CAMERAS : id, viewerId: crypto.randomUUID() };
  let peer: Peer | null = null;
  let again = 0;

  function join(): void {
    castSignal({ ...view, join: true, ...(source === 'device' && { camera: { id, name } }) });
    again = window.setTimeout(join, ASKS_AGAIN_MS);
  }

  /** Each offer begins anew; the last picture stays until the next one comes. */
  function connect(): Peer {
    peer?.close();
    const next = new Peer((signal) => castSignal({ ...view, ...signal }));
    const { connection } = next;
    connection.addEventListener('track', ({ streams: [stream], track }) => {
      el.srcObject = stream ?? new MediaStream([track]);
      el.play().catch((error: Error) => {
        // It was stopped, or another stream has taken its place.
        if (error.name !== 'AbortError') onError(`Cast "${name}" could not play: ${error.message}`);
      });
    });
    connection.addEventListener('connectionstatechange', () => {
      clearTimeout(again);
      if (connection.connectionState !== 'connected') again = window.setTimeout(join, ASKS_AGAIN_MS);
    });
    peer = next;
    return next;
  }

  const stopHearing = onCastSignal((signal) => {
    if (signal.viewerId !== view.viewerId) return;
    const end = signal.description?.type === 'offer' ? connect() : peer;
    end?.hear(signal).catch((error: Error) => {
      if (end === peer) onError(`Cast "${name}": ${error.message}`);
    });
  });
  join();

  return {
    el,
    stop() {
      stopHearing();
      clearTimeout(again);
      castSignal({ ...view, leave: true });
      peer?.close();
      peer = null;
      el.srcObject = null;
    },
  };
}
