import { API_PREFIX } from '../../shared/remote/remoteMessages.ts';
import { checkToken } from './calls.ts';

type Stop = () => void;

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
  openSocket(token: string): WebSocket;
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
  openSocket(token) {
    const scheme = location.protocol === 'https:' ? 'wss' : 'ws';
    return new WebSocket(`${scheme}://${location.host}${API_PREFIX}/ws?token=${encodeURIComponent(token)}`);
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
