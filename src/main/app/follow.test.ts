/*
 * Runs two complete programs in one process, a leader called the hall and a follower called the
 * overflow, and compares the layers that reach their screens. Each has a test clock of its own
 * that moves when a test passes time, so clock offsets and reconnect delays are exact, while the
 * network between them is real and its results have to be polled for. The tests go from plain
 * mirroring through clock offsets and circular following to lost leaders, media fetched from the
 * leader, and a restart with a locked key ring.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { SHOWN_ITEMS } from '../../../test/church.ts';
import { freePorts } from '../../../test/freePorts.ts';
import { onScreens } from '../../../test/onScreens.ts';
import { openRemote } from '../../../test/openRemote.ts';
import { BOOTH, startProgram, studioPage } from '../../../test/startProgram.ts';
import { TestDesktop } from '../../../test/TestDesktop.ts';

type Program = Awaited<ReturnType<typeof openRemote>>;

/**
 * Gives the leader as a pasted web address with scheme and path; the status later shows only host
 * and port, so this also exercises the normalising in `follow.start`.
 */
const follow = (program: Program, leader: Program) => program.orv.follow.start(`http://127.0.0.1:${leader.port}/setlist`, leader.pin());
const status = async ({ orv }: Program) => (await orv.getState()).follow;
const shown = ({ parts }: Program) => onScreens(parts.layers.get());

/** Two computers. The clock of the leader is ahead. */
async function openRooms({ aheadMs = 0 } = {}) {
  // Both clocks begin at 0, so times expected in the tests can be worked out by hand from what was
  // passed since.
  const [hall, overflow] = await Promise.all([openRemote(), openRemote()]);
  hall.clock.pass(aheadMs);
  return { hall, overflow };
}

test('the other room shows all that a service can hold exactly as the hall does', async () => {
  const { hall, overflow } = await openRooms();
  await follow(overflow, hall);
  // Its web page would open a browser.
  for (const id of SHOWN_ITEMS.filter((item) => item !== 'giving')) {
    await hall.orv.show.goLive({ serviceItemId: id });
    // The message doubles as a marker: it is sent after the item, so once the overflow shows it
    // the item has arrived too, and the layers can be compared once without polling.
    await hall.orv.show.message(`After ${id}`, 'ticker', 'all');
    await expect.poll(() => shown(overflow)).toMatchObject({ messages: `After ${id}` });
    expect(overflow.parts.layers.now(), id).toEqual(hall.parts.layers.now());
  }
  // These two put up no message to wait for, so the layers themselves are polled until they match.
  for (const press of ['logo', 'black'] as const) {
    await hall.orv.show[press]();
    await expect.poll(() => overflow.parts.layers.now()).toEqual(hall.parts.layers.now());
  }
});

test('who joins late has countdown and film at the right place, and the film pauses with that of the hall', async () => {
  const { hall, overflow } = await openRooms({ aheadMs: 3_600_000 });
  // 3,600,000 ms: the countdown below starts at 3600 s on the clock of the hall, while that of the
  // overflow still stands at 0.
  const ahead = hall.clock.now();
  await hall.orv.show.goLive({ serviceItemId: 'soon' });
  await hall.orv.show.goLive({ serviceItemId: 'baptism' });
  for (const { clock } of [hall, overflow]) clock.pass(20_000);
  await follow(overflow, hall);
  await expect.poll(() => shown(overflow)).toMatchObject({ media: 'redThenBlue.webm' });
  // The film began 20 s before the overflow joined. Its own clock now reads 20,000 ms, so the
  // start translated to that clock is 20,000 - 20,000 = 0, not the 3,600,000 of the hall.
  expect(overflow.parts.layers.starts().media).toBe(0);

  await hall.orv.layers.transport('media', { paused: true, at: 7 });
  // `at` is a place in the film and crosses unchanged; `since` is a moment and is translated, here
  // to the 20,000 ms at which the overflow stands.
  await expect.poll(() => overflow.parts.layers.transports()).toEqual({ media: { paused: true, at: 7, since: 20_000 } });

  await hall.orv.show.goLive({ serviceItemId: 'soon' });
  // The countdown lasts 300 s and is started again 20 s later: it ends at 320 on the overflow's
  // clock and at 3600 + 320 = 3920 on that of the hall.
  await expect.poll(() => shown(overflow)).toMatchObject({ props: `to ${20 + 300}` });
  expect(shown(hall)).toMatchObject({ props: `to ${ahead / 1000 + 320}` });

  // The clock of the hall is put forward.
  hall.clock.pass(7000);
  // The hall now reads 3627 s, which leaves 3920 - 3627 = 293 s. The overflow reads 25 s, so its
  // end has to move from 320 to 25 + 293 = 318 for both to show the same time left.
  overflow.clock.pass(5000);
  await expect.poll(() => shown(overflow)).toMatchObject({ props: 'to 318' });
});

