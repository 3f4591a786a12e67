/*
 * Drives the studio's page and checks that Preview, Live and the output screens agree on what is
 * seen and heard. Each test opens a studio of its own, acts through the page's `orv` object or by
 * keys and mouse, and reads the outcome from the page, from an output's page or from messages sent
 * to the desktop. A command and its effect are apart in time, so the tests poll or wait for a
 * visible sign first, and only then compare what they read once.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import { cleanItem } from '../src/shared/library/cleanItem.ts';
import { cleanSong } from '../src/shared/library/cleanSong.ts';
import { makeFilm } from './makeFilm.ts';
import { openChurchStudio } from './openChurchStudio.ts';
import { pictureDifference } from './pictureDifference.ts';

/** The studio with the sample church's Sunday, and one of its items in Preview. */
async function openSunday(itemId: string) {
  // Preview is awaited before the studio is handed over, so a test that presses Space or goes live
  // at once already has its item there.
  const studio = await openChurchStudio();
  await preview(studio.page, itemId);
  return studio;
}

/**
 * The id travels as an argument because the inner function runs in the page, where the variables
 * of this file do not exist.
 */
const preview = (page: Page, serviceItemId: string) => page.evaluate((id) => orv.show.preview({ serviceItemId: id }), serviceItemId);
const monitor = (page: Page, name: 'Preview slide' | 'Live output') => page.getByRole('img', { name });
const slides = (page: Page, name: 'Preview slides' | 'Live slides') => page.getByRole('listbox', { name });

test('a song goes live by a double click on a slide, and the arrow keys of its grid change the screens at once', async () => {
  const { page } = await openSunday('grace');
  // Reads the index from the show itself and not from the picture; it is undefined while nothing
  // is live.
  const liveSlide = () => page.evaluate(async () => (await orv.getShow()).live?.index);

  // `nth` counts from 0, so this is the third slide. The label awaited next holds the words of
  // that slide, which proves that the song did not start at its first one.
  await slides(page, 'Preview slides').getByRole('option').nth(2).dblclick();
  await monitor(page, 'Live output').and(page.getByLabel('’Twas grace that taught my heart to fear')).waitFor();
  // Preview has moved on in the service.
  await monitor(page, 'Preview slide').and(page.getByLabel('Lunch after the service')).waitFor();

  // The keys belong to the grid only while one of its options has the focus, so the live one is
  // focused before End is pressed.
  const grid = slides(page, 'Live slides');
  await grid.getByRole('option', { selected: true }).focus();
  await page.keyboard.press('End');
  // The index counts from 0: 5 is the sixth and last slide.
  await expect.poll(liveSlide).toBe(5);
  // At its end the grid keeps the key: the show does not step on to the next item.
  await page.keyboard.press('ArrowRight');
  // ArrowRight at the end leaves 5 as it is and ArrowLeft makes it 4. Had the first key gone on to
  // the next item, one step back would not give slide 4 of this song.
  await page.keyboard.press('ArrowLeft');
  await expect.poll(liveSlide).toBe(4);
  // Escape gives the arrow keys back to the show. From slide 4 the first ArrowRight goes to 5, and
  // the second leaves the song for the next item.
  await page.keyboard.press('Escape');
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('ArrowRight');
  await monitor(page, 'Live output').and(page.getByLabel('Lunch after the service')).waitFor();
});

