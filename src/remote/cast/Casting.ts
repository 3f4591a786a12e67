import { SentStream } from '../../peers/SentStream.ts';
import { CAST_SOCKET, UNPAIRED } from '../../shared/remote/remoteMessages.ts';
import type { FromCaster, ToCaster } from '../../shared/video/castSignal.ts';

const AGAIN_AFTER_MS = 2000;

export interface CastingNeeds {
  token: string;
  /** By which the operator knows it. */
  name: string;
  /** How many screens show it; null while the computer in the booth is away. */
  onViewers(count: number | null): void;
  /** This device is not paired any more. */
  onRemoved(): void;
  /** A screen gets no pictures. */
  onError(problem: string): void;
}

/** A screen or camera that is offered to the operator, until `stop`. */
export class Casting {
  readonly #needs: CastingNeeds;
  readonly #stream: SentStream;
  #socket: WebSocket;
  #stopped = false;

  constructor(stream: MediaStream, needs: CastingNeeds) {
    this.#needs = needs;
    this.#stream = new SentStream(stream, {
      say: (viewerId, signal) => this.#tell({ type: 'signal', viewerId, ...signal }),
      onChange: () => this.#count(),
      onError: needs.onError,
    });
    this.#socket = this.#connect();
  }

  stop(): void {
    this.#stopped = true;
    this.#stream.stop();
    this.#socket.close();
  }

  #connect(): WebSocket {
    const { token, name, onViewers, onRemoved } = this.#needs;
    const socket = new WebSocket(`wss://${location.host}${CAST_SOCKET}?token=${encodeURIComponent(token)}`);
    socket.addEventListener('open', () => this.#tell({ type: 'hello', name }));
    socket.addEventListener('message', ({ data }) => this.#hear(JSON.parse(data)));
    socket.addEventListener('close', ({ code }) => {
      if (this.#stopped) return;
      if (code === UNPAIRED) return onRemoved();
      onViewers(null);
      // The operator finds it as another cast: nobody shows this one any more.
      this.#stream.leaveAll();
      setTimeout(() => {
        if (!this.#stopped) this.#socket = this.#connect();
      }, AGAIN_AFTER_MS);
    });
    return socket;
  }

  #tell(message: FromCaster): void {
    if (this.#socket.readyState === WebSocket.OPEN) this.#socket.send(JSON.stringify(message));
  }

  #hear(message: ToCaster): void {
    switch (message.type) {
      case 'ready':
        this.#count();
        break;
      case 'join':
        this.#stream.join(message.viewerId, message);
        break;
      case 'leave':
        this.#stream.leave(message.viewerId);
        break;
      case 'signal':
        this.#stream.hear(message.viewerId, message);
    }
  }

  #count(): void {
    if (!this.#stopped && this.#socket.readyState === WebSocket.OPEN) this.#needs.onViewers(this.#stream.connected);
  }
}
