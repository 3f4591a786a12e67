import type { PeerSignal } from '../shared/video/castSignal.ts';
import { Peer } from './Peer.ts';

/** Enough for a moving picture of 1080 lines. */
const BITS_PER_SECOND = 8_000_000;
/** The lines of a small picture. */
const SMALL = 540;

export interface SentStreamNeeds {
  say(viewerId: string, signal: PeerSignal): void;
  /** `connected` is another. */
  onChange?(): void;
  /** A viewer gets no pictures. */
  onError(problem: string): void;
}

/** A camera or a screen that is sent to viewers in other browsers, to each one by itself. */
export class SentStream {
  readonly stream: MediaStream;
  readonly #needs: SentStreamNeeds;
  readonly #peers = new Map<string, Peer>();

  constructor(stream: MediaStream, needs: SentStreamNeeds) {
    this.stream = stream;
    this.#needs = needs;
  }

  /** How many viewers get it. */
  get connected(): number {
    return [...this.#peers.values()].filter(({ connection }) => connection.connectionState === 'connected').length;
  }

  /** One that joins again begins anew. */
  join(viewerId: string, { small }: { small: boolean }): void {
    this.leave(viewerId);
    const { say, onChange } = this.#needs;
    const peer = new Peer((signal) => say(viewerId, signal));
    this.#peers.set(viewerId, peer);
    if (onChange) peer.connection.addEventListener('connectionstatechange', onChange);
    this.#try(peer, async () => {
      for (const track of this.stream.getTracks()) {
        const smaller = small ? Math.max(1, (track.getSettings().height ?? 0) / SMALL) : 1;
        await keepSharp(peer.connection.addTrack(track, this.stream), smaller);
      }
      await peer.offer();
    });
  }

  leave(viewerId: string): void {
    this.#peers.get(viewerId)?.close();
    if (this.#peers.delete(viewerId)) this.#needs.onChange?.();
  }

  hear(viewerId: string, signal: PeerSignal): void {
    const peer = this.#peers.get(viewerId);
    if (peer) this.#try(peer, () => peer.hear(signal));
  }

  leaveAll(): void {
    for (const viewerId of [...this.#peers.keys()]) this.leave(viewerId);
  }

  /** Ends the camera or the screen as well. */
  stop(): void {
    this.leaveAll();
    for (const track of this.stream.getTracks()) track.stop();
  }

  #try(peer: Peer, run: () => Promise<void>): void {
    run().catch((error: Error) => {
      // What was begun with a viewer who has left by now fails as well.
      if (peer.connection.signalingState !== 'closed') this.#needs.onError(error.message);
    });
  }
}

/** Else browsers begin with a small picture, and go back to it whenever the computer is busy. */
async function keepSharp(sender: RTCRtpSender, smaller: number): Promise<void> {
  if (sender.track?.kind !== 'video') return;
  const wanted = sender.getParameters();
  wanted.degradationPreference = 'maintain-resolution';
  for (const encoding of wanted.encodings) Object.assign(encoding, { maxBitrate: BITS_PER_SECOND, scaleResolutionDownBy: smaller });
  // Old browsers refuse it, and send all the same.
  await sender.setParameters(wanted).catch(() => {});
}
