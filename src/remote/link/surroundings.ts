import { API_PREFIX } from '../../shared/remote/remoteMessages.ts';
import { checkToken } from './calls.ts';

type Stop = () => void;

export interface LinkSocket {
  isOpen(): boolean;
  send(text: string): void;
  /** It may still tell of itself afterwards. */
  close(): void;
}

export interface SocketEvents {
  onOpen(): void;
  onMessage(data: unknown): void;
  /** Also when it never opened. */
  onClose(code: number): void;
}

/** What a link needs of the page that it runs in. */
export interface LinkSurroundings {
  clock: {
    /** Milliseconds since 1970. */
    now(): number;
    after(ms: number, run: () => void): Stop;
    every(ms: number, run: () => void): Stop;
  };
  /** From 0 to 1, anew at every call. */
  random(): number;
  openSocket(token: string, events: SocketEvents): LinkSocket;
  checkToken: typeof checkToken;
  /** Hears when somebody looks at the page again, and when the network is back while he does. */
  onWake(wake: () => void): Stop;
}

export const page: LinkSurroundings = {
  clock: {
    now: Date.now,
    after(ms, run) {
      const timer = setTimeout(run, ms);
      return () => clearTimeout(timer);
    },
    every(ms, run) {
      const timer = setInterval(run, ms);
      return () => clearInterval(timer);
    },
  },
  random: Math.random,
  openSocket(token, { onOpen, onMessage, onClose }) {
    const scheme = location.protocol === 'https:' ? 'wss' : 'ws';
    const socket = new WebSocket(`${scheme}://${location.host}${API_PREFIX}/ws?token=${encodeURIComponent(token)}`);
    socket.onopen = onOpen;
    socket.onmessage = ({ data }) => onMessage(data);
    socket.onclose = ({ code }) => onClose(code);
    return {
      isOpen: () => socket.readyState === WebSocket.OPEN,
      send: (text) => socket.send(text),
      close: () => socket.close(),
    };
  },
  checkToken,
  onWake(wake) {
    const wakeIfSeen = () => {
      if (document.visibilityState === 'visible') wake();
    };
    window.addEventListener('online', wakeIfSeen);
    document.addEventListener('visibilitychange', wakeIfSeen);
    return () => {
      window.removeEventListener('online', wakeIfSeen);
      document.removeEventListener('visibilitychange', wakeIfSeen);
    };
  },
};
