/*
 * Drives a whole show over a sample church on a test clock and compares what stands in Preview, on
 * Live and on the screens with what the operator asked for. `openShow` builds the show in a
 * temporary folder and hands each test the helpers that edit the service, let time pass and read
 * the screens. Many tests are about order: a slow passage is asked for without waiting, the
 * operator does something else, and only then do its words arrive. Such a promise must be awaited
 * after `arrive`, since it cannot settle before. The others let seconds pass for countdowns, held
 * slides and notices, or edit songs, themes and pictures while they are in use.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { openChurch } from '../../../test/church.ts';
import { makeShow } from '../../../test/makeShow.ts';
import { onScreens } from '../../../test/onScreens.ts';
import { slowPassage } from '../../../test/slowPassage.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { cleanItem } from '../../shared/library/cleanItem.ts';
import type { ServiceItem } from '../../shared/library/serviceItems.ts';
import { normaliseTransform } from '../../shared/outputs/pictureTransforms.ts';
import type { ShowEngine } from './ShowEngine.ts';

/** The show over the sample church. Its service can be changed; `refresh` then tells the show. */
async function openShow() {
  const folder = mkdtempSync(join(tmpdir(), 'orvella-show-'));
  const clock = new TestClock();
  const church = await openChurch(folder, clock);
  // Runs whether the test passes or fails. The church is closed first, so that its folder is no
  // longer in use when it is removed.
  onTestFinished(() => {
    church.close();
    rmSync(folder, { recursive: true });
  });
  const { services } = church;
  const saved: object[] = [];
  // Saving only collects the items here. The service itself stays as it was, so a test can check
  // exactly what was handed over to be kept.
  const { show, layers } = makeShow(church, { saveItem: (item) => saved.push(item) });

  const change = (id: string, changes: object) => {
    // The id is put back last, so a whole item can be given as `changes` and still takes the place
    // of the old one under the same id.
    const changed = (item: ServiceItem) => (item.id === id ? { ...cleanItem({ ...item, ...changes }), id } : item);
    services.setItems('sunday', services.items('sunday').map(changed));
    return show.refresh();
  };
  /** What a timer began has been done as well. */
  const pass = async (seconds: number) => {
    clock.pass(seconds * 1000);
    // `setImmediate` comes after the promise callbacks that are already waiting, so what a timer
    // set going is finished before the test looks.
    await new Promise(setImmediate);
  };
  return { ...church, clock, pass, layers, show, saved, change, screens: () => onScreens(layers.get()) };
}

test.each<[string, (show: ShowEngine) => unknown]>([
  ['a song', (show) => show.liveAt('gloire', 0)],
  ['another slide', (show) => show.selectLive(2)],
  ['the next slide', (show) => show.next()],
  ['an empty screen', (show) => show.clear()],
])('a late passage does not replace %s, and Preview does not move on for it', async (_shown, act) => {
  const { show, screens, bibles, change } = await openShow();
  const { item, source, arrive } = slowPassage();
  bibles.useLicensed(source);
  await change('notices', item);
  // Slide 1 of a song is live first, so that choosing slide 2, stepping on and clearing each have
  // something to change.
  await show.liveAt('grace', 1);
  const preview = show.preview({ serviceItemId: 'notices' });
  await arrive('For God so loved');
  await preview;

  // Going live asks for the words a second time, and they are held back until `arrive`. Awaiting
  // it here would block the test before the operator could act.
  const late = show.goLive();
  await act(show);
  const shown = screens();
  await arrive('For God so loved');
  await late;

  expect(screens()).toEqual(shown);
  // `goLive` moves Preview on only when its item was really taken, so a passage that was dropped
  // leaves Preview at the notices.
  expect(show.state().preview?.serviceItemId).toBe('notices');
});

test('no step is lost while the item that the first one leads to is on its way', async () => {
  const { show, bibles, change } = await openShow();
  const { item, source, arrive } = slowPassage();
  bibles.useLicensed(source);
  await change('notices', item);
  const place = () => `${show.state().live?.serviceItemId} ${show.state().live?.index}`;

  await show.liveAt('grace', 5);
  // The first step waits for the passage and the others queue behind it. Once its two slides are
  // there they run in order: notices 0, 1, 0 and 1.
  const steps = [show.next(), show.next(), show.previous(), show.next()];
  await arrive('For God so loved', 'For God sent not');
  await Promise.all(steps);
  expect(place()).toBe('notices 1');

  // The slides that the operator clicks meanwhile count, and the steps before them no more.
  await show.liveAt('gloire', 0);
  // Both steps lead back towards the slow passage. Choosing a slide makes them void, so the next
  // step counts from gloire 0 and ends at gloire 1.
  const dropped = [show.previous(), show.previous()];
  show.selectLive(0);
  // Awaited before the words arrive: a new step must not queue behind the dropped ones, or this
  // line would wait forever.
  await show.next();
  await arrive('For God so loved');
  await Promise.all(dropped);
  expect(place()).toBe('gloire 1');

  // Without a connection the first step says why, and nobody is led elsewhere by the second.
  await show.liveAt('gloire', 0);
  // `allSettled` takes up the rejection at once and lets both outcomes be compared. Had the second
  // step counted, the song would stand at slide 1.
  const failed = Promise.allSettled([show.previous(), show.next()]);
  await arrive();
  expect(await failed).toMatchObject([{ status: 'rejected' }, { status: 'fulfilled' }]);
  expect(place()).toBe('gloire 0');
});