test('Preview and Live break their lines where the screen does', async () => {
  const { page, openOutput } = await openChurchStudio(({ songs }) => {
    // If its figures were as wide as those in the studio's lists, the last word would have no room in its line.
    const text = 'In 1611 and in 2011 I will sing\n1 Lord, 1 faith, 1 hope in 1 body, 11 times';
    // `id` stands after the spread so that it wins over the one in the cleaned song; the draft
    // below finds the song by it.
    songs.put({ ...cleanSong({ title: 'One', sections: [{ label: 'Chorus', text }] }), id: 'one' });
  });
  const screen = await openOutput(await page.evaluate(async () => (await orv.getState()).outputs[0]?.id ?? ''));
  // The screen has the shape 16:9, as 960 / 540 = 1.78.
  await screen.setViewportSize({ width: 960, height: 540 });

  const verse = { book: 'ACT', chapter: 8, verse: 36 };
  const drafts = [
    { type: 'song', refId: 'one' },
    { type: 'scripture', translation: 'KJV', secondTranslation: 'RV1909', passage: { start: verse, end: verse }, themeId: 'usual' },
    { type: 'countdown', countdown: { label: 'The second service of this morning begins in', fullscreen: false } },
  ].map(cleanItem);
  // One draft after the other goes through the same studio, so each round has to begin by clearing
  // what the round before left on the screens.
  for (const draft of drafts) {
    await page.evaluate(async (item) => {
      await orv.show.clear();
      await orv.show.preview({ draft: item });
      await orv.show.goLive();
      // Going live can move Preview on, as the first test shows. The draft is therefore put there
      // a second time, or the two monitors would not hold the same item when they are compared
      // with the screen.
      await orv.show.preview({ draft: item });
    }, draft);
    // A line that breaks elsewhere makes it 100.
    await expect.poll(() => pictureDifference(monitor(page, 'Preview slide'), screen)).toBeLessThan(25);
    // Both monitors are measured against the same screen, so they also agree with each other
    // within these bounds.
    await expect.poll(() => pictureDifference(monitor(page, 'Live output'), screen)).toBeLessThan(25);
  }
});

test('a live video stands in the monitor where the operator pauses or moves it; one in Preview repeats the part that will be shown', async () => {
  const { page } = await openSunday('notices');
  await page.evaluate(async () => {
    const film = { type: 'media', refId: 'film', themeId: null, advanceEverySec: null } as const;
    await orv.show.preview({ draft: { ...film, overrides: {} } });
    await orv.show.goLive();
    // The same film comes back to Preview, cut to the half second from 1.5 s to 2 s, while Live
    // keeps it whole.
    await orv.show.preview({ draft: { ...film, overrides: { inMs: 1500, outMs: 2000 } } });
  });
  const live = page.getByRole('region', { name: 'Live', exact: true });
  const seek = live.getByRole('slider', { name: 'Position in the video' });
  // Answers false while the video plays and its time in seconds once it is paused. A film paused
  // at its start gives 0, which `toBe` keeps apart from false.
  const stands = () => live.locator('video').evaluate((video: HTMLVideoElement) => video.paused && video.currentTime);

  await live.getByRole('button', { name: 'Pause' }).click();
  await live.getByRole('button', { name: 'Play', exact: true }).waitFor();
  // The Play button shows that the pause was accepted; this waits until the video element itself
  // has stopped.
  await expect.poll(stands).not.toBe(false);
  await seek.press('Home');
  await expect.poll(stands).toBe(0);
  // One press of the arrow moves by 5 seconds, from 0 to 5, and the film stays paused, as any
  // playing video would answer false.
  await seek.press('ArrowRight');
  await expect.poll(stands).toBe(5);
  const bar = await seek.boundingBox();
  if (!bar) throw new Error('There is no seek bar');
  // Half of the bar is half of the film: 6 s / 2 = 3 s. The pointer hits a pixel and not an exact
  // time, so the next line accepts anything within 0.05 s of 3.
  await page.mouse.click(bar.x + bar.width / 2, bar.y + 10);
  await expect.poll(stands).toBeCloseTo(3, 1);
  await live.getByText('0:03 / 0:06').waitFor();

  // Notes the time of the video at 60 frames in a row. At 60 frames a second that is one second,
  // enough for the half-second part to run about twice.
  const places = await page.locator('[aria-label="Preview"] video').evaluate(async (video: HTMLVideoElement) => {
    const seen: number[] = [];
    for (let i = 0; i < 60; i++) {
      await new Promise(requestAnimationFrame);
      seen.push(video.currentTime);
    }
    return seen;
  });
  // The bounds leave some room around 1.5 and 2.0, because the jump back does not fall exactly on
  // the end of the part.
  expect(Math.min(...places)).toBeGreaterThan(1.4);
  expect(Math.max(...places)).toBeLessThan(2.2);
  // A time smaller than the one before it can only come from a jump back, so the part did repeat.
  // The first entry is compared with 0 and never counts.
  expect(places.some((at, i) => at < (places[i - 1] ?? 0))).toBe(true);
});

