import { isRecord, type Raw } from '../library/cleaning.ts';
import type { LiveSource } from './liveSources.ts';

/** Far more than a browser needs to describe a picture and its sound. */
const LONGEST = 100_000;

/** The cameras of this computer, for pages in another browser. The studio casts them, since two browsers may not have one camera. */
export const CAMERAS = 'cameras';

/** What two browsers tell each other until pictures run between them. */
export interface PeerSignal {
  description?: { type: 'offer' | 'answer'; sdp: string };
  /** A way to the browser that says so. Null when there are no more. */
  candidate?: { candidate?: string; sdpMid?: string | null; sdpMLineIndex?: number | null } | null;
}

/** The same between a page that shows a cast and whoever casts, by way of the main process. */
export interface CastSignal extends PeerSignal {
  /** The cast's id, or `CAMERAS`. */
  to: string;
  /** That of the element which shows it. */
  viewerId: string;
  /** It wants the pictures, for the first time or again. To `CAMERAS` the studio says by it that it can send them from now on. */
  join?: true;
  /** With a join: a small picture is enough. Who casts draws one for each viewer, and that is work. */
  small?: boolean;
  leave?: true;
  /** Which one, when it joins `CAMERAS`. */
  camera?: Pick<LiveSource, 'id' | 'name'>;
}

/** To the device that casts, as JSON. The first is `ready`. */
export type ToCaster =
  | { type: 'ready'; id: string }
  | { type: 'join'; viewerId: string; small: boolean }
  | { type: 'leave'; viewerId: string }
  | ({ type: 'signal'; viewerId: string } & PeerSignal);

/** From the device that casts. The first is `hello`. */
export type FromCaster = { type: 'hello'; name: string } | ({ type: 'signal'; viewerId: string } & PeerSignal);

/** Null for what names no cast and no viewer. */
export function cleanCastSignal(raw: unknown): CastSignal | null {
  if (!isRecord(raw)) return null;
  const { to, viewerId, join, leave, camera } = raw;
  if (typeof to !== 'string' || typeof viewerId !== 'string') return null;
  return {
    to,
    viewerId,
    ...(join === true && { join }),
    ...(leave === true && { leave }),
    ...(isRecord(camera) && { camera: { id: String(camera.id), name: String(camera.name) } }),
    ...cleanPeerSignal(raw),
  };
}

/** Leaves out what a browser would not understand. */
export function cleanPeerSignal({ description, candidate }: Raw): PeerSignal {
  if (candidate === null) return { candidate };
  if (isRecord(candidate)) {
    const { candidate: way, sdpMid, sdpMLineIndex } = candidate;
    if (!isShort(way)) return {};
    return {
      candidate: {
        candidate: way,
        sdpMid: isShort(sdpMid) ? sdpMid : null,
        sdpMLineIndex: typeof sdpMLineIndex === 'number' ? sdpMLineIndex : null,
      },
    };
  }
  if (!isRecord(description)) return {};
  const { type, sdp } = description;
  return (type === 'offer' || type === 'answer') && isShort(sdp) ? { description: { type, sdp } } : {};
}

const isShort = (text: unknown): text is string => typeof text === 'string' && text.length <= LONGEST;