test('computers that follow themselves or each other come to rest', async () => {
  const { hall, overflow } = await openRooms({ aheadMs: 70 });
  const onlooker = await hall.openSocket(await hall.pair('Onlooker'));
  onlooker.say({ type: 'follow' });
  // The first `layers` message tells the onlooker how things stand when it joins, so it is not
  // counted as a change.
  const changes = () => onlooker.heard.filter(({ type }) => type === 'layers').length - 1;

  await follow(hall, hall);
  await hall.orv.show.goLive({ serviceItemId: 'soon' });
  // The hall follows itself here: its own change comes back to it and must not count as a second
  // one.
  await expect.poll(changes).toBe(1);
  await follow(overflow, hall);
  // The countdown ends at 300 on the clock of the hall, which is 70 ms ahead: 300 - 0.07 = 299.93
  // on that of the overflow.
  await expect.poll(() => shown(overflow)).toEqual({ props: 'to 299.93' });
  await follow(hall, overflow);
  await expect.poll(() => status(hall)).toMatchObject({ state: 'following', leader: `127.0.0.1:${overflow.port}` });

  // The rooms take turns, so changes travel the circle in both directions.
  for (const [count, changed] of [hall, overflow, hall, overflow].entries()) {
    for (const { clock } of [overflow, hall]) clock.pass(5000);
    await changed.orv.show.message(`Change ${count}`, 'banner', 'all');
    for (const room of [hall, overflow]) await expect.poll(() => shown(room)).toMatchObject({ messages: `Change ${count}` });
    // One change came from the countdown, so the first message makes 2 and the fourth 5. A higher
    // number would mean that an echo was taken for a new change and sent on.
    await expect.poll(changes).toBe(2 + count);
  }
  // The end times have gone round the circle several times and are still 300 and 299.93:
  // translating there and back must not let them drift.
  expect([hall, overflow].map((room) => shown(room).props)).toEqual(['to 300', 'to 299.93']);

  // Each hears of the other's change after its own.
  for (const room of [hall, overflow]) room.parts.layers.set('messages', { kind: 'text', text: room.folder });
  // Thirty round trips give the two conflicting messages real time to chase each other. The count
  // stood at 5, so fewer than five further changes are allowed before the rooms must be at rest.
  for (let round = 0; round < 30; round++) await hall.ask('/api/v1/info');
  expect(changes()).toBeLessThan(10);
});

test('a computer that is removed, or whose leader is off, says so, and one that stops leaves the list of its leader', async () => {
  const { hall, overflow } = await openRooms();
  const devices = async () => (await hall.orv.getState()).remote.clients;
  await expect(overflow.orv.follow.start('no host', '1')).rejects.toThrow("Type the leader computer's address, such as 192.168.1.20");
  // Nothing listens on a port that was just found free, so the connection is refused.
  await expect(overflow.orv.follow.start(`127.0.0.1:${await freePorts()}`, '1')).rejects.toThrow(/^Could not reach .+ECONNREFUSED/);
  await expect(overflow.orv.follow.start(`127.0.0.1:${hall.port}`, 'wrong')).rejects.toThrow('That PIN is not right.');
  // Pairing comes before anything is stored, so three failed attempts leave no trace in the
  // status.
  expect(await status(overflow)).toEqual({ state: 'off', leader: null, error: null, latencyMs: null });

  await follow(overflow, hall);
  await expect.poll(() => status(overflow)).toMatchObject({ state: 'following', leader: `127.0.0.1:${hall.port}` });
  await hall.orv.settings.set('remote.enabled', false);
  await expect.poll(() => status(overflow)).toMatchObject({ state: 'connecting', error: 'Lost the leader; reconnecting' });
  // Reconnecting waits on the test clock, so no attempt is made until time is passed; this one
  // meets a server that is still off.
  overflow.clock.pass(2000);
  await expect.poll(() => status(overflow)).toMatchObject({ state: 'connecting', error: expect.stringContaining('ECONNREFUSED') });
  await hall.orv.settings.set('remote.enabled', true);
  // The server must be up before the clock moves on. An attempt made too early would fail, and as
  // no more time is passed, no other would follow.
  await expect.poll(async () => (await hall.orv.getState()).remote.running).toBe(true);
  overflow.clock.pass(2000);
  await expect.poll(() => status(overflow)).toMatchObject({ state: 'following', error: null });

  const [device] = await devices();
  await hall.orv.remote.removeClient(device?.id ?? '');
  // Being removed is final: the state is `error` and not `connecting`, because trying again with
  // the same token cannot help.
  await expect.poll(() => status(overflow)).toMatchObject({ state: 'error', error: 'Removed on the leader: pair again with its PIN' });

  await follow(overflow, hall);
  await expect.poll(devices).toHaveLength(1);
  await overflow.orv.follow.stop();
  // The leader is told in the background after `stop` has answered, hence the poll.
  await expect.poll(devices).toEqual([]);
  expect(await status(overflow)).toMatchObject({ state: 'off' });
});

test('a film that only the hall has is played from there', async () => {
  const { hall, overflow } = await openRooms();
  const film = join(hall.folder, 'film.mp4');
  // Ten bytes, each equal to its own position, so the range 2-4 must give exactly `234` out of 10.
  writeFileSync(film, '0123456789');
  const { mediaUrl } = hall.parts.mediaRegistry.register(film);
  await follow(overflow, hall);
  // The overflow is asked for an address that only the hall has registered, and has to pass the
  // range on to it.
  const answer = await overflow.desktop.media(mediaUrl, 'bytes=2-4');
  expect([answer.status, answer.headers.get('Content-Range'), await answer.text()]).toEqual([206, 'bytes 2-4/10', '234']);
  await hall.orv.settings.set('remote.enabled', false);
  // With the hall unreachable the film fails as a bad gateway and not as a file that is missing.
  expect((await overflow.desktop.media(mediaUrl, null)).status).toBe(502);
});

test('after a new start it follows on as soon as the operator has opened his key ring', async () => {
  const { hall, overflow } = await openRooms();
  await follow(overflow, hall);
  await overflow.quit();
  const desktop = new TestDesktop([BOOTH]);
  const ring = desktop.accountKey;
  // With the key ring locked the saved token cannot be read, so the program starts with following
  // off, yet it must keep what it saved.
  desktop.accountKey = null;
  await startProgram(desktop, overflow.folder);
  const state = async () => (await studioPage(desktop).getState()).follow.state;
  expect(await state()).toBe('off');
  if (ring) desktop.unlock(ring);
  await expect.poll(state).toBe('following');
});
