/*
 * Drives a `ChannelHub` and its channel through loops, hand steps and refusals, on a clock that
 * moves only when a test passes time. `openLobby` joins a real resolver and the sample church's
 * settings to that clock and gives back short helpers. A test fills the loop, starts it, lets
 * seconds pass and compares what the layers then show. Resolving is asynchronous, so time has to
 * pass in small steps with a pause after each.
 */
import { expect, onTestFinished, test } from 'vitest';
import { openChurch } from '../../../test/church.ts';
import { onScreens } from '../../../test/onScreens.ts';
import { slowPassage } from '../../../test/slowPassage.ts';
import { emptyFolder } from '../../../test/startProgram.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { cleanItem } from '../../shared/library/cleanItem.ts';
import type { ItemDraft } from '../../shared/library/serviceItems.ts';
import { ChannelHub } from './ChannelHub.ts';
import { Resolver } from './Resolver.ts';

const notice = (text: string) => cleanItem({ type: 'announcement', text });
const GONE = cleanItem({ type: 'song', refId: 'gone' });
/**
 * Played once, not looped, so a channel has to clear its layer before it can begin again.
 */
const FILM = cleanItem({ type: 'media', refId: 'film', overrides: { playMode: 'stop' } });

/** A channel in the lobby of the sample church. */
async function openLobby({ lateMs = 0 } = {}) {
  const clock = new TestClock();
  const church = await openChurch(emptyFolder(), clock);
  onTestFinished(church.close);
  const { settings, services, bibles } = church;
  const said: string[] = [];
  // `lateMs` is added to each single timer, while `now` stays exact: a step then runs after its
  // due time, as on a busy computer.
  const hub = new ChannelHub({
    clock: { now: () => clock.now(), every: clock.every.bind(clock), after: (ms, run) => clock.after(ms + lateMs, run) },
    log: { warn: (line) => said.push(line), inBackground: (_what, work) => void work },
    resolver: new Resolver({ ...church, templateFor: () => null }),
    // Every film lasts 25 s here, whatever `everySec` says.
    filmLength: () => 25_000,
    serviceItems: () => services.items('sunday'),
    configs: () => settings.get('channels.list'),
    save: (configs) => settings.set('channels.list', configs),
    onChange() {},
  });
  const id = hub.create('Lobby');
  const channel = hub.find(id);
  if (!channel) throw new Error('There is no channel');

  const settle = () => new Promise(setImmediate);
  // The pause lets a step resolve its item and plan the next one before the clock moves on. In one
  // big jump, the later steps would not yet have a timer.
  const pass = async (seconds: number, stepMs = 1000) => {
    for (let ms = 0; ms < seconds * 1000; ms += stepMs) {
      clock.pass(stepMs);
      await settle();
    }
  };
  const loop = (items: ItemDraft[], everySec = 10) => hub.setLoop(id, { items, everySec, on: false });
  const shown = () => Object.values(onScreens(channel.layers.get())).at(-1) ?? null;
  return { hub, id, channel, clock, bibles, said, pass, settle, loop, shown };
}

test('a loop shows each slide for its time and a film to its end, and begins anew', async () => {
  const { hub, id, channel, loop, pass, shown } = await openLobby();
  loop([notice('Picnic\n\nBring a cake'), FILM]);
  await hub.startLoop(id);
  const seen = [shown()];
  // Looks at 10, 20, 44 and 45 s: the film comes at 20 and holds its 25 s, not the 10 of a slide.
  for (const seconds of [10, 10, 24, 1]) {
    await pass(seconds);
    seen.push(shown());
  }
  expect(seen).toEqual(['Picnic', 'Bring a cake', 'redThenBlue.webm', 'redThenBlue.webm', 'Picnic']);

  await hub.previous(id);
  expect(shown()).toBe('redThenBlue.webm');
  // Going back from place 0 wraps to the film; going back from there enters the notice at its last
  // slide, index 1 of 2.
  await hub.previous(id);
  expect(channel.showing).toMatchObject({ index: 1, count: 2 });
});

test('a film that is alone in the loop plays again from its beginning', async () => {
  const { hub, id, channel, loop, pass } = await openLobby();
  loop([FILM]);
  await hub.startLoop(id);
  await pass(25);
  // The start has moved from 0 to the moment of the second round.
  expect(channel.layers.starts().media).toBe(25_000);
});

test('after an hour the loop is still in time, though each of its timers comes late', async () => {
  const { hub, id, channel, loop, pass } = await openLobby({ lateMs: 4 });
  loop([notice('Picnic'), notice('Choir')]);
  await hub.startLoop(id);
  // 360 steps fall in this time. Were each delay of 4 ms carried on, the next step would be due at
  // least 1440 ms after 3,610,000.
  await pass(3605, 50);
  expect(channel.nextAt).toBe(3_610_000);
});

