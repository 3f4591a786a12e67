import { expect, test, vi } from 'vitest';
import { onScreens } from '../../../test/onScreens.ts';
import { slowPassage } from '../../../test/slowPassage.ts';
import { beforeStart, outputPage, studioPage, usedFolder } from '../../../test/startProgram.ts';
import { DEFAULT_LOWER_THIRD_STYLE } from '../../shared/library/lowerThirds.ts';
import { OUTPUT_DEFAULTS, type Output } from '../../shared/library/outputs.ts';
import { DEFAULT_STAGE_LAYOUT } from '../../shared/library/stageLayouts.ts';
import { DEFAULT_THEME_DEF } from '../../shared/library/themes.ts';
import { OutputsRepo } from '../library/records/OutputsRepo.ts';
import { ThemesRepo } from '../library/records/ThemesRepo.ts';
import { start } from './start.ts';

const [HOUSE, GARDEN] = ['#102030', '#203010'];
const theme = (id: string, color: string) => ({
  ...{ id, name: id, isDefault: id === 'house' },
  def: { ...DEFAULT_THEME_DEF, background: { kind: 'color' as const, color } },
});
const output = (id: string, more: Partial<Output>): Output => ({
  ...{
    ...OUTPUT_DEFAULTS,
    id,
    name: id,
    kind: 'audience',
    mode: 'window',
    enabled: true,
    position: 1,
    displayId: null,
    displayLabel: null,
  },
  ...more,
});

/** A church with a projector in the hall, a screen in the garden that has a theme of its own, and one for the band. */
async function openProgram() {
  const folder = usedFolder((db) => {
    const [themes, outputs] = [new ThemesRepo(db), new OutputsRepo(db)];
    for (const made of [theme('house', HOUSE), theme('garden', GARDEN)]) themes.put(made);
    for (const made of [output('garden', { themeId: 'garden' }), output('band', { kind: 'stage' })]) outputs.insert(made);
  });
  const given = beforeStart(undefined, folder);
  const { bibles } = start(given);
  return { desktop: given.desktop, bibles, orv: studioPage(given.desktop) };
}

const announcement = (title: string) => ({
  draft: { type: 'announcement', title, text: title, themeId: null, advanceEverySec: null } as const,
});

test('a screen with a theme of its own never shows a slide in another one', async () => {
  const { desktop, orv } = await openProgram();
  const [hall, garden] = [outputPage(desktop), outputPage(desktop, 'garden')];
  const shown: { [layer: string]: string }[] = [];
  garden.onLayers((layers) => shown.push(onScreens(layers)));

  const name = { id: 'ana', line1: 'Ana Souza', line2: '', style: DEFAULT_LOWER_THIRD_STYLE };
  const strap = { draft: { type: 'lowerThird', lowerThird: name, themeId: null, advanceEverySec: null } as const };
  for (const target of [announcement('Welcome'), announcement('Picnic'), strap]) {
    await orv.show.preview(target);
    await orv.show.goLive();
  }
  expect(onScreens(await hall.getLayers()).background).toBe(HOUSE);
  expect(new Set(shown.map(({ background }) => background))).toEqual(new Set([GARDEN]));
  expect(shown.at(-1)).toMatchObject({ slide: expect.stringContaining('Picnic'), lowerThird: expect.stringContaining('Ana Souza') });
});

test('nor does it when a fader moves before its own slide is drawn', async () => {
  const { desktop, orv, bibles } = await openProgram();
  const [hall, garden] = [outputPage(desktop), outputPage(desktop, 'garden')];
  const shown: (string | undefined)[] = [];
  garden.onLayers((layers) => shown.push(onScreens(layers).background));
  const { item, source, arrive } = slowPassage();
  bibles.useLicensed(source);

  const live = orv.show.goLive({ draft: item });
  await vi.waitUntil(async () => {
    await arrive('For God so loved');
    return onScreens(await hall.getLayers()).background === HOUSE;
  });
  await live;
  await orv.settings.set('audio.master', { volume: 0.5, muted: false });
  expect(onScreens(await garden.getLayers())).toEqual({});
  await arrive('For God so loved');
  await garden.getLayers();
  expect(shown.filter(Boolean)).toEqual([GARDEN]);
});

test('black, and what is cleared, hold on that screen at once, however long its slide would take to be drawn again', async () => {
  const { desktop, orv, bibles } = await openProgram();
  const garden = outputPage(desktop, 'garden');
  const shown: (string | undefined)[] = [];
  garden.onLayers((layers) => shown.push(onScreens(layers).background));
  const { item, source, arrive } = slowPassage();
  bibles.useLicensed(source);
  const live = orv.show.goLive({ draft: item });
  await vi.waitUntil(async () => {
    await arrive('For God so loved');
    return shown.at(-1) === GARDEN;
  });
  await live;

  await orv.show.black();
  expect((await garden.getLayers()).logo).toMatchObject({ kind: 'color' });
  await orv.layers.clearAll();
  expect(onScreens(await garden.getLayers())).toEqual({});
  expect(shown.at(-1)).toBeUndefined();
});

test('a changed theme that one screen alone has is on that screen once it is applied', async () => {
  const { desktop, orv } = await openProgram();
  const garden = outputPage(desktop, 'garden');
  const background = async () => onScreens(await garden.getLayers()).background;
  await orv.show.preview(announcement('Welcome'));
  await orv.show.goLive();

  await orv.themes.save(theme('garden', '#aa0000'), { holdLive: true });
  expect(await background()).toBe(GARDEN);
  await orv.themes.applyToLive('garden');
  expect(await background()).toBe('#aa0000');
});

test('the stage sees the words at once, the built-in layout and the time of this moment', async () => {
  const { desktop, orv } = await openProgram();
  const band = outputPage(desktop, 'band');
  const seen: string[] = [];
  band.onStage(({ state }) => seen.push(state.live?.slide?.text ?? ''));

  await orv.show.preview(announcement('Welcome'));
  await band.getStage();
  seen.length = 0;
  await orv.show.goLive();

  const feed = await band.getStage();
  expect(feed).toMatchObject({ layout: DEFAULT_STAGE_LAYOUT, clockFormat: '12h', locale: 'en' });
  expect(feed.state).toMatchObject({ live: { slide: { text: 'Welcome' } }, service: { title: 'Sunday service' } });
  expect(new Set(seen)).toEqual(new Set(['Welcome']));
});