test('what the operator clicks last stands in Preview, also when Preview moves on meanwhile', async () => {
  const { show, bibles } = await openShow();
  const { item, source, arrive } = slowPassage();
  bibles.useLicensed(source);
  const passage = show.preview({ draft: item });
  await show.preview({ serviceItemId: 'grace' });
  await arrive('For God so loved');
  await passage;
  expect(show.state().preview?.item.title).toBe('Amazing Grace');

  const wanted = show.preview({ draft: item });
  // Preview still shows the song, so that is what goes live. Moving on in the service afterwards
  // must not push out the passage that was asked for before.
  await show.goLive();
  await arrive('For God so loved');
  await wanted;
  expect(show.state().preview?.item.title).toBe('John 3:16');
});

test('what was sent live goes live, though the operator lines up something else meanwhile', async () => {
  const { show, bibles, change } = await openShow();
  const { item, source, arrive } = slowPassage();
  bibles.useLicensed(source);
  await change('notices', item);
  const places = () => [show.state().preview, show.state().live].map((place) => place?.serviceItemId);

  const wanted = show.goLiveWith({ serviceItemId: 'notices' });
  // Lining up the slides makes the ticket for Preview void. The notices still go live, but Preview
  // does not move on past them and keeps the slides.
  await show.preview({ serviceItemId: 'slides' });
  await arrive('For God so loved');
  await wanted;
  expect(places()).toEqual(['slides', 'notices']);

  await show.goLiveWith({ serviceItemId: 'gloire' }, 1);
  expect(show.state().live).toMatchObject({ serviceItemId: 'gloire', index: 1 });
});

test('a passage that is resolved again keeps the slide that the operator has gone to, and the newest words', async () => {
  const { show, screens, bibles } = await openShow();
  const { item, source, arrive } = slowPassage();
  bibles.useLicensed(source);
  const live = show.liveDraft(item);
  await arrive('first', 'second');
  await live;

  const refreshed = show.refresh();
  // The slide is chosen after the refresh began and before its words came. The redraw must use the
  // slide that is live at its end, not the one it started from.
  show.selectLive(1);
  await arrive('first', 'second, corrected');
  await refreshed;
  expect(screens().slide).toMatch(/^17 second, corrected/);

  // The network is gone: what stands on the screens stays there.
  const offline = show.refresh();
  // Called without words, the request fails. The refresh still resolves, and both slides of the
  // passage remain.
  await arrive();
  await offline;
  expect(show.state().live?.item.slides).toHaveLength(2);
});

test('an edited song stays at the verse that is sung, wherever it stands now', async () => {
  const { show, screens, songs } = await openShow();
  await show.liveAt('grace', 2);
  const song = songs.get('grace');
  if (!song) throw new Error('There is no song');

  // With only this verse left in the arrangement, its slide moves from index 2 to 0, so holding on
  // to the number would lose the place. The capitals prove that the new words are drawn.
  songs.put({ ...song, arrangement: ['Verse 2'], sections: song.sections.map((part) => ({ ...part, text: part.text.toUpperCase() })) });
  await show.refresh();

  expect(show.state().live?.index).toBe(0);
  expect(screens().slide).toMatch(/^’TWAS GRACE/);
});

test('an edit brings nothing back that has left the screens', async () => {
  const { show, layers, screens, settings, themes, change, pass } = await openShow();
  await show.liveAt('baptism', 0);
  const film = layers.get().media;
  if (film?.kind !== 'video') throw new Error('There is no film');
  // The film has ended and left its layer while its item is still live, so a redraw could easily
  // start it again.
  layers.endFilm('media', film.mediaUrl);
  await show.refresh();
  expect(screens()).toEqual({});

  const band = themes.get('band');
  if (!band?.def.layout) throw new Error('There is no band');
  themes.put({ ...band, def: { ...band.def, layout: { ...band.def.layout, holdSec: 10 } } });
  settings.set('templates.lyrics', 'band');
  await show.liveAt('gloire', 0);
  layers.set('background', { kind: 'color', color: '#102030' });
  // The slide is held for 10 seconds. An edit after 8 must not begin them anew: 2 seconds later
  // the slide is gone, and a further edit does not bring it back.
  await pass(8);
  await change('gloire', { label: 'Glory' });
  expect(Object.keys(screens())).toEqual(['background', 'slide']);
  await pass(2);
  await change('gloire', { label: 'Gloria' });
  expect(screens()).toEqual({ background: '#102030' });

  // Choosing the slide, unlike an edit, does show it again and with a full hold: after 9 of its 10
  // seconds it still stands.
  show.selectLive(0);
  await pass(9);
  expect(Object.keys(screens())).toEqual(['background', 'slide']);
});

