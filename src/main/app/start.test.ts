import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { BOOTH, emptyFolder, outputPage, PROJECTOR, startProgram, studioPage, usedFolder } from '../../../test/startProgram.ts';
import { TestDesktop } from '../../../test/TestDesktop.ts';
import { IPC } from '../../bridge/channels.ts';
import type { StateChanges } from '../../bridge/state.ts';
import type { OutputLayers } from '../../shared/show/layers.ts';

const FRAMED = { width: 960, height: 540 };
const text = (text: string) => ({ kind: 'text', text }) as const;

/** The program has started and the studio's page has loaded; `pushed` is all that it is told from then on. */
async function openStudio(desktop?: TestDesktop) {
  const program = await startProgram(desktop);
  const orv = studioPage(program.desktop);
  await orv.layers.clearAll();
  const pushed: StateChanges[] = [];
  orv.onState((changes) => pushed.push(changes));
  return { ...program, orv, pushed };
}

test('a line typed in the studio stands on the second display', async () => {
  const { desktop, orv, pushed } = await openStudio();
  const output = outputPage(desktop);
  const drawn: OutputLayers[] = [];
  output.onLayers((layers) => drawn.push(layers));

  await orv.layers.set('slide', text('Amazing grace'));

  expect(desktop.output('main').bounds()).toEqual(PROJECTOR.bounds);
  expect(drawn.at(-1)?.slide).toEqual(text('Amazing grace'));
  expect(pushed.at(-1)?.layers?.slide).toEqual(text('Amazing grace'));
  expect(await output.getLayers()).toEqual(drawn.at(-1));
});

test('ten changes at once reach the studio as one push, before it hears that they are done', async () => {
  const { orv, pushed } = await openStudio();

  await Promise.race(Array.from({ length: 10 }, (_, n) => orv.layers.set('slide', text(`line ${n}`))));

  expect(pushed.map(({ layers }) => layers?.slide)).toEqual([text('line 9')]);
});

test.each([
  ['an output page may not clear the layers', 'output', IPC.call, ['layers.clearAll'], 'Not allowed from this window'],
  ['an output page may not read the state', 'output', IPC.getState, [], 'Not allowed from this window'],
  ['the studio has no layers of its own', 'studio', IPC.outputGetLayers, [], 'Not an output window'],
  ['a call that nobody declared is named', 'studio', IPC.call, ['layers.toString'], 'Unknown request layers.toString'],
  ['an empty text does not go live', 'studio', IPC.call, ['layers.set', 'slide', text(' ')], 'Text is empty'],
])('%s', async (_title, who, channel, args, refusal) => {
  const { desktop } = await openStudio();
  const { page } = who === 'studio' ? desktop.studio : desktop.output('main');
  await expect(desktop.inPage(page).call(channel, ...args)).rejects.toThrow(new Error(refusal));
});

test('the first start finds a screen and something to begin with, and the next one adds nothing', async () => {
  const folder = emptyFolder();
  const first = await startProgram(undefined, folder);
  const begun = await studioPage(first.desktop).getState();
  expect(begun).toMatchObject({
    outputs: [{ name: 'Main projector', kind: 'audience', mode: 'fullscreen', enabled: true }],
    themes: [{ name: 'Orvella', isDefault: true }],
    services: [{ title: 'Sunday service' }],
    service: { title: 'Sunday service', items: [] },
    templates: [
      { name: 'Nursery', template: 'Parent of {child} to the nursery, please' },
      { name: 'Car', template: 'Vehicle {plate}: your lights are on' },
    ],
    history: { undoLabel: null, redoLabel: null },
  });
  await first.quit();

  const { desktop } = await startProgram(undefined, folder);
  expect(await studioPage(desktop).getState()).toEqual(begun);
});

test('the output goes where a display is free, and into a frame when none is', async () => {
  const { desktop, orv } = await openStudio(new TestDesktop([BOOTH]));
  expect(desktop.output('main').bounds()).toMatchObject(FRAMED);

  desktop.setDisplays([BOOTH, PROJECTOR]);
  await orv.getState();
  expect(desktop.output('main').bounds()).toEqual(PROJECTOR.bounds);

  desktop.operator.moves(desktop.studio, PROJECTOR.bounds);
  await orv.getState();
  expect(desktop.output('main').bounds()).toEqual(BOOTH.bounds);

  desktop.setDisplays([{ ...PROJECTOR, primary: true }]);
  expect(await orv.getState()).toMatchObject({
    displays: [{ label: 'Projector', hasOperatorWindow: true }],
    outputStatus: { main: { open: true, displayConnected: false } },
  });
  expect(desktop.output('main').fullScreenOn).toBeNull();
});

