import { once } from 'node:events';
import { mkdirSync, writeFileSync } from 'node:fs';
import { connect } from 'node:net';
import { join } from 'node:path';
import { expect } from 'vitest';
import { WebSocket } from 'ws';
import { eachMessage } from '../src/desktop/eachMessage.ts';
import { start } from '../src/main/app/start.ts';
import type { PairedClient } from '../src/shared/remote/clients.ts';
import type { RemoteMessage, RemoteRequest } from '../src/shared/remote/remoteMessages.ts';
import { openChurch } from './church.ts';
import { freePorts } from './freePorts.ts';
import { beforeStart, emptyFolder, studioPage } from './startProgram.ts';
import { TestClock } from './TestClock.ts';

export interface Asked {
  token?: string;
  /** Sent as JSON; the request is then a POST. */
  body?: object | string;
  method?: string;
  headers?: HeadersInit;
}

/** The program of the sample church, with remote control on, and ways to reach it. */
export async function openRemote(environment?: NodeJS.ProcessEnv) {
  const folder = emptyFolder();
  (await openChurch(folder, new TestClock())).close();
  // Without HTTPS: to make a certificate takes a busy computer seconds.
  mkdirSync(join(folder, 'remote'));
  writeFileSync(join(folder, 'remote/tls.json'), 'none');
  const given = beforeStart(undefined, folder, environment);
  const parts = start(given);
  const orv = studioPage(given.desktop);
  const port = await freePorts();
  await orv.settings.set('remote.port', port);
  await orv.settings.set('remote.enabled', true);
  await expect.poll(async () => (await orv.getState()).remote.running).toBe(true);

  const ask = (path: string, { token, body, method = body === undefined ? 'GET' : 'POST', headers }: Asked = {}) =>
    fetch(`http://127.0.0.1:${port}${path}`, {
      method,
      headers: { ...headers, ...(token && { Authorization: `Bearer ${token}` }) },
      ...(body !== undefined && { body: typeof body === 'string' ? body : JSON.stringify(body) }),
    });
  const pin = () => parts.settings.get('remote.pin');

  return {
    ...given,
    parts,
    orv,
    port,
    ask,
    pin,
    async pair(name: string, kind: PairedClient['kind'] = 'remote'): Promise<string> {
      const answer = await ask('/api/v1/pair', { body: { pin: pin(), name, client: kind } });
      return (await answer.json()).token;
    },
    /** A phone's socket, and all that it was sent. */
    async openSocket(token: string) {
      const socket = new WebSocket(`ws://127.0.0.1:${port}/api/v1/ws?token=${token}`);
      const heard: RemoteMessage[] = [];
      socket.on('message', (data) => heard.push(JSON.parse(String(data))));
      await once(socket, 'open');
      return { socket, heard, say: (message: RemoteRequest) => socket.send(JSON.stringify(message)) };
    },
    /** A control app's line, and all that it was answered. */
    openLine() {
      const socket = connect(port + 2, '127.0.0.1');
      // Some are cut while they write.
      socket.on('error', () => {});
      const heard: string[] = [];
      eachMessage(socket, '\r\n', (line) => heard.push(line));
      return { socket, heard, say: (text: string | Buffer) => socket.write(text) };
    },
  };
}
