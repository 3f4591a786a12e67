import { fromFrame, type ToPage, toFrame } from '../frames.ts';
import type { PageLink } from '../PageLink.ts';

type Listener = (...values: unknown[]) => void;

/** Messages sent before the socket is open go first, in their order. `onLost`: the page can neither ask nor hear any more. */
export function openLink(address: string, onLost: () => void): PageLink {
  const socket = new WebSocket(address);
  socket.binaryType = 'arraybuffer';
  const waiting: (string | Uint8Array<ArrayBuffer>)[] = [];
  const calls = new Map<number, { resolve: Listener; reject: Listener }>();
  const listeners = new Map<string, Set<Listener>>();
  let lastCall = 0;

  function post(message: unknown): void {
    const frame = toFrame(message);
    if (socket.readyState === WebSocket.CONNECTING) waiting.push(frame);
    else socket.send(frame);
  }

  socket.onopen = () => {
    for (const frame of waiting.splice(0)) socket.send(frame);
  };
  socket.onclose = () => {
    for (const { reject } of calls.values()) reject(new Error('The program has ended'));
    calls.clear();
    onLost();
  };
  socket.onmessage = ({ data }: MessageEvent<string | ArrayBuffer>) => {
    const message = fromFrame<ToPage>(data);
    if (message[0] === 'push') {
      for (const listener of [...(listeners.get(message[1]) ?? [])]) listener(...message[2]);
      return;
    }
    const [, id, outcome, value] = message;
    const call = calls.get(id);
    calls.delete(id);
    if (outcome === 'done') call?.resolve(value);
    else call?.reject(new Error(String(value)));
  };

  function call(channel: string, ...args: unknown[]): Promise<unknown> {
    if (socket.readyState > WebSocket.OPEN) return Promise.reject(new Error('The program has ended'));
    const id = ++lastCall;
    post([id, channel, args]);
    return new Promise((resolve, reject) => calls.set(id, { resolve, reject }));
  }

  return {
    call,
    send: (channel, ...args) => post([null, channel, args]),
    on(channel, listener) {
      const heard = listeners.get(channel) ?? new Set();
      listeners.set(channel, heard.add(listener));
      return () => heard.delete(listener);
    },
    async pathsOf(files) {
      // A page cannot know them. The shell takes the files from this place and asks the browser.
      const place = crypto.randomUUID();
      Reflect.set(globalThis, place, [...files]);
      try {
        // biome-ignore lint/plugin: only the shell answers on this channel
        return (await call('shell:paths', place)) as string[];
      } finally {
        Reflect.deleteProperty(globalThis, place);
      }
    },
  };
}
