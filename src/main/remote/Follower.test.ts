/*
 * Runs a real `Follower` against a bare WebSocket server that plays the leader and speaks only
 * when told to. Both clocks are in the test's hands: the follower's is pushed on, and the leader's
 * is whatever time a pong claims. So slow answers, a shifted clock and a dead leader can be tried
 * without waiting.
 */
import { once } from 'node:events';
import { expect, onTestFinished, test } from 'vitest';
import { type WebSocket, WebSocketServer } from 'ws';
import { freePorts } from '../../../test/freePorts.ts';
import { TestClock } from '../../../test/TestClock.ts';
import type { RemoteMessage, RemoteRequest } from '../../shared/remote/remoteMessages.ts';
import { emptyLayers } from '../../shared/show/layers.ts';
import { Layers } from '../show/Layers.ts';
import { Follower } from './Follower.ts';

/** It answers only when the test does. */
async function followSlowLeader() {
  const port = await freePorts();
  const server = new WebSocketServer({ port, host: '127.0.0.1' });
  const clock = new TestClock();
  const layers = new Layers({ clock, onChange() {} });
  const follower = new Follower({ clock, log: { info() {}, warn() {} }, layers, media: { remote: null }, onChange() {} });
  onTestFinished(() => {
    follower.stop();
    server.close();
  });
  // Waits from before the start, so that the connection cannot slip by.
  const connected = once(server, 'connection');
  follower.start({ address: `127.0.0.1:${port}`, token: 'known' });
  const [socket]: WebSocket[] = await connected;
  const asked: RemoteRequest[] = [];
  socket?.on('message', (data) => asked.push(JSON.parse(String(data))));
  // The ping has to come first, as its answer sets the clock by which the layers are read.
  await expect.poll(() => asked.map(({ type }) => type)).toEqual(['ping', 'follow']);
  return { clock, layers, follower, asked, say: (message: RemoteMessage) => socket?.send(JSON.stringify(message)) };
}

test('an answer that took long says nothing of the clock of the leader', async () => {
  const { clock, layers, asked, say } = await followSlowLeader();
  const countdown = (label: string) => ({ kind: 'countdown', endsAt: 60_000, label, fullscreen: false }) as const;
  const show = (label: string) =>
    say({ type: 'layers', layers: { ...emptyLayers(), props: countdown(label) }, starts: {}, transports: {}, origin: 'hall', sentAt: 0 });
  clock.pass(2500);
  // The answer took 2500 ms, over the limit of 2000, so the offset stays 0 and the countdown keeps
  // its end at 60,000.
  say({ type: 'pong', id: 'ping:0', now: 9000 });
  show('Soon');
  await expect.poll(() => layers.get().props).toEqual(countdown('Soon'));

  clock.pass(2500);
  await expect.poll(() => asked.at(-1)).toEqual({ type: 'ping', id: 'ping:5000' });
  clock.pass(200);
  // Sent at 5000 and answered within 200 ms, so the leader's 8100 is set against 5100, the middle
  // of the trip. The offset becomes 3000, and the countdown moves to 57,000 without a new message
  // from the leader.
  say({ type: 'pong', id: 'ping:5000', now: 8100 });
  await expect.poll(() => layers.get().props).toEqual({ ...countdown('Soon'), endsAt: 57_000 });
});

test('a leader that has lost its power is missed', async () => {
  const { clock, follower } = await followSlowLeader();
  // The pings at 0, 5000 and 10,000 are unanswered, which is still allowed. The turn at 15,000
  // finds three silent ones and gives the connection up.
  clock.pass(10_000);
  expect(follower.get().state).toBe('following');
  clock.pass(5000);
  expect(follower.get()).toMatchObject({ state: 'connecting', error: 'Lost the leader; reconnecting' });
});
