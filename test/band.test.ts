/*
 * Opens phone pages against a running program and checks that they follow the show, the band's key
 * and the captions. The tests change the show through orv, as the operator's side, and then wait
 * for the phones to catch up. In the first test four phones share one song: the band's key reaches
 * the others, while a transposition stays on the phone that made it. The other two measure layout
 * in the page itself, for text size and for scroll position.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPhones } from './openPhones.ts';

/**
 * Exact, because a looser match for Setlist would also find the button Back to the setlist.
 */
const press = (phone: Page, name: string) => phone.getByRole('button', { name, exact: true }).click();
/** The chords of a line, or any other line. */
const line = (phone: Page, text: string) => phone.getByText(text, { exact: true }).first();

test('four phones read one song, in the key that the band chooses on one of them', async () => {
  const { openPhone, pin, orv } = await openPhones();
  const song = await orv.songs.get('gloire');
  if (!song) throw new Error('The song is gone');
  const [refrain, ...verses] = song.sections;
  if (!refrain) throw new Error('The song is empty');
  // Puts a D chord before the refrain, which gives this song a written key of D for the steps at
  // the end.
  await orv.songs.save({ ...song, sections: [{ ...refrain, chords: `[D]${refrain.text}` }, ...verses] });
  // Only a header stands between the two songs.
  await orv.services.removeItem('notices');
  await orv.services.moveItem('sermon', 3);
  await orv.show.liveAt('grace', 0);
  const openView = async (view: string) => {
    const phone = await openPhone(`/?pin=${pin()}`);
    await press(phone, view);
    return phone;
  };
  const lyrics = await openView('Lyrics');
  const chords = await openView('Chords');
  const stage = await openView('Stage');
  const setlist = await openView('Setlist');

  await line(lyrics, 'Amazing grace, how sweet the sound That saved a wretch like me').waitFor();
  // Slide 0 is live, the first half of verse 1, so what comes next is its second half.
  await line(stage, 'Next · Verse 1 (2/2)').waitFor();
  await line(chords, 'G C G').waitFor();
  await setlist.getByRole('button', { name: /Amazing Grace LIVE/ }).click();
  // The song is written in G, so A lifts G C G by two semitones to A D A. The Chords phone has to
  // follow although nobody touched it.
  await setlist.getByLabel('Band key').selectOption('A');
  await line(setlist, 'A D A').waitFor();
  await line(chords, 'Key A (written in G)').waitFor();
  await line(chords, 'A D A').waitFor();

  // A capo is this phone's own matter, in all of its views.
  await press(chords, 'Transpose down a semitone');
  // One semitone below the band's A D A, not below the written G C G.
  await line(chords, 'Ab Db Ab').waitFor();
  await press(chords, 'Setlist');
  await chords.getByRole('button', { name: /Amazing Grace/ }).click();
  await line(chords, 'Ab Db Ab').waitFor();
  expect(await line(setlist, 'A D A').count()).toBe(1);

  // What the band takes back stays away, though the setlist may be older than that.
  await setlist.getByLabel('Band key').selectOption('G');
  await line(setlist, 'G C G').waitFor();
  // Choosing the key in which the song is written leaves null in the item instead of a G.
  expect((await orv.getState()).service?.items.find(({ item }) => item.id === 'grace')?.item.musicKey).toBeNull();
  await press(setlist, 'Back to the setlist');
  await setlist.getByRole('button', { name: /À toi la gloire/ }).click();
  await setlist.getByLabel('Band key').selectOption('E');
  await line(setlist, 'Written in D').waitFor();
  await press(chords, 'Chords');
  // The last slide of this song, so the next one comes from the song after it: the header between
  // them is passed over. Its D reads as E in the key that the band chose.
  await orv.show.liveAt('grace', 5);
  await line(chords, 'Next · Refrain').waitFor();
  await line(chords, 'E').waitFor();

  await orv.show.black();
  await line(stage, 'Black').waitFor();
  await line(stage, 'Next · Refrain').waitFor();
  // The live words leave the Lyrics phone on black, while the stage above still tells what comes
  // next.
  await lyrics.getByText('found').waitFor({ state: 'detached' });
});