test('a film that got stuck on a screen stands where the operator has paused it meanwhile', async () => {
  const { page, desktop, openOutput } = await openSunday('notices');
  const problems: string[] = [];
  // Listening starts before the output is opened, so that no problem it reports is missed.
  desktop.onMessage(IPC.logError, (_from, problem) => problems.push(String(problem)));
  const screen = await openOutput(await page.evaluate(async () => (await orv.getState()).outputs[0]?.id ?? ''));
  await page.evaluate(async () => {
    await orv.show.preview({ draft: { type: 'media', refId: 'film', themeId: null, advanceEverySec: null, overrides: {} } });
    await orv.show.goLive();
  });

  // The locator may match several videos while one replaces another, hence `last()` below and
  // `evaluateAll` at the end.
  const film = screen.locator('#lane-media video');
  // The first failure is answered with a restart at once, the second with one after 2 s. The
  // pattern ends in `$`, so the message of the second round does not pass for the first.
  for (const restart of ['restarting redThenBlue.webm', 'restarting redThenBlue.webm in 2 s']) {
    await film.and(screen.locator('.on')).last().waitFor();
    // The property is set on this one element and hides the `error` of its prototype. It cannot be
    // redefined with another value, so the second round needs the fresh element that the restart
    // has made.
    await film.last().evaluate((video) => Object.defineProperty(video, 'error', { value: new Error('Broken on purpose') }));
    await expect.poll(() => problems.at(-1)).toMatch(new RegExp(`${restart}$`));
  }
  // The command comes while the second restart is still waiting out its 2 s, so the film has to
  // take up the pause and the place when it returns.
  await page.evaluate(() => orv.layers.transport('media', { paused: true, at: 4 }));
  // Gives one entry for each video: its error if it has one, false while it plays, else its time.
  // `[4]` therefore asks for a single video, without error, paused at 4 s.
  const stands = () =>
    film.evaluateAll((videos: HTMLVideoElement[]) => videos.map(({ error, paused, currentTime }) => error ?? (paused && currentTime)));
  await expect.poll(stands).toEqual([4]);
});

test('the sound of each film on a screen is measured, by one meter for all of them', async () => {
  const { page, desktop, folder, openOutput } = await openChurchStudio();
  // The film is 5 s of plain red with a sine tone of the same length, so there is sound to measure
  // at whatever moment the meter looks.
  makeFilm(join(folder, 'tone.webm'), 'color=red:s=320x180:d=5[out0];sine=d=5[out1]');
  // The answer to the file dialog is laid ready first, because `import()` is called without a path
  // and asks for one.
  desktop.answers.paths.push([join(folder, 'tone.webm')]);
  const mediaUrl = await page.evaluate(async () => (await orv.media.import())[0]?.url ?? '');
  const screen = await openOutput(await page.evaluate(async () => (await orv.getState()).outputs[0]?.id ?? ''));
  const devTools = await screen.context().newCDPSession(screen);
  let contexts = 0;
  // The listener is in place before the domain is enabled, so that no audio context goes
  // uncounted.
  devTools.on('WebAudio.contextCreated', () => contexts++);
  await devTools.send('WebAudio.enable');

  let loudest = 0;
  // Levels come in again and again; only the highest since the last reset is kept.
  desktop.onMessage(IPC.outputLevel, (_from, _source, level) => {
    loudest = Math.max(loudest, Number(level));
  });
  for (const name of ['one', 'two', 'three']) {
    // The address stays the same and only the name changes, so each round puts another film on the
    // layer with the same sound.
    await page.evaluate((film) => orv.layers.set('media', { kind: 'video', fit: 'cover', loop: true, ...film }), { name, mediaUrl });
    await screen.waitForTimeout(500);
    // The peak is reset half a second after the change. Without this, the sound of the film before
    // could satisfy the poll for the new one.
    loudest = 0;
    await expect.poll(() => loudest).toBeGreaterThan(0.05);
  }
  // Three films have been measured and one audio context was made; a meter for each film would
  // have given 3.
  expect(contexts).toBe(1);
});

