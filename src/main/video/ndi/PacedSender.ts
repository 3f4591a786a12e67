import type { Size } from '../../../desktop/desktop.ts';
import type { Clock, Stop } from '../../base/clock.ts';
import type { NdiSender } from './NdiSender.ts';
import type { Picture } from './readPng.ts';

const FPS = 30;
const FRAME_MS = 1000 / FPS;
const COUNT_EVERY_MS = 1000;

export interface PacedSenderNeeds {
  clock: Clock;
  sender: Pick<NdiSender, 'send' | 'connections' | 'close'>;
  /** Of the blank picture, before there was any other. */
  size: Size;
  transparent: boolean;
  /** How many receive it now. */
  onConnections(count: number): void;
  /** Nothing is sent any more. */
  onFailed(error: unknown): void;
}

/** Sends the newest picture at a steady pace: a page paints only when it changes, and receivers want every frame. */
export class PacedSender {
  readonly #needs: PacedSenderNeeds;
  #picture: Picture | null = null;
  #muted = false;
  #connections = 0;
  #dueAt: number;
  #stopWaiting: Stop = () => {};
  readonly #stopCounting: Stop;

  constructor(needs: PacedSenderNeeds) {
    this.#needs = needs;
    this.#dueAt = needs.clock.now();
    this.#stopCounting = needs.clock.every(COUNT_EVERY_MS, () => this.#count());
    this.#wait();
  }

  show(picture: Picture): void {
    this.#picture = picture;
  }

  /** Receivers get one blank picture and then nothing, until it is off again. */
  setMuted(muted: boolean): void {
    if (muted === this.#muted) return;
    if (muted) this.#send(blank(this.#picture ?? this.#needs.size, this.#needs.transparent));
    this.#muted = muted;
  }

  /** May be called again. */
  close(): void {
    this.#stopWaiting();
    this.#stopCounting();
    this.#needs.sender.close();
  }

  /** For the next frame's own time: what comes late does not put off those after it. */
  #wait(): void {
    const now = this.#needs.clock.now();
    this.#dueAt += FRAME_MS;
    // After a pause, or when the clock was put back, it begins anew.
    if (Math.abs(this.#dueAt - now) > 2 * FRAME_MS) this.#dueAt = now + FRAME_MS;
    this.#stopWaiting = this.#needs.clock.after(Math.max(0, this.#dueAt - now), () => {
      this.#wait();
      if (this.#picture && !this.#muted) this.#send(this.#picture);
    });
  }

  #send({ data, width, height }: Picture): void {
    try {
      this.#needs.sender.send({ data, width, height, stride: 4 * width, fps: FPS });
    } catch (error) {
      this.close();
      this.#needs.onFailed(error);
    }
  }

  #count(): void {
    const connections = this.#needs.sender.connections();
    if (connections === this.#connections) return;
    this.#connections = connections;
    this.#needs.onConnections(connections);
  }
}

function blank({ width, height }: Size, transparent: boolean): Picture {
  const data = new Uint8Array(4 * width * height);
  if (!transparent) for (let i = 3; i < data.length; i += 4) data[i] = 255;
  return { width, height, data };
}
