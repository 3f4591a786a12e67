/*
 * Drives OutputWindows with a clock moved by hand and a pretended desktop, and checks which
 * windows, held pictures and network sources come of it. The fakes write into opened, closedByHand
 * and toFeeds, which start empty for each test. A test gives outputs and displays to reconcile,
 * plays the page's part with rendererReady and rendererBeat, and moves the clock so that the 250
 * ms tick can judge. Where consequences come later, it awaits a turn before it looks.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { later } from '../../../test/later.ts';
import { BOOTH, PROJECTOR } from '../../../test/startProgram.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { TestDesktop } from '../../../test/TestDesktop.ts';
import { IPC } from '../../bridge/channels.ts';
import { OUTPUT_DEFAULTS, type Output } from '../../shared/library/outputs.ts';
import type { DisplayInfo } from '../../shared/outputs/displays.ts';
import type { OutputVideoState } from '../../shared/outputs/pageReports.ts';
import { emptyLayers } from '../../shared/show/layers.ts';
import { OutputWindows } from './OutputWindows.ts';

/**
 * Belongs fullscreen on the projector, so a reconcile that is given only the booth finds it
 * unplugged.
 */
const HALL: Output = {
  ...{ ...OUTPUT_DEFAULTS, id: 'hall', name: 'Hall', kind: 'audience', mode: 'fullscreen' },
  ...{ displayId: PROJECTOR.id, displayLabel: PROJECTOR.label, enabled: true, position: 0 },
};
const booth: DisplayInfo = { ...BOOTH, hasOperatorWindow: true };
const projector: DisplayInfo = { ...PROJECTOR, hasOperatorWindow: false };

let clock: TestClock;
let desktop: TestDesktop;
let windows: OutputWindows;
let opened: number;
let closedByHand: string[];
/** Orders to the processes that send outputs to the network. */
let toFeeds: string[];

beforeEach(() => {
  clock = new TestClock();
  desktop = new TestDesktop([BOOTH, PROJECTOR]);
  opened = 0;
  closedByHand = [];
  toFeeds = [];
  windows = new OutputWindows({
    clock,
    desktop: {
      hasGraphicsCard: true,
      openOutput: (options) => {
        opened++;
        return desktop.openOutput(options);
      },
      openFeed: (options) => desktop.openFeed(options),
    },
    hasNdi: () => true,
    // Starts synchronously, so the mute order that NdiFeed gives in onStart is written down before
    // its load order.
    feedProcess: ({ name }, { onStart }) => ({
      start: onStart,
      tell: (order) => toFeeds.push(`${name}: ${order.kind} ${'muted' in order ? order.muted : ''}`.trim()),
      forgive() {},
      stop: async () => void toFeeds.push(`${name}: stop`),
    }),
    log: { info() {}, warn() {}, error() {} },
    layersFor: emptyLayers,
    stageFeed: () => {
      throw new Error('No stage here');
    },
    onChange() {},
    onUserClosed: (id) => closedByHand.push(id),
  });
});

const turn = () => new Promise<void>(later);
/**
 * Looked up anew at each call, since a reconcile may have put another window in place of the
 * earlier one.
 */
const hall = () => desktop.output('hall');
const status = () => windows.status().hall;

/** The output opens, and its page draws. */
function openHall(): void {
  windows.reconcile([HALL], [booth, projector]);
  windows.rendererReady(hall().page.id);
}

/** The page is well for this long. */
async function beat(ms: number, video: OutputVideoState = 'none'): Promise<void> {
  // The beat comes before the clock moves, so the tick finds a silence of 250 ms, well below the
  // 1000 that count as hanging. The turn lets a picture asked for in that tick arrive.
  for (let passed = 0; passed < ms; passed += 250) {
    windows.rendererBeat(hall().page.id, video);
    clock.pass(250);
    await turn();
  }
}

test('an output that only gets another name stays open', () => {
  windows.reconcile([HALL], [booth, projector]);
  windows.reconcile([HALL], [booth, projector]);
  windows.reconcile([{ ...HALL, name: 'Foyer' }], [booth, projector]);
  expect(opened).toBe(1);
  expect(hall().title).toBe('Foyer · Orvella');
});