test('a countdown goes on to the next item at its zero, once, and only when it was live before', async () => {
  const { show, clock, screens, pass, change } = await openShow();
  await show.liveAt('soon', 0);
  // Of the 300 seconds 60.2 are left, which the screen rounds up to 61. The 600 seconds that pass
  // during the pause take nothing away.
  await pass(239.8);
  await show.countdown('pause');
  expect(screens()).toEqual({ props: 'paused at 61' });
  await pass(600);
  await show.countdown('resume');
  await show.countdown('subtract', 30);
  const { nextAdvanceAt } = show.state();
  expect(screens()).toEqual({ props: `to ${Number(nextAdvanceAt) / 1000}` });

  // Between 30 and 31 seconds remain after the subtraction, so the item is still live after 30 and
  // has gone on one second later.
  await pass(30);
  expect(show.state().live?.serviceItemId).toBe('soon');
  await pass(1);
  expect(show.state().live?.serviceItemId).toBe('grace');
  expect(Object.keys(screens())).toEqual(['background', 'slide']);

  // Cuts the local time down to hours and minutes, one minute ago. That zero was already over when
  // the item went live, so there is nothing to go on at.
  const time = new Date(clock.now() - 60_000).toTimeString().slice(0, 5);
  await change('soon', { countdown: { mode: 'until', time, fullscreen: false } });
  await show.liveAt('soon', 0);
  await pass(60);
  expect(show.state()).toMatchObject({ live: { serviceItemId: 'soon' }, nextAdvanceAt: null });
});

test('a passage on its way comes live, though the countdown goes on by itself before it', async () => {
  const { show, bibles, pass } = await openShow();
  const { item, source, arrive } = slowPassage();
  bibles.useLicensed(source);
  await show.liveAt('soon', 0);
  const wanted = show.liveDraft(item);
  // The countdown reaches its zero and leads to the song by itself. That is no wish of the
  // operator, so it does not cancel the passage he asked for.
  await pass(300);
  expect(show.state().live?.item.title).toBe('Amazing Grace');
  await arrive('For God so loved');
  await wanted;
  expect(show.state().live?.item.title).toBe('John 3:16');
});

test('a changed theme is on the screens only after it was applied, and one that is being designed is in Preview only', async () => {
  const { show, layers, themes } = await openShow();
  const colors = () => [show.state().preview?.item.slides[0]?.layers.background, layers.get().background];
  const usual = themes.get('usual');
  if (!usual) throw new Error('There is no theme');
  const [old, red, blue] = ['#0d0c18', '#ff0000', '#0000ff'].map((color) => ({ kind: 'color', color }) as const);
  // The fallback is for the type only: taken out of an array, a colour may be undefined to the
  // compiler.
  const inColor = (background: typeof red) => ({ ...usual.def, background: background ?? usual.def.background });
  await show.liveAt('gloire', 0);
  await show.preview({ serviceItemId: 'notices' });

  await show.draftTheme('usual', inColor(red), usual);
  await show.refresh();
  expect(colors()).toEqual([red, old]);

  // Must come before the theme is saved, because Live keeps the theme that is handed over here.
  // Preview takes the saved blue as soon as the draft is ended.
  show.holdLive(usual);
  themes.put({ ...usual, def: inColor(blue) });
  await show.draftTheme('usual', null, null);
  await show.refresh();
  expect(colors()).toEqual([blue, old]);
  // Another slide of the same song is drawn in the held theme too, so the look does not change
  // halfway through.
  show.selectLive(1);
  expect(show.state().heldThemes).toEqual(['usual']);

  await show.applyToLive('usual');
  expect(colors()).toEqual([blue, blue]);
  expect(show.state()).not.toHaveProperty('heldThemes');
});