test('an item that is gone is skipped and named once', async () => {
  const { hub, id, said, loop, pass, shown } = await openLobby();
  loop([notice('Picnic'), GONE, notice('Choir')]);
  await hub.startLoop(id);
  // The missing item's turn comes at 10 s. Picnic stays through the wait of 3 s that follows,
  // until Choir at 13.
  await pass(12);
  expect(shown()).toBe('Picnic');
  await pass(1);
  expect(shown()).toBe('Choir');
  // Now at 36 s: Picnic came back at 23, and the missing item was skipped a second time at 33
  // without another warning.
  await pass(23);
  expect(shown()).toBe('Choir');
  expect(said).toEqual([expect.stringMatching(/^Channel loop: skipping item 2 \(/)]);
});

test('a loop of one item that is gone leaves what was shown, which is stepped by hand', async () => {
  const { hub, id, loop, pass, shown } = await openLobby();
  await hub.show(id, { draft: notice('Picnic\n\nBring a cake') });
  loop([GONE]);
  // With no other item to go on to, no further step is planned.
  await hub.startLoop(id);
  await pass(5);
  expect(shown()).toBe('Picnic');
  await hub.next(id);
  expect(shown()).toBe('Bring a cake');
});

test('a loop that is changed while it runs goes on at its own pace', async () => {
  const { hub, id, loop, pass, shown } = await openLobby();
  loop([notice('Picnic'), notice('Choir')]);
  await hub.startLoop(id);
  await pass(5);
  // The step already planned for 10 s stands; the new pace counts from there, so Youth comes at
  // 10, Camp at 13 and Picnic at 16.
  loop([notice('Picnic'), notice('Youth'), notice('Camp')], 3);
  const seen: (string | null)[] = [];
  for (const seconds of [4, 1, 2, 1, 3]) {
    await pass(seconds);
    seen.push(shown());
  }
  expect(seen).toEqual(['Picnic', 'Youth', 'Youth', 'Camp', 'Picnic']);

  loop([]);
  expect(hub.config(id)?.loop.on).toBe(false);
  // A step that finds the loop empty clears the layers.
  await pass(3);
  expect(shown()).toBeNull();
});

test('what is shown by hand ends the steps of the loop, and a late passage does not come over it', async () => {
  const { hub, id, channel, bibles, loop, pass, settle, shown } = await openLobby();
  const { item, source, arrive } = slowPassage();
  bibles.useLicensed(source);
  loop([notice('Picnic'), item]);
  await hub.startLoop(id);
  await pass(10);
  // The passage was asked for at 10 s and is still on its way; showing by hand makes its ticket
  // stale.
  await hub.show(id, { serviceItemId: 'gloire' });
  const sung = shown();
  await arrive('For God so loved');
  await pass(30);
  expect([shown(), channel.nextAt, hub.config(id)?.loop.on]).toEqual([sung, null, true]);

  const late = hub.show(id, { draft: item });
  // The passage has to be asked for before `clear`, so that its answer comes afterwards.
  await settle();
  hub.clear(id);
  await arrive('For God so loved');
  await late;
  expect(shown()).toBeNull();
});

test.each<[string, ItemDraft]>([
  ['gone', GONE],
  ['a sound, which no channel plays', cleanItem({ type: 'media', refId: 'bell' })],
])('what cannot be shown is refused, and the loop goes on: %s', async (_why, draft) => {
  const { hub, id, loop, pass, shown } = await openLobby();
  loop([notice('Picnic'), notice('Choir')]);
  await hub.startLoop(id);
  // The refusal comes before anything is put on the layers, so the step planned for 10 s is kept.
  await expect(hub.show(id, { draft })).rejects.toThrow();
  expect(shown()).toBe('Picnic');
  await pass(10);
  expect(shown()).toBe('Choir');
});

test('a loop holds fifty items, and a church three channels', async () => {
  const { hub, id, loop } = await openLobby();
  loop(Array.from({ length: 50 }, () => notice('Picnic')));
  hub.addToLoop(id, { draft: notice('Choir') });
  expect(hub.config(id)?.loop.items.filter((item) => item.type === 'announcement' && item.text === 'Picnic')).toHaveLength(50);

  hub.create('Nursery');
  hub.create('Office');
  // Lobby counts too, so Garden would be the fourth.
  expect(() => hub.create('Garden')).toThrow('Orvella runs up to 3 channels');
  hub.remove(id);
  await expect(hub.next(id)).rejects.toThrow('That channel no longer exists');
});