test.each([
  ['on another display', { displayId: BOOTH.id }],
  ['in a window', { mode: 'window' }],
  ['for the stage', { kind: 'stage' }],
] as const)('an output %s gets another window, and that does not turn it off', async (_where, change) => {
  windows.reconcile([HALL], [booth, projector]);
  const before = hall();
  windows.reconcile([{ ...HALL, ...change }], [booth, projector]);
  await turn();
  expect([before.alive, hall().alive, opened]).toEqual([false, true, 2]);
  // The old window is taken out of the map before it is closed, so its onClosed no longer finds it
  // under the id and returns without calling onUserClosed.
  expect(closedByHand).toEqual([]);

  desktop.operator.closes(hall());
  await turn();
  expect(closedByHand).toEqual(['hall']);
  expect(status()?.open).toBe(false);
});

test('an unplugged output waits, stands in a frame on request, and goes back to its display', () => {
  windows.reconcile([HALL], [booth]);
  expect(status()).toMatchObject({ open: false, displayConnected: false });

  // Only notes the wish; the frame appears with the next reconcile.
  windows.windowForNow('hall');
  windows.reconcile([HALL], [booth]);
  expect(status()).toMatchObject({ open: true, displayConnected: false, standIn: true });
  expect(hall().bounds()).toMatchObject({ width: 960, height: 540 });

  windows.reconcile([HALL], [booth, projector]);
  expect(status()).toMatchObject({ open: true, displayConnected: true, standIn: false });
  expect(hall().bounds()).toEqual(PROJECTOR.bounds);

  // The wish for a frame has ended with the return of the display.
  windows.reconcile([HALL], [booth]);
  expect(status()?.open).toBe(false);
});

test('the last good picture is at most a change or four seconds old', async () => {
  openHall();
  await beat(1000);
  const first = hall().held;
  expect(first).not.toBeNull();

  // Besides sending the layers this calls settlePicture on the window. The old picture stays
  // through the next 750 ms and has been replaced after 1000.
  windows.pushLayers();
  await beat(750);
  expect(hall().held).toBe(first);
  await beat(250);
  const second = hall().held;
  expect(second).not.toBe(first);

  // Nothing changes from here on: the second picture is still held after 3750 ms, and 500 ms
  // later, past the four seconds, another has taken its place.
  await beat(3750);
  expect(hall().held).toBe(second);
  await beat(500);
  expect(hall().held).not.toBe(second);
});

test('a screen that stands still is left in peace until it changes', async () => {
  openHall();
  hall().isStill = true;
  await beat(60_000);
  // A picture every four seconds would make 15 in this minute.
  expect(hall().captures).toBeLessThan(6);

  hall().isStill = false;
  windows.pushLayers();
  const before = hall().captures;
  await beat(10_000);
  // One picture about a second after the change and two more at steps of four seconds fit into the
  // ten.
  expect(hall().captures - before).toBe(3);
});

test('no picture is taken of a video that starts, and one when it plays', async () => {
  openHall();
  await beat(10_000, 'starting');
  expect(hall().held).toBeNull();
  await beat(1250, 'playing');
  const taken = hall().held;
  expect(taken).not.toBeNull();
  // Taking more would make the video stutter.
  await beat(10_000, 'playing');
  expect(hall().held).toBe(taken);
});

test('the picture of a camera or a web page that comes late is kept, not the empty screen before it', async () => {
  openHall();
  await beat(1000);
  const empty = hall().held;
  await beat(1250, 'live');
  const first = hall().held;
  expect(first).not.toBe(empty);
  // A web page is white at first.
  await beat(5000, 'live');
  expect(hall().held).not.toBe(first);
  // The picture may still be renewed during this minute; the next one must bring no other.
  await beat(60_000, 'live');
  const last = hall().held;
  await beat(60_000, 'live');
  expect(hall().held).toBe(last);
});

test('a picture that a busy computer could not take of a video is taken later', async () => {
  openHall();
  hall().isBusy = true;
  await beat(3000, 'playing');
  expect(hall().held).toBeNull();
  hall().isBusy = false;
  await beat(1500, 'playing');
  expect(hall().held).not.toBeNull();
});

test('pages that stand still because the graphics process starts anew are not replaced, and draw again what it has lost', async () => {
  openHall();
  await beat(1000);
  const redraw = vi.fn();
  const inside = desktop.inPage(hall().page);
  inside.load();
  inside.on(IPC.outputRedraw, redraw);
  await turn();
  windows.graphicsEnded();
  await turn();
  expect(redraw).toHaveBeenCalled();
  // No beats come here. Without the 3000 ms that graphicsEnded grants, the silence would pass 1000
  // ms and the guard would hold the page; 2500 ms stay inside the grant.
  for (let passed = 0; passed < 2500; passed += 250) clock.pass(250);
  expect(status()?.recovery).toMatchObject({ state: 'live', crashes: 0 });
});

