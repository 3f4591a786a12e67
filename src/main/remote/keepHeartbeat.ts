import type { WebSocket } from 'ws';
import type { Clock } from '../base/clock.ts';

const HEARTBEAT_MS = 15_000;

/** Phones leave without a word: a socket that has not answered the last heartbeat is ended. */
export function keepHeartbeat(socket: WebSocket, clock: Clock): void {
  let isAlive = true;
  socket.on('pong', () => {
    isAlive = true;
  });
  const stop = clock.every(HEARTBEAT_MS, () => {
    if (isAlive) socket.ping();
    else socket.terminate();
    isAlive = false;
  });
  socket.on('close', stop);
}
