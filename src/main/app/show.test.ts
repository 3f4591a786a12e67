import { expect, test } from 'vitest';
import { openChurch } from '../../../test/church.ts';
import { onScreens } from '../../../test/onScreens.ts';
import { emptyFolder, outputPage, startProgram, studioPage } from '../../../test/startProgram.ts';
import { TestClock } from '../../../test/TestClock.ts';
import type { Orv } from '../../bridge/orv.ts';
import { normaliseTransform } from '../../shared/outputs/pictureTransforms.ts';

/** The program with the sample church's Sunday, open in the studio and on one output. */
async function openSunday() {
  const folder = emptyFolder();
  const church = await openChurch(folder, new TestClock());
  church.close();
  const { desktop, clock } = await startProgram(undefined, folder);
  const orv = studioPage(desktop);
  const { outputs } = await orv.getState();
  const output = outputPage(desktop, outputs[0]?.id);
  const screens = async () => onScreens(await output.getLayers());
  // What the start itself still changes is told by then.
  await orv.show.clear();
  return { orv, clock, screens };
}

const VERSE = [
  'Amazing grace, how sweet the sound\nThat saved a wretch like me',
  'Gracia admirable, qué dulce el sonido\nQue salvó a un perdido como yo',
  'Amazing Grace · John Newton · CCLI Song # 22025',
].join(' | ');
const SECOND_PAGE = 'I once was lost, but now am found\nWas blind, but now I see | Perdido estaba, y fui hallado\nEra ciego, y ahora veo';

test('a service runs from its countdown to empty screens, and the studio is told of each step once', async () => {
  const { orv, clock, screens } = await openSunday();
  const song = await orv.songs.get('grace');
  // It would begin while the clock passes, and the studio would be told of it at any moment.
  await orv.settings.set('backup.daily', false);
  const pushed: string[] = [];
  orv.onState(() => pushed.push('state'));
  orv.onShow(() => pushed.push('show'));

  const expected: Record<string, string | undefined> = {};
  /** Whatever is not among the changes stands there as before. */
  const step = async (act: () => unknown, changes: typeof expected) => {
    pushed.length = 0;
    await act();
    // Pushes travel in the order in which they were sent: by this answer those of the step have come.
    await orv.getState();
    expect(await screens()).toEqual(Object.assign(expected, changes));
    expect(pushed).toEqual([...new Set(pushed)]);
  };

  await step(() => orv.show.preview({ serviceItemId: 'welcome' }), {});
  await step(() => orv.show.goLive(), { props: 'to 300' });
  await step(() => orv.show.countdown('add'), { props: 'to 360' });
  // While the computer sleeps: a page that is awake and silent for so long would be taken for dead.
  await step(() => clock.sleep(360_000), { props: undefined, background: 'lake.jpg', slide: VERSE });
  await step(() => orv.show.next(), { slide: SECOND_PAGE });
  await step(() => orv.show.message('Car 12'), { messages: 'Car 12' });
  await step(() => orv.show.previous(), { slide: VERSE });
  await step(() => orv.songs.save({ ...song, title: 'Grace' }), { slide: VERSE.replace('Amazing Grace', 'Grace') });
  await step(() => orv.history.undo(), { slide: VERSE });
  await step(() => orv.show.black(), { logo: '#000000' });
  await step(() => orv.show.liveAt('baptism', 0), { slide: undefined, media: 'redThenBlue.webm' });
  await step(() => orv.show.black(), { logo: undefined });
  await step(() => orv.show.liveAt('passage', 2), {
    background: 'redThenBlue.webm',
    media: undefined,
    slide: expect.stringContaining('(KJV · WEB)'),
  });
  await step(() => orv.show.clearMessage(), { messages: undefined });
  await step(() => orv.show.clear(), { background: undefined, slide: undefined });
  expect(await orv.getShow()).toMatchObject({ live: null, preview: { serviceItemId: 'grace' }, serviceStartedAt: 0 });
});

test('a picture that is placed in Preview is kept as one step', async () => {
  const { orv } = await openSunday();
  const placement = { transform: normaliseTransform({ x: 100 }), outputTransforms: {} };
  await orv.show.preview({ serviceItemId: 'picture' });
  await orv.show.stagePicture(placement);
  await orv.show.goLive();

  const { history, service } = await orv.getState();
  expect(history.undoLabel).toBe('place the picture dawn.jpg');
  expect(service?.items.find(({ item }) => item.id === 'picture')?.item).toMatchObject({ overrides: placement });
});

test.each<[string, (orv: Orv) => Promise<unknown>]>([
  ['Nothing to preview', (orv) => orv.show.preview(JSON.parse('{"draft":"grace"}'))],
  ['Unknown countdown control', (orv) => orv.show.countdown(JSON.parse('"stop"'))],
  ['The message is empty', (orv) => orv.show.message(' \n ')],
])('"%s" reaches the studio', async (refusal, ask) => {
  const { orv } = await openSunday();
  await expect(ask(orv)).rejects.toThrow(new Error(refusal));
});