test('what the program tells again is neither drawn nor fetched again', async () => {
  const { page, desktop } = await openSunday('grace');
  await slides(page, 'Preview slides').waitFor();
  // As wide as that, nothing has been drawn on it.
  await page.waitForFunction(() => [...document.querySelectorAll('canvas')].every(({ width }) => width !== 300));
  // Counting begins only now, after the first drawing is over. The state and the show are taken at
  // the same time, to be sent back later exactly as they are.
  const [state, show] = await page.evaluate(() => {
    const count = { drawn: 0, fetched: 0 };
    const { getContext } = HTMLCanvasElement.prototype;
    Object.assign(window, { count });
    // Asking a canvas for its context counts as drawing on it. It is a `function` and not an
    // arrow, because `this` has to be the canvas that is handed on to the real method.
    HTMLCanvasElement.prototype.getContext = function (...args: unknown[]) {
      count.drawn++;
      return Reflect.apply(getContext, this, args);
    };
    const { fetch } = window;
    window.fetch = (...args) => {
      count.fetched++;
      return fetch(...args);
    };
    return Promise.all([orv.getState(), orv.getShow()]);
  });
  // Four hundred messages go out, none of which holds anything new.
  for (let i = 0; i < 200; i++) {
    desktop.studio.page.send(IPC.state, state);
    desktop.studio.page.send(IPC.show, show);
  }
  // The last push is there when another change shows.
  await page.evaluate(() => orv.show.black());
  await page.getByRole('button', { name: 'Black', pressed: true }).waitFor();
  // Black itself is drawn, once.
  expect(await page.evaluate('count')).toEqual({ drawn: 1, fetched: 0 });
});

test('the order of a song in Preview is changed by keys and by mouse, and Live keeps its slide', async () => {
  const { page } = await openSunday('grace');
  await page.evaluate(async () => {
    await orv.show.goLive();
    await orv.show.selectLive(1);
    // The song is put in Preview again after it went live, so that its order can be changed there
    // while Live stands at slide 1.
    await orv.show.preview({ serviceItemId: 'grace' });
  });
  const pane = page.getByRole('region', { name: 'Preview', exact: true });
  const order = pane.getByRole('list', { name: 'Song order' });
  const chips = () => order.getByRole('listitem').allInnerTexts();
  // The label of a chip holds its name and its place, so one look at the focus tells both which
  // chip has it and where that chip now stands.
  const focused = () => page.evaluate(() => document.activeElement?.getAttribute('aria-label'));

  // The order begins as Verse 1, Verse 2, Verse 1. This makes it Verse 2, Verse 1, Verse 1, and
  // the focus goes along with the moved chip.
  await order.getByRole('button', { name: 'Verse 2, 2 of 3', exact: true }).press('Alt+ArrowLeft');
  await expect.poll(focused).toBe('Verse 2, 1 of 3');
  // The chip is already first, so this press changes nothing. Delete then takes Verse 2 out, and
  // the focus falls to the chip that follows, now 1 of 2.
  await page.keyboard.press('Alt+ArrowLeft');
  await page.keyboard.press('Delete');
  await expect.poll(focused).toBe('Verse 1, 1 of 2');
  // The drop lands 2 pixels from the left edge of the first chip, which means before it and not
  // after it.
  await pane
    .getByRole('button', { name: 'Add Verse 2 to the song order' })
    .dragTo(order.getByRole('listitem').first(), { targetPosition: { x: 2, y: 10 } });
  // The text of a chip includes the × of its remove button, which is cut off before the names are
  // compared.
  await expect.poll(async () => (await chips()).map((text) => text.replace(/\s*×/, ''))).toEqual(['Verse 2', 'Verse 1', 'Verse 1']);
  // Live still shows the words of its slide, although the places in the order have changed around
  // it.
  await monitor(page, 'Live output').and(page.getByLabel('I once was lost, but now am found')).waitFor();

  // The order of three places gives way to the two sections of the song.
  await pane.getByRole('button', { name: 'Use section order' }).click();
  await expect.poll(async () => (await chips()).length).toBe(2);
});