test('words fill their room on a phone, also when it is turned', async () => {
  const { openPhone, pin, orv } = await openPhones();
  await orv.show.liveAt('grace', 0);
  const phone = await openPhone(`/?pin=${pin()}`);
  await press(phone, 'Lyrics');
  const words = phone.getByText('Amazing grace');
  /** Between what fits and the next larger size. */
  const fill = () =>
    words.evaluate((inner) => {
      if (!(inner instanceof HTMLElement)) return false;
      const fits = () => {
        const { clientHeight = 0, clientWidth = 0 } = inner.parentElement ?? {};
        // A word that is too long sticks out without widening its box, so the width is read from
        // scrollWidth.
        return inner.offsetHeight <= clientHeight && inner.scrollWidth <= clientWidth;
      };
      const size = Number.parseFloat(inner.style.fontSize);
      const found = fits();
      // At 40px, say, the words must fit, and at 41px they must not; a smaller size than needed
      // fails here.
      inner.style.fontSize = `${size + 1}px`;
      const isLargest = !fits();
      // Put back before returning, or each round of the poll would leave the words a pixel larger.
      inner.style.fontSize = `${size}px`;
      return found && isLargest;
    });
  await expect.poll(fill).toBe(true);
  await phone.setViewportSize({ width: 800, height: 360 });
  await expect.poll(fill).toBe(true);
});

test('a phone follows the captions until its reader scrolls back', async () => {
  const { openPhone, pin, orv, parts } = await openPhones();
  await orv.settings.set('ai.captions', true);
  // A caption sent again under the same id replaces the earlier one, which is how a half-heard
  // line grows into its final form.
  const say = (id: number, text: string, final = true) =>
    parts.apiServer.sendCaption({ id: String(id), text, final, heardAt: id, translations: {} });
  const phone = await openPhone(`/?pin=${pin()}`);
  await press(phone, 'Captions');
  const captions = phone.getByRole('region', { name: 'Captions' });
  await captions.getByText('Captions will appear here').waitFor();
  // The computer sends them from the moment that it has heard of this reader.
  await expect
    .poll(async () => {
      // Sent anew on each round, since one that goes out before the reader is known is lost. The
      // id stays 0, so the repeats still add up to one line.
      say(0, 'In the begin', false);
      return captions.getByText('In the begin').count();
    })
    .toBe(1);
  say(0, 'In the beginning');
  await captions.getByText('In the beginning', { exact: true }).waitFor();

  for (let id = 1; id <= 20; id++) {
    say(id, `Verse ${id} of the chapter that we read today`);
    await captions.getByText(`Verse ${id} `).waitFor();
  }
  // Scroll positions can be fractions of a pixel: 1000 - 399.5 - 600 leaves 0.5, which still
  // counts as the end.
  const isAtEnd = () => captions.evaluate(({ scrollHeight, scrollTop, clientHeight }) => scrollHeight - scrollTop - clientHeight < 2);
  await expect.poll(isAtEnd).toBe(true);
  await press(phone, 'Larger text');
  expect(await isAtEnd()).toBe(true);
  await phone.setViewportSize({ width: 800, height: 360 });
  await expect.poll(isAtEnd).toBe(true);
  // The wheel acts on what lies under the pointer, so the pointer has to be over the captions
  // first.
  await captions.hover();
  await phone.mouse.wheel(0, -400);
  await expect.poll(isAtEnd).toBe(false);
  // Arrives while the reader is scrolled back; Latest then returns to the end.
  say(21, 'And more');
  await press(phone, 'Latest');
  expect(await isAtEnd()).toBe(true);

  await press(phone, 'Caption language: English');
  await phone.keyboard.press('Escape');
  await phone.getByRole('dialog').waitFor({ state: 'detached' });
  await orv.settings.set('ai.captions', false);
  await phone.getByText('Captions are off').waitFor();
});