test('an unplugged output does not move to another wall with a projector of the same make', async () => {
  const foyer = { ...PROJECTOR, id: 3, bounds: { ...PROJECTOR.bounds, x: 3840 } };
  const { desktop, orv } = await openStudio(new TestDesktop([BOOTH, PROJECTOR, foyer]));
  await orv.outputs.update('main', { displayId: PROJECTOR.id });

  desktop.setDisplays([BOOTH, foyer]);
  expect((await orv.getState()).outputStatus.main).toMatchObject({ open: false, displayConnected: false });
});

test('an output that the operator closed stays closed', async () => {
  const { desktop, orv } = await openStudio();

  desktop.operator.closes(desktop.output('main'));
  desktop.setDisplays([BOOTH]);

  expect(await orv.getState()).toMatchObject({ outputs: [{ enabled: false }], outputStatus: { main: { open: false } } });
  expect(desktop.output('main').alive).toBe(false);
});

test('an output page that has ended comes back with its text', async () => {
  const { desktop, orv } = await openStudio();
  const { page } = desktop.output('main');
  await orv.layers.set('slide', text('Amazing grace'));

  desktop.inPage(page).goAway('crashed');
  expect((await orv.getState()).outputStatus.main?.recovery).toMatchObject({ state: 'holding', reason: 'crashed' });

  const output = outputPage(desktop);
  expect((await output.getLayers()).slide).toEqual(text('Amazing grace'));
  output.ready();
  expect((await orv.getState()).outputStatus.main?.recovery).toMatchObject({ state: 'live', crashes: 1 });
});

test('a crash of the studio is written down, leaves the outputs alone, and the studio comes back', async () => {
  const { desktop, log } = await openStudio();
  const output = outputPage(desktop);

  desktop.inPage(desktop.studio.page).goAway('oom');
  output.logError('Could not draw');
  await output.getLayers();

  const { app, outputStatus } = await studioPage(desktop).getState();
  expect([app.studioRecovered?.reason, outputStatus.main?.open]).toEqual(['out of memory', true]);
  const lines = readFileSync(log.file, 'utf8');
  expect(lines).toContain('ERROR Renderer gone (oom, exit 1) for http://studio.localhost/index.html');
  expect(lines).toContain('ERROR Renderer outputs/index.html?output=main: Could not draw');
});

test('a studio that keeps crashing comes back when the operator wants it', async () => {
  const { desktop } = await openStudio();
  const output = outputPage(desktop);
  for (let crash = 0; crash < 4; crash++) {
    expect(desktop.asked).toEqual([]);
    desktop.inPage(desktop.studio.page).goAway('crashed');
    await output.getLayers();
  }
  expect(desktop.asked).toMatchObject([{ message: 'The studio window keeps crashing.' }]);
  await output.getLayers();
  expect((await studioPage(desktop).getState()).outputStatus.main?.open).toBe(true);
});

test('closing the studio closes the outputs and ends the program', async () => {
  const { desktop } = await openStudio();
  const ended = new Promise<void>((resolve) => {
    desktop.beforeQuit(() => void resolve());
  });

  desktop.operator.closes(desktop.studio);

  await ended;
  expect(desktop.output('main').alive).toBe(false);
});

test('a library that is damaged in its middle is not opened, and the operator hears what to do', async () => {
  let page = 0;
  const folder = usedFolder((db) => {
    page = Number(db.prepare("SELECT rootpage FROM sqlite_master WHERE name = 'songs'").pluck().get());
  });
  const file = join(folder, 'library/orvella.db');
  writeFileSync(file, readFileSync(file).fill(0xa5, (page - 1) * 4096, page * 4096));
  const damaged = readFileSync(file);

  const { desktop } = await startProgram(undefined, folder);

  expect(desktop.asked).toMatchObject([{ message: 'Orvella could not start', detail: expect.stringContaining(`damaged: ${file}`) }]);
  expect(readFileSync(file).equals(damaged)).toBe(true);
});

test('a program that cannot start says why and ends', async () => {
  const desktop = new TestDesktop([BOOTH]);
  let ended = false;
  desktop.beforeQuit(() => {
    ended = true;
    return undefined;
  });
  desktop.openStudio = () => {
    throw new Error('There is no room for a window');
  };

  const { log } = await startProgram(desktop);

  expect(desktop.asked).toMatchObject([
    { message: 'Orvella could not start', detail: `There is no room for a window\n\nLog: ${log.file}` },
  ]);
  expect(readFileSync(log.file, 'utf8')).toMatch(/ERROR Startup failed: Error: There is no room for a window\n {4}at /);
  await new Promise(setImmediate);
  expect(ended).toBe(true);
});