test('whatever goes live, no button moves away from under the pointer; the frame is red only while something is on the screens', async () => {
  const { page } = await openChurchStudio();
  // As the program's, for the time of the service.
  await page.clock.setFixedTime(0);
  await page.setViewportSize({ width: 1100, height: 700 });
  const [production, live] = ['Production', 'Live'].map((name) => page.getByRole('region', { name, exact: true }));
  if (!production || !live) throw new Error('There is no studio');
  // The name of a layer's button changes with its state, such as "Clear Slide" and "Slide is
  // clear". The pattern accepts both, so the same button is found before and after something goes
  // live.
  const buttons = [
    ...['Mute All sound', 'Rehearse', 'Go Live'].map((name) => production.getByRole('button', { name })),
    ...['Background', 'Slide', 'Lower third'].map((layer) =>
      live.getByRole('button', { name: new RegExp(`^(Clear )?${layer}( is clear)?$`) }),
    ),
    live.getByRole('button', { name: 'Next slide' }),
  ];
  const places = () => Promise.all(buttons.map((button) => button.boundingBox()));
  // Takes a picture of one pixel, 2 to the left of the Live monitor and 40 below its top, where
  // its frame is. As base64 text two such pictures can be compared with `toBe`.
  const frame = async () => {
    const { x = 0, y = 0 } = (await monitor(page, 'Live output').boundingBox()) ?? {};
    return (await page.screenshot({ clip: { x: x - 2, y: y + 40, width: 1, height: 1 } })).toString('base64');
  };
  // The title has to appear in Live before the promise settles; otherwise the places could be
  // measured before the pane has changed.
  const goLive = async (itemId: string, title: string) => {
    await preview(page, itemId);
    await page.evaluate(() => orv.show.goLive());
    await live.getByText(title).waitFor();
  };

  // Both are taken while nothing is live, and everything below is compared with them.
  const [before, grey] = [await places(), await frame()];
  await goLive('chime', 'bell.ogg');
  await production.getByRole('button', { name: 'Stop bell.ogg' }).waitFor();
  await production.getByText('0:00:00').waitFor();
  // A sound is live but shows nothing on the screens, so the frame has to be as grey as before.
  expect([await places(), await frame()]).toEqual([before, grey]);
  await goLive('baptism', 'redThenBlue.webm');
  expect(await places()).toEqual(before);
  await goLive('grace', 'Amazing Grace');
  expect(await places()).toEqual(before);
  expect(await frame()).not.toBe(grey);
  // F3 empties the screens, and the frame goes back to the very pixel it had at the start.
  await page.keyboard.press('F3');
  await expect.poll(frame).toBe(grey);
});

test('in a small window the live slide is seen whole, also when two songs follow each other at their first slide', async () => {
  const { page } = await openChurchStudio(({ songs }) => {
    const sections = [{ label: 'Verse 1', text: 'Praise God, from whom all blessings flow\n\nPraise Him, all creatures here below' }];
    songs.put({ ...cleanSong({ title: 'Doxology', sections }), id: 'doxology' });
  });
  await page.setViewportSize({ width: 1100, height: 700 });
  const slide = slides(page, 'Live slides').getByRole('option', { selected: true });
  // An observer reports once as soon as it begins to observe, and that first report settles the
  // promise. The ratio is the visible share of the slide: 1 is all of it, 0.5 would be half.
  const seen = () =>
    slide.evaluate(async (element) => {
      const [entry] = await new Promise<IntersectionObserverEntry[]>((see) => new IntersectionObserver(see).observe(element));
      return entry?.intersectionRatio;
    });
  // Both songs go live at their first slide, so the selected index is the same before and after
  // the change and only the song differs.
  for (const [refId, words] of [
    ['grace', 'Amazing grace, how sweet'],
    ['doxology', 'Praise God, from whom'],
  ] as const) {
    await page.evaluate((id) => orv.show.preview({ draft: { type: 'song', refId: id, themeId: null, advanceEverySec: null } }), refId);
    await page.evaluate(() => orv.show.goLive());
    await slide.and(page.getByLabel(words)).waitFor();
  }
  // Read only once, after the words of the second song are there: the slide must be in view by
  // then.
  expect(await seen()).toBe(1);
});

