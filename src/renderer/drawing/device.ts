import { type Camera, camerasOf, microphoneOf } from './cameras.ts';
import type { LiveContents, LiveView, LiveViewNeeds } from './LiveView.ts';
import { liveVideo } from './liveVideo.ts';

/** A camera that is not there, or that another program has, may be there then. */
const TRIES_AGAIN_MS = 2000;

/** Shows a camera of this computer, with its own microphone where it is `audible`. One that is pulled out comes back when it is put back. */
export function device(
  { id, name, fit, audible = false }: Extract<LiveContents, { kind: 'live' }>,
  { onPicture, onError }: LiveViewNeeds,
): LiveView {
  const el = liveVideo(fit, onPicture);
  let stopped = false;
  let again = 0;
  let problem = '';
  let stream: MediaStream | null = null;
  /** Its own on this page, once it was open. */
  let ownId = id;
  /** Those that were there beside it: none of them is it, whatever their names are without it. */
  let others: readonly string[] = [];

  const find = (cameras: readonly Camera[]) =>
    cameras.find((camera) => camera.id === ownId) ?? cameras.find((camera) => camera.name === name && !others.includes(camera.id));

  async function open(): Promise<void> {
    const devices = await navigator.mediaDevices.enumerateDevices();
    const cameras = camerasOf(devices);
    const camera = find(cameras);
    if (!camera) return fail(`${name} is not connected`);
    const opened = await navigator.mediaDevices.getUserMedia(wanted(camera, audible ? microphoneOf(camera.device, devices) : undefined));
    if (stopped) return letGo(opened);
    ownId = camera.id;
    others = cameras.flatMap((other) => (other === camera ? [] : other.id));
    problem = '';
    stream = opened;
    el.srcObject = opened;
    opened.getVideoTracks()[0]?.addEventListener('ended', () => {
      letGo(opened);
      // The browser would paint it black over what is below.
      el.srcObject = null;
      fail(`${name} was unplugged`);
    });
  }

  function fail(why: string): void {
    if (stopped) return;
    if (why !== problem) onError(why);
    problem = why;
    again = window.setTimeout(tryToOpen, TRIES_AGAIN_MS);
  }

  function tryToOpen(): void {
    open().catch((error: Error) => {
      const isGone = error.name === 'NotFoundError' || error.name === 'OverconstrainedError';
      fail(isGone ? `${name} is not connected` : `${name} could not open: ${error.message}`);
    });
  }

  tryToOpen();
  return {
    el,
    stop() {
      stopped = true;
      clearTimeout(again);
      if (stream) letGo(stream);
      el.srcObject = null;
    },
  };
}

const wanted = ({ id }: Camera, microphone: string | undefined): MediaStreamConstraints => ({
  video: { deviceId: { exact: id }, width: { ideal: 1920 }, height: { ideal: 1080 }, frameRate: { ideal: 30 } },
  audio: microphone !== undefined && {
    deviceId: { exact: microphone },
    echoCancellation: false,
    noiseSuppression: false,
    autoGainControl: false,
  },
});

function letGo(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop();
}
