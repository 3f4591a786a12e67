import { randomUUID } from 'node:crypto';
import type { WebSocket } from 'ws';
import { IPC } from '../../bridge/channels.ts';
import type { Page } from '../../desktop/desktop.ts';
import { mainT } from '../../i18n/said.ts';
import { cleanLine, type Raw } from '../../shared/library/cleaning.ts';
import { CAMERAS, cleanCastSignal, cleanPeerSignal, type ToCaster } from '../../shared/video/castSignal.ts';
import type { LiveSource } from '../../shared/video/liveSources.ts';
import { jsonRecord } from '../base/jsonRecord.ts';
import type { Log } from '../base/log.ts';
import { CastViewers } from './CastViewers.ts';

export interface CastsNeeds {
  log: Log;
  /** Casts the cameras of this computer. Null before it is open. */
  studio(): Page | null;
  /** `list` answers others. */
  onChange(): void;
  /** This cast has ended: nothing may show it any more. */
  onGone(id: string): void;
}

interface Cast {
  name: string;
  socket: WebSocket;
  viewers: CastViewers;
}

/** Brings devices that share their screen or camera together with the pages that show it. The pictures go straight from one to the other. */
export class Casts {
  readonly #needs: CastsNeeds;
  readonly #casts = new Map<string, Cast>();
  readonly #cameras: CastViewers;

  constructor(needs: CastsNeeds) {
    this.#needs = needs;
    this.#cameras = new CastViewers(CAMERAS, (signal) => needs.studio()?.send(IPC.castSignal, signal));
  }

  /** In the order in which they began. */
  list(): LiveSource[] {
    return [...this.#casts].map(([id, { name }]) => ({ source: 'cast', id, name }));
  }

  has(id: string): boolean {
    return this.#casts.has(id);
  }

  /** The socket of a paired device. It casts from its first word on until it closes. */
  castConnection(socket: WebSocket): void {
    let id: string | null = null;
    socket.on('message', (data) => {
      const message = jsonRecord(String(data));
      if (message?.type === 'hello') id ??= this.#begin(socket, message);
      else if (message?.type === 'signal' && id !== null && typeof message.viewerId === 'string') {
        this.#casts.get(id)?.viewers.answer(message.viewerId, cleanPeerSignal(message));
      }
    });
    socket.on('close', () => id !== null && this.#end(id));
  }

  /** Whatever a page of ours tells about a view of a cast. */
  fromViewer(page: Page, raw: unknown): void {
    const signal = cleanCastSignal(raw);
    if (!signal) return;
    const { to, viewerId } = signal;
    const isStudio = page.id === this.#needs.studio()?.id;
    // Its monitors are small.
    if (to !== CAMERAS) this.#casts.get(to)?.viewers.take(page, { ...signal, small: isStudio });
    else if (isStudio && signal.join) this.#cameras.joinAgain();
    else if (isStudio) this.#cameras.answer(viewerId, signal);
    else this.#cameras.take(page, signal);
  }

  stop(): void {
    for (const { socket } of this.#casts.values()) socket.terminate();
  }

  #begin(socket: WebSocket, { name }: Raw): string {
    const id = randomUUID();
    const tell = (message: ToCaster) => socket.send(JSON.stringify(message));
    const cast = {
      name: cleanLine(name, 60) || mainT()('names.cast'),
      socket,
      viewers: new CastViewers(id, ({ viewerId, join, small = false, leave, description, candidate }) => {
        if (join) tell({ type: 'join', viewerId, small });
        else if (leave) tell({ type: 'leave', viewerId });
        else tell({ type: 'signal', viewerId, ...(description && { description }), ...(candidate !== undefined && { candidate }) });
      }),
    };
    this.#casts.set(id, cast);
    tell({ type: 'ready', id });
    this.#needs.log.info(`Casting started: ${cast.name}`);
    this.#needs.onChange();
    return id;
  }

  #end(id: string): void {
    const cast = this.#casts.get(id);
    if (!cast) return;
    this.#casts.delete(id);
    cast.viewers.end();
    this.#needs.log.info(`Casting stopped: ${cast.name}`);
    this.#needs.onGone(id);
    this.#needs.onChange();
  }
}
