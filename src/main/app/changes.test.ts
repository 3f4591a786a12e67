import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openChurch } from '../../../test/church.ts';
import { smallBible } from '../../../test/smallBible.ts';
import { BOOTH, emptyFolder, outputPage, startProgram, studioPage } from '../../../test/startProgram.ts';
import { TestClock } from '../../../test/TestClock.ts';
import type { StateSnapshot } from '../../bridge/state.ts';

/** The program with the sample church's Sunday, its studio and one output. */
async function openSunday() {
  const folder = emptyFolder();
  const church = await openChurch(folder, new TestClock());
  church.close();
  const { desktop, clock } = await startProgram(undefined, folder);
  const orv = studioPage(desktop);
  // What the start itself still changes is told by then.
  await orv.layers.clearAll();
  let told = await orv.getState();
  const slices = new Set<string>();
  orv.onState((changes) => {
    told = { ...told, ...changes };
    for (const slice of Object.keys(changes)) slices.add(slice);
  });

  /** What the studio was told during it, and which lists it asks for again. All of it must add up to the whole state. */
  const during = async (act: () => unknown) => {
    const before = told.revisions;
    slices.clear();
    await act();
    // Pushes travel in the order in which they were sent: by the second answer all that followed has come.
    await orv.getState();
    expect(await orv.getState()).toEqual(told);
    return { slices: [...slices].sort().join(' '), lists: changedLists(before, told.revisions) };
  };
  return { desktop, clock, folder, orv, output: outputPage(desktop, told.outputs[0]?.id), during };
}

const changedLists = (before: StateSnapshot['revisions'], { songs, presentations, media, slides }: StateSnapshot['revisions']) =>
  [
    songs > before.songs && 'songs',
    presentations > before.presentations && 'presentations',
    media > before.media && 'media',
    slides > before.slides && 'slides',
  ]
    .filter(Boolean)
    .join(' ');

type Sunday = Awaited<ReturnType<typeof openSunday>>;

test.each<[what: string, slices: string, lists: string, act: (sunday: Sunday) => unknown]>([
  ['the frame rate of an output', 'outputStatus', '', ({ output }) => output.reportStats({ fps: 59, frameMs: 4 })],
  ['a line on the screens', 'layerStarts layerTransport layers', '', ({ orv }) => orv.layers.set('slide', { kind: 'text', text: 'Hi' })],
  ['a display that is gone', 'displays outputStatus', '', ({ desktop }) => desktop.setDisplays([BOOTH])],
  ['the volume', 'settings', '', ({ orv }) => orv.settings.set('audio.master', { volume: 0.5, muted: false })],
  ['a minute in which an output falls silent', 'outputStatus', '', ({ clock }) => clock.pass(60_000)],
  [
    'a measured film',
    'revisions',
    'media',
    ({ orv }) => orv.media.probed('film', { width: 640, height: 360, durationMs: 2000, thumbnail: null }),
  ],
  ['a renamed film', 'channels history outputStatus revisions service', 'media slides', ({ orv }) => orv.media.rename('film', 'Baptism')],
  [
    'an edited song',
    'channels history outputStatus revisions service',
    'songs slides',
    async ({ orv }) => orv.songs.save({ ...(await orv.songs.get('grace')), title: 'Grace' }),
  ],
  [
    'a deleted theme that an item was shown in',
    'history outputStatus revisions service services themes',
    'slides',
    ({ orv }) => orv.themes.remove('lake'),
  ],
  [
    'a theme for all passages',
    'history outputStatus revisions service settings',
    'slides',
    ({ orv }) => orv.settings.set('templates.scripture', 'lake'),
  ],
])('of %s the studio is told no more than what shows it', async (_what, slices, lists, act) => {
  const sunday = await openSunday();
  expect(await sunday.during(() => act(sunday))).toEqual({ slices, lists });
});

test('whatever happens on a Sunday, the studio has the whole state without asking for it', async () => {
  const { desktop, folder, orv, output, during } = await openSunday();
  const write = (name: string, content: string) => {
    writeFileSync(join(folder, name), content);
    return join(folder, name);
  };
  const { meta, verses } = smallBible('MB', ['JHN 3:16 For God so loved']);
  const bible = write('mine.json', JSON.stringify({ format: 'orvella-bible', version: 1, translation: meta, verses }));
  const verse = { book: 'JHN', chapter: 3, verse: 16 };
  const passage = { type: 'scripture', translation: 'im:mb', secondTranslation: null, passage: { start: verse, end: verse } } as const;

  await during(() => orv.services.addItem({ ...passage, themeId: null, advanceEverySec: null }));
  expect((await during(() => orv.bible.importFile(bible))).slices).toBe('bibles revisions service');
  await during(() => orv.songs.import([write('Joy.txt', 'Verse 1\nJoy to the world')]));
  await during(() => orv.services.create('Easter'));
  while (await orv.history.undo()) await during(() => {});
  while (await orv.history.redo()) await during(() => {});
  await during(() => orv.services.open('sunday'));
  const everySlice = Object.keys(await orv.getState())
    .sort()
    .join(' ');
  expect((await during(() => orv.settings.set('appearance.language', 'fr'))).slices).toBe(everySlice);
  await during(() => orv.bible.remove('im:mb'));
  await during(() => orv.show.liveAt('grace', 0));
  await during(() => output.escape());
  await during(() => desktop.inPage(desktop.output(output.outputId ?? '').page).goAway('crashed'));
  await during(() => desktop.operator.moves(desktop.studio, { x: 1920, y: 0, width: 1440, height: 900 }));
  await during(() => orv.keys.remove('deepgram'));
});
