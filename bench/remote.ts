import { once } from 'node:events';
import { setTimeout } from 'node:timers/promises';
import { WebSocket, WebSocketServer } from 'ws';
import { cleanItem } from '../src/shared/library/cleanItem.ts';
import { freePorts } from '../test/freePorts.ts';
import { once as best } from './compare.ts';
import { startHere } from './startHere.ts';

const { parts, end } = startHere();
parts.services.put({ id: 'sunday', title: 'Sunday', scheduledFor: null });
const items = Array.from({ length: 200 }, (_, n) => ({
  ...cleanItem({ type: 'announcement', title: `Item ${n}`, text: 'Welcome' }),
  id: `${n}`,
}));
parts.services.setItems('sunday', items);
parts.settings.set('show.serviceId', 'sunday');

const port = await freePorts();
await parts.apiServer.apply(port);
const { token } = parts.clients.pair('Bench', 'remote');
const plain = new WebSocketServer({ port: port + 3 });
const state = JSON.stringify(parts.showFeed.get());

/** Phones that have the show. */
async function open(address: string): Promise<WebSocket[]> {
  const phones = Array.from({ length: 100 }, () => new WebSocket(address));
  await Promise.all(phones.map((phone) => once(phone, 'message')));
  return phones;
}

/** From a tap until these phones have heard what came of it. */
async function tapped(phones: WebSocket[], tap: () => unknown): Promise<void> {
  const heard = Promise.all(phones.map((phone) => once(phone, 'message')));
  await tap();
  await heard;
}

plain.on('connection', (socket) => socket.send(state));
const bare = await open(`ws://127.0.0.1:${port + 3}`);
const send = () => {
  for (const socket of plain.clients) socket.send(state);
};
const ours = await open(`ws://127.0.0.1:${port}/api/v1/ws?token=${token}`);
const headers = { Authorization: `Bearer ${token}` };
const black = () => fetch(`http://127.0.0.1:${port}/api/v1/actions/black`, { method: 'POST', headers });

// One is to have it within 50 ms, and a hundred within 100 ms.
for (const count of [1, 100]) {
  await best(
    `a tap until ${count === 1 ? 'a phone has' : 'all phones have'} its state`,
    () => tapped(ours.slice(0, count), black),
    () => tapped(bare.slice(0, count), send),
  );
}

// Another computer is to show it within 100 ms.
const room = startHere();
/** The screens of the other room have changed. */
const shown = () =>
  new Promise<void>((done) => {
    const end = room.parts.showFeed.onChange(() => done(end()));
  });
const blackThere = async () => {
  const changed = shown();
  await black();
  await changed;
};
room.parts.follower.start({ address: `127.0.0.1:${port}`, token: parts.clients.pair('Room', 'remote').token });
// It has heard what is live.
while (room.parts.follower.get().latencyMs === null) await setTimeout(10);
await best('a tap until the other room shows it', blackThere, () => tapped(bare.slice(0, 1), send));
room.parts.follower.stop();
room.end();

parts.apiServer.stop();
for (const socket of plain.clients) socket.terminate();
plain.close();
end();