test('a picture takes its new place on the screens when it goes live, and keeps it in the service', async () => {
  const { show, layers, saved } = await openShow();
  const transform = normaliseTransform({ x: 100, w: 800 });
  const placement = { transform, outputTransforms: {} };
  const previewed = () => show.state().preview?.item.slides[0]?.layers.media;
  await show.preview({ serviceItemId: 'picture' });
  await show.liveAt('picture', 0);

  await show.stagePicture(placement);
  await show.preview({ serviceItemId: 'grace' });
  await expect(show.stagePicture(placement)).rejects.toThrow('Only a picture in Preview can be placed.');
  // The new place outlasts a visit to another item: it belongs to the picture, not to what Preview
  // happens to show.
  await show.preview({ serviceItemId: 'picture' });
  expect(previewed()).toMatchObject({ transform });
  expect(show.state().stagedPicture).toBe(true);
  expect(layers.get().media).not.toHaveProperty('transform');

  await show.goLive();
  expect(layers.get().media).toMatchObject({ transform });
  // The lists must be equally long, so this also proves that the picture was saved once and not at
  // every move.
  expect(saved).toMatchObject([{ id: 'picture', overrides: placement }]);

  // What was moved just before another picture came here is not done to that one.
  await show.preview({ draft: cleanItem({ type: 'media', refId: 'dawn' }) });
  // The id names the picture that was moved. Preview now holds a draft with an id of its own, so
  // the placement is ignored.
  await show.stagePicture(placement, 'picture');
  expect(previewed()).not.toHaveProperty('transform');

  // One that is not in the service has its old place again when the new one is given up.
  await show.stagePicture(placement);
  await show.stagePicture(null);
  expect(previewed()).not.toHaveProperty('transform');
  expect(show.state()).not.toHaveProperty('stagedPicture');
});

test('headers are passed over, and the show stays within the service', async () => {
  const { show, services, pass } = await openShow();
  const places = () => [show.state().preview, show.state().live].map((place) => place && `${place.serviceItemId} ${place.index}`);
  await expect(show.goLive()).rejects.toThrow('Nothing in Preview. Click an item first.');
  await show.preview({ serviceItemId: 'sermon' });
  // The header stands for the item under it: the speaker goes live, and Preview moves on to the
  // passage.
  await show.goLive();
  expect(places()).toEqual(['passage 0', 'speaker 0']);
  await show.previous();
  expect(places()).toEqual(['passage 0', 'gloire 1']);
  // The index was meant for the header and is dropped, so the speaker starts at slide 0. The two
  // steps then lead to passage 0 and passage 1.
  await show.liveAt('sermon', 5);
  await show.next();
  await show.next();
  expect(places()).toEqual(['passage 0', 'passage 1']);
  // An index that is not a number counts as 0. Nothing follows this item, so the step after it
  // changes nothing.
  await show.liveAt('giving', Number.NaN);
  await show.next();
  expect(places()).toEqual(['passage 0', 'giving 0']);

  services.setItems('sunday', [
    ...services.items('sunday').filter(({ id }) => id !== 'passage'),
    { ...cleanItem({ type: 'header', title: 'Coffee' }), id: 'coffee' },
  ]);
  await show.refresh();
  expect(places()).toEqual([null, 'giving 0']);
  await expect(show.liveAt('coffee', 0)).rejects.toThrow('Nothing comes after "Coffee" yet. Add an item under it to show.');
  await expect(show.liveAt('passage', 0)).rejects.toThrow('That item is no longer in the service');
  await pass(1);
});

test('notices follow each other by themselves, also when the operator steps in', async () => {
  const { show, pass, change } = await openShow();
  const shown = async (seconds: number) => {
    await pass(seconds);
    return show.state().live?.index;
  };
  await show.liveAt('notices', 0);
  await pass(100);
  // The 10 seconds count from this change, not from going live 100 seconds earlier. After the
  // second slide comes the first again.
  await change('notices', { advanceEverySec: 10 });
  expect([await shown(9), await shown(1), await shown(10)]).toEqual([0, 1, 0]);
  await pass(5);
  // Choosing a slide starts the 10 seconds afresh. Otherwise the 5 that have passed would count,
  // and the slide would leave after 5 more.
  show.selectLive(1);
  await change('notices', { label: 'News' });
  expect([await shown(9), await shown(1)]).toEqual([1, 0]);
  show.clear();
  expect(show.state()).toMatchObject({ live: null, nextAdvanceAt: null });
});

test('the music of a countdown plays on while it is corrected, and ends with it', async () => {
  const { show, pass } = await openShow();
  await show.liveAt('soon', 0);
  const { audio } = show.state();
  expect(audio).toMatchObject({ title: 'bell.ogg', forItem: 'soon', fadeOutAt: 300_000 });
  await pass(10);
  await show.liveAt('soon', 0);
  // Both additions count although neither waits for the other: 300 seconds and twice 60 make 420.
  // Had going live again restarted the countdown at 10 seconds, it would be 430.
  await Promise.all([show.countdown('add'), show.countdown('add')]);
  expect(show.state().audio).toEqual({ ...audio, fadeOutAt: 420_000 });
  await show.countdown('pause');
  show.clear();
  // A paused countdown has no moment of zero to fade out at, and clearing the screens does not
  // stop sounds.
  expect(show.state().audio).toEqual({ ...audio, fadeOutAt: null });
});