test('the last picture of a hanging page is kept; while the next page draws nothing, none is taken', async () => {
  openHall();
  await beat(1000);
  const before = hall().held;
  // Counted from the opening, the last beat was at 750 ms. The tick at 2000 sees 1250 ms of
  // silence, more than 1000, and has the picture kept; at 2250 it is 1500, not yet above the 1600
  // after which the page is ended.
  clock.pass(1250);
  await turn();
  const frozen = hall().held;
  expect(frozen).not.toBe(before);

  // The tick at 2500 sees 1750 ms of silence and ends the page, after which the guard loads it
  // again.
  clock.pass(500);
  await turn();
  expect(hall().page.address).toContain('output=hall');
  // Stays below the eight seconds that a reloaded page has for drawing, so the guard neither shows
  // nor ends it meanwhile.
  for (let passed = 0; passed < 5000; passed += 250) {
    clock.pass(250);
    await turn();
  }
  expect(hall().held).toBe(frozen);
  expect(status()?.recovery).toMatchObject({ state: 'holding', reason: 'not responding' });
});

test('a computer that was asleep finds its outputs alive', async () => {
  openHall();
  await beat(1000);
  // The next tick comes more than 1000 ms after the last one, so it counts as stalled and starts
  // the silence afresh instead of finding a minute of it.
  clock.sleep(60_000);
  expect(status()?.recovery.state).toBe('live');
});

test('a page that cannot be loaded is tried again, from the fourth time on only when the operator wants it', async () => {
  windows.reconcile([HALL], [booth, projector]);
  for (let attempt = 0; attempt < 4; attempt++) {
    desktop.inPage(hall().page).fail('The server did not answer');
    // The turns let the failure reach the guard, and a new page be loaded, before the next
    // attempt.
    for (let step = 0; step < 3; step++) await turn();
  }
  expect(status()?.recovery).toMatchObject({ state: 'crash-loop', crashes: 4 });
  const stopped = hall().page;

  // An id with neither window nor feed throws, while null reloads just the pages in a crash loop.
  expect(() => windows.reload('foyer')).toThrow('That output is not running');
  windows.reload(null);
  expect(hall().page).not.toBe(stopped);
});

test('captions stand where they are wanted, and never on the stage', async () => {
  const foyer: Output = { ...HALL, id: 'foyer', captions: true, mode: 'window' };
  // The stage output has captions switched on too, through the spread; its kind alone keeps it out
  // of the set that sendCaption asks.
  windows.reconcile([HALL, foyer, { ...foyer, id: 'stage', kind: 'stage' }], [booth, projector]);
  const heard: string[] = [];
  for (const id of ['hall', 'foyer', 'stage']) {
    const inside = desktop.inPage(desktop.output(id).page);
    inside.load();
    inside.on(IPC.caption, () => heard.push(id));
  }
  await turn();
  windows.sendCaption({ id: '1', text: 'Grace', final: true, heardAt: 0, translations: {} });
  await turn();
  expect(heard).toEqual(['foyer']);
});

test('the studio sees how well a page draws', () => {
  windows.reconcile([HALL], [booth, projector]);
  windows.recordStats(hall().page.id, { fps: 59.94, frameMs: 4.567 });
  windows.recordStats(99, { fps: 1, frameMs: 1000 });
  expect(status()).toMatchObject({ fps: 59.9, frameMs: 4.57 });
});

test('an output without a window goes to the network, anew only under another name, and in a rehearsal not at all', () => {
  const sent = (change: Partial<Output>) => windows.reconcile([{ ...HALL, mode: 'headless', ...change }], []);
  const ndi = { enabled: true, name: null, alpha: true };
  sent({ ndi });
  // Captions do not matter to NdiFeed.suits, which compares kind, name and alpha, so no further
  // order goes out.
  sent({ ndi, captions: true });
  expect(toFeeds).toEqual(['Hall: mute false', 'Hall: load']);
  expect(status()).toMatchObject({ open: false, ndi: { source: 'Hall', sending: true, error: null } });

  toFeeds = [];
  windows.setNdiMuted(true);
  // Another name no longer suits: the old feed is closed first, and the new one starts with the
  // mute that OutputWindows remembers.
  sent({ ndi: { ...ndi, name: 'Stream' } });
  expect(toFeeds).toEqual(['Hall: mute true', 'Hall: stop', 'Stream: mute true', 'Stream: load']);
  expect(status()?.ndi).toEqual({ source: 'Stream', sending: false, connections: 0, error: 'Paused for rehearsal' });
  sent({ ndi: { ...ndi, enabled: false } });
  expect([toFeeds.at(-1), status()?.ndi]).toEqual(['Stream: stop', null]);
});