test('fast keys on the order of a live song all count, and the order goes when the song is deleted', async () => {
  const { page } = await openChurchStudio(({ songs }) => {
    // Each label is a single letter, so the arrangement can be joined into one short word, "ABCDE"
    // at first.
    const sections = ['A', 'B', 'C', 'D', 'E'].map((label) => ({ label, text: label }));
    songs.put({ ...cleanSong({ title: 'Five', sections }), id: 'five' });
  });
  await page.evaluate(() => orv.show.goLive({ draft: { type: 'song', refId: 'five', themeId: null, advanceEverySec: null } }));
  const pane = page.getByRole('region', { name: 'Live', exact: true });
  const order = pane.getByRole('list', { name: 'Song order' });

  await order.getByRole('button', { name: 'A, 1 of 5', exact: true }).focus();
  // The presses do not wait for each other: BACDE, BCADE, BCDAE, BCDEA. If one of them started
  // from an order that was already out of date, A would not reach the end.
  for (let press = 0; press < 4; press++) await page.keyboard.press('Alt+ArrowRight');
  await expect.poll(() => page.evaluate(async () => (await orv.songs.get('five')).arrangement.join(''))).toBe('BCDEA');
  // The focus has followed A through all four moves.
  await order.getByRole('button', { name: 'A, 5 of 5', exact: true }).and(page.locator(':focus')).waitFor();

  const gone = page.getByRole('alert').filter({ hasText: 'That song is no longer in the library' });
  await page.evaluate(() => orv.songs.remove('five'));
  await gone.getByRole('button', { name: 'Dismiss' }).click();
  await order.waitFor({ state: 'detached' });
  // Another change of the library follows the deletion. Once its new title is on the page, a
  // message that came back with it would be there too, so the count of 0 means something.
  await page.evaluate(async () => orv.songs.save({ ...(await orv.songs.get('santo')), title: 'Holy' }));
  await page.getByText('Holy', { exact: true }).waitFor();
  expect(await gone.count()).toBe(0);
});

test('a countdown on Live is paused and made longer under its monitor', async () => {
  const { page } = await openSunday('soon');
  // Space sends what is in Preview live.
  await page.keyboard.press('Space');
  const controls = page.getByRole('group', { name: 'Countdown controls' });
  await controls.getByRole('button', { name: 'Pause the countdown' }).click();
  await controls.getByText('5:00').waitFor();
  // The minute is added while the countdown stands: 5:00 becomes 6:00, and it stays paused.
  await controls.getByRole('button', { name: 'A minute more' }).click();
  await controls.getByText('6:00').waitFor();
  await controls.getByText('Paused').waitFor();
  await page.getByRole('button', { name: 'Clear Props' }).click();
  await page.getByRole('button', { name: 'Props is clear' }).waitFor();
});

test('a song is previewed where it is dropped; several at once are not taken', async () => {
  const { page } = await openSunday('notices');
  const songs = page.getByRole('region', { name: 'Resources' });
  const song = (title: string) => songs.getByText(title, { exact: true });
  const pane = page.getByRole('region', { name: 'Preview', exact: true });

  await song('Amazing Grace').click({ modifiers: ['Control'] });
  await song('Santo, santo, santo').click({ modifiers: ['Control'] });
  // The drag is done in single steps and not with `dragTo`, because the page has to be looked at
  // while the button is still down.
  await song('Amazing Grace').hover();
  await page.mouse.down();
  await pane.hover();
  // The ghost carries the number of dragged songs. Waiting for it makes sure that the drag has
  // begun before the missing invitation is checked.
  await page.locator('[data-drag-ghost="2"]').waitFor();
  expect(await pane.getByText('Drop to put it in Preview').count()).toBe(0);
  await page.mouse.up();
  await song('Castelo forte').dragTo(pane);
  await pane.getByText('Castelo forte · Jacob Eduardo von Hafe').waitFor();
});

test('a film on the screens is as loud as its slider says; a sound file plays until it is stopped, and one button mutes the room', async () => {
  const { page, openOutput } = await openSunday('notices');
  const screen = await openOutput(await page.evaluate(async () => (await orv.getState()).outputs[0]?.id ?? ''));
  await page.evaluate(async () => {
    await orv.show.preview({
      draft: { type: 'media', refId: 'film', themeId: null, advanceEverySec: null, overrides: { playMode: 'loop' } },
    });
    await orv.show.goLive();
  });
  // Answers false when the video is muted, else its volume from 0 to 1.
  const film = () => screen.locator('video').evaluate((video: HTMLVideoElement) => !video.muted && video.volume);
  await expect.poll(film).toBe(1);

  await page.getByRole('button', { name: /^Sound/ }).click();
  // The slider counts in hundredths: 40 becomes a volume of 0.4.
  await page.getByRole('slider', { name: 'redThenBlue.webm volume' }).fill('40');
  await expect.poll(film).toBeCloseTo(0.4);
  await preview(page, 'chime');
  await page.keyboard.press('Space');
  const bar = page.getByRole('region', { name: 'Production' });
  // True only for a sound that is not muted and has moved on from its start, so a file that was
  // merely loaded does not pass.
  const chime = () => bar.locator('audio').evaluate((audio: HTMLAudioElement) => !audio.muted && audio.currentTime > 0);
  await expect.poll(chime).toBe(true);
  await bar.getByRole('button', { name: 'Mute All sound' }).click();
  // The audio element is still there, so this false comes from the muting. The film on the screen
  // has to fall silent by the same button.
  await expect.poll(chime).toBe(false);
  await expect.poll(film).toBe(false);
  await bar.getByRole('button', { name: 'Stop bell.ogg' }).click();
  await bar.locator('audio').waitFor({ state: 'detached' });
});

