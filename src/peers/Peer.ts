import type { PeerSignal } from '../shared/video/castSignal.ts';

/** One end of the way between two browsers on the local network. What it says must reach the other end's `hear`, in its order. */
export class Peer {
  /** Asks no server: pictures stay in the house. */
  readonly connection = new RTCPeerConnection();
  readonly #say: (signal: PeerSignal) => void;

  constructor(say: (signal: PeerSignal) => void) {
    this.#say = say;
    this.connection.addEventListener('icecandidate', ({ candidate }) => say({ candidate: candidate?.toJSON() ?? null }));
  }

  async offer(): Promise<void> {
    await this.#describe(await this.connection.createOffer());
  }

  /** Answers an offer. */
  async hear({ description, candidate }: PeerSignal): Promise<void> {
    if (description) {
      await this.connection.setRemoteDescription(description);
      if (description.type === 'offer') await this.#describe(await this.connection.createAnswer());
    } else if (candidate !== undefined) {
      // A way that leads nowhere is no loss: there are others.
      await this.connection.addIceCandidate(candidate ?? undefined).catch(() => {});
    }
  }

  close(): void {
    this.connection.close();
  }

  async #describe(own: RTCSessionDescriptionInit): Promise<void> {
    await this.connection.setLocalDescription(own);
    const { type, sdp = '' } = own;
    if (type === 'offer' || type === 'answer') this.#say({ description: { type, sdp } });
  }
}
