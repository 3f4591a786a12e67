import { SentStream } from '../../peers/SentStream.ts';
import { CAMERAS, type CastSignal } from '../../shared/video/castSignal.ts';
import { device } from '../drawing/device.ts';
import type { LiveView } from '../drawing/LiveView.ts';

/** A camera of this computer, and the pages in other browsers that show it. */
interface SentCamera {
  view: LiveView;
  /** Null until the camera is open. */
  stream: SentStream | null;
  viewers: Set<string>;
}

const WHOLE = { small: false };

/** Sends the cameras of this computer to pages in other browsers: on some systems only one browser may have them. The answer ends that. */
export function castCameras(): () => void {
  const cameras = new Map<string, SentCamera>();
  const cameraOf = (viewerId: string) => [...cameras].find(([, { viewers }]) => viewers.has(viewerId));

  function open({ id, name }: NonNullable<CastSignal['camera']>): SentCamera {
    const onError = (problem: string) => orv.logError(`Camera for other browsers: ${problem}`);
    const view = device({ kind: 'live', source: 'device', id, name, fit: 'contain' }, { onPicture() {}, onError });
    const camera: SentCamera = { view, stream: null, viewers: new Set() };
    // Also when it was pulled out and put back.
    view.el.addEventListener('loadedmetadata', () => {
      if (!(view.el instanceof HTMLVideoElement) || !(view.el.srcObject instanceof MediaStream)) return;
      camera.stream?.leaveAll();
      camera.stream = new SentStream(view.el.srcObject, {
        say: (viewerId, signal) => orv.castSignal({ to: CAMERAS, viewerId, ...signal }),
        onError,
      });
      for (const viewerId of camera.viewers) camera.stream.join(viewerId, WHOLE);
    });
    return camera;
  }

  function leave(viewerId: string): void {
    const [id, camera] = cameraOf(viewerId) ?? [];
    if (id === undefined || !camera) return;
    camera.viewers.delete(viewerId);
    camera.stream?.leave(viewerId);
    if (camera.viewers.size > 0) return;
    camera.view.stop();
    cameras.delete(id);
  }

  const stopHearing = orv.onCastSignal((signal) => {
    const { to, viewerId, camera: wanted } = signal;
    if (to !== CAMERAS) return;
    if (signal.leave) return leave(viewerId);
    if (!signal.join || !wanted) return cameraOf(viewerId)?.[1].stream?.hear(viewerId, signal);
    const camera = cameras.get(wanted.id) ?? open(wanted);
    cameras.set(wanted.id, camera);
    camera.viewers.add(viewerId);
    camera.stream?.join(viewerId, WHOLE);
  });
  orv.castSignal({ to: CAMERAS, viewerId: '', join: true });
  return () => {
    stopHearing();
    for (const { view, stream } of cameras.values()) {
      stream?.leaveAll();
      view.stop();
    }
  };
}