test('Preview is silent while the headphones that the operator has chosen are not connected, and says so', async () => {
  const { page } = await openSunday('grace');
  // Replaces the list of devices and then fires the event by which a browser tells of a change.
  // The ids are made from the labels, so a test can name the device it expects.
  const plug = (...names: string[]) =>
    page.evaluate((labels) => {
      const devices = labels.map((label) => ({ kind: 'audiooutput', deviceId: `id-of-${label}`, label }));
      Object.assign(navigator.mediaDevices, { enumerateDevices: async () => devices });
      navigator.mediaDevices.dispatchEvent(new Event('devicechange'));
    }, names);
  // This computer has no sound device of its own.
  await page.evaluate(() => {
    // Remembers the chosen device for each media element. Both properties are replaced together,
    // as a browser's own `setSinkId` would reject an id it does not know.
    const playsOn = new WeakMap<object, string>();
    Object.defineProperties(HTMLMediaElement.prototype, {
      sinkId: {
        get() {
          return playsOn.get(this) ?? '';
        },
      },
      setSinkId: {
        value: async function (id: string) {
          playsOn.set(this, id);
        },
      },
    });
  });
  // The page's clock is taken over here, before the video comes up, so that `fastForward` can move
  // it later.
  await page.clock.install();
  await plug('Speakers', 'Headphones');
  await preview(page, 'baptism');
  const pane = page.getByRole('region', { name: 'Preview' });
  const heard = () => pane.locator('video').evaluate((video: HTMLVideoElement) => !video.muted && video.sinkId);

  await pane.getByRole('combobox', { name: 'Plays on' }).selectOption('Headphones');
  await pane.getByRole('button', { name: 'Unmute Listen in Preview' }).click();
  await expect.poll(heard).toBe('id-of-Headphones');
  await plug('Speakers');
  await pane.getByText('Not connected: Headphones').waitFor();
  // Muted is the right answer here: the sound must not move over to the speakers, which are still
  // connected.
  expect(await heard()).toBe(false);
  await plug('Speakers', 'Headphones');
  // Each try moves the page's clock 6 s on before it looks, so the sound may return after a delay
  // without the test waiting for it.
  const later = async () => {
    await page.clock.fastForward(6000);
    return heard();
  };
  await expect.poll(later).toBe('id-of-Headphones');
});

test('the music before a service goes on with the next song when one cannot be played', async () => {
  const { page, folder } = await openSunday('notices');
  const broken = join(folder, 'broken.mp3');
  // Plain words under the name of a sound file: it can be imported but not played.
  writeFileSync(broken, 'no sound');
  // As the program's: music fades at the end of its countdown.
  await page.clock.setFixedTime(0);
  await page.evaluate(async (path) => {
    await orv.media.import([path]);
    // The broken file comes first in the list, so "bell.ogg" can appear only if the music has gone
    // past it.
    const music = [(await orv.media.list('broken'))[0]?.id ?? '', 'bell'];
    const countdown = { mode: 'for', time: '', seconds: 300, label: '', advanceAtZero: false, fullscreen: false, music } as const;
    await orv.show.preview({ draft: { type: 'countdown', countdown, themeId: null, advanceEverySec: null } });
    await orv.show.goLive();
  }, broken);
  await page.getByRole('region', { name: 'Production' }).getByText('bell.ogg').waitFor();
});
