/*
 * Works the Scripture tab as an operator would, by mouse and keyboard, and compares what the page
 * shows with what the program itself reports through `orv.getShow()`. Every test opens a studio of
 * its own through `openTab`, so nothing chosen or docked in one carries over to the next. Two
 * tests step in between page and program: one holds back the answer to a search, the other sends
 * the page a state with detections in it. Results that arrive later are polled; a plain `expect`
 * reads once, and so stands after a wait that makes its value final.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import type { VerseDetection } from '../src/shared/listening/detections.ts';
import { openChurchStudio } from './openChurchStudio.ts';

/**
 * Waits for a first verse, so that a test never begins on an empty list. `chosen` reads the `<b>`
 * in each selected option, which holds the verse number as text, such as ['16'].
 */
async function openTab() {
  const studio = await openChurchStudio();
  const { page } = studio;
  const verses = page.getByRole('listbox', { name: 'Verses' });
  await page.getByRole('tab', { name: 'Scripture' }).click();
  await verses.getByRole('option').first().waitFor();
  return {
    ...studio,
    search: page.getByRole('textbox', { name: 'Search scripture' }),
    verses,
    // A name given as a string matches any part of the accessible name, so the first words of a
    // verse are enough to find it.
    verse: (words: string) => verses.getByRole('option', { name: words }),
    chosen: () => verses.getByRole('option', { selected: true }).locator('b').allTextContents(),
  };
}

/**
 * The function runs in the page and can't see `where` from here, so it is handed over as an
 * argument. An empty place gives undefined.
 */
const shown = (page: Page, where: 'preview' | 'live') => page.evaluate(async (place) => (await orv.getShow())[place]?.item.title, where);

test('a typed reference is what Enter previews, however fast it is typed', async () => {
  const { page, search, chosen } = await openTab();
  // The tab was clicked last: what is typed then goes into its field.
  await page.keyboard.type('jn 3 16');
  // Nothing is awaited between the last letter and Enter, so the preview has to come from the
  // typed words, even if the list has not caught up with them.
  await page.keyboard.press('Enter');
  await expect.poll(() => shown(page, 'preview')).toBe('John 3:16');
  expect(await chosen()).toEqual(['16']);

  // With the old text selected, typing replaces it instead of adding to it.
  await search.selectText();
  await page.keyboard.type('rom 8:28-30');
  await page.keyboard.press('Enter');
  await expect.poll(() => shown(page, 'preview')).toBe('Romans 8:28–30');
  // Waits for `attached` because the default waits for visible, which a text meant for screen
  // readers need not be.
  await page.locator('[data-announcer="polite"]', { hasText: 'Romans 8:28–30 in Preview' }).waitFor({ state: 'attached' });

  await page.keyboard.press('Escape');
  expect(await search.inputValue()).toBe('');
  await page.getByText('John 3', { exact: true }).waitFor();
});

test('what is typed after a translation was chosen is a reference and chooses no other one; Ctrl+Enter adds it to the service', async () => {
  const { page, search } = await openTab();
  const translation = page.getByRole('combobox', { name: 'Translation', exact: true });
  // `selectOption` sets the value without pressing the mouse, so the press that a real choice
  // begins with is sent by hand.
  await translation.dispatchEvent('mousedown');
  await translation.selectOption('WEB');
  await page.keyboard.type('rom 8 28');
  // Letters typed into a focused select would pick an option by its first letters. Here they have
  // to land in the search field, and the last line of the test checks that WEB has stayed chosen.
  expect(await search.inputValue()).toBe('rom 8 28');
  await page.keyboard.press('Control+Enter');
  await page.getByRole('status').getByText('Romans 8:28 added to the service').waitFor();
  expect(await translation.locator('option:checked').textContent()).toBe('WEB');
});

test('verses that a reference leaves out are not shown', async () => {
  const { page, search } = await openTab();
  // The preview takes the first unbroken run: 28 and 29 follow each other, 31 does not, so it ends
  // at 29. In the second case the passage from the other book stays out.
  const passages = [
    ['rom 8:28, 29, 31', 'Romans 8:28–29'],
    ['John 3:16; Romans 5:8', 'John 3:16'],
  ] as const;
  for (const [typed, previewed] of passages) {
    await search.fill(typed);
    await search.press('Enter');
    await expect.poll(() => shown(page, 'preview')).toBe(previewed);
  }
});

test('a late passage does not take the place of what the operator does meanwhile', async () => {
  const { page, desktop, search, verse } = await openTab();
  const asked: unknown[] = [];
  let answer = (_found: unknown) => {};
  // Taken before `onCall` puts another handler in place, so that all other methods can still be
  // passed on to the program.
  const program = desktop.answering(IPC.call);
  desktop.onCall(IPC.call, (from, method, ...args) => {
    if (method !== 'bible.search' && method !== 'show.preview') return program(from, method, ...args);
    asked.push(method);
    // The search stays pending until the test calls `answer`, which by then is the `resolve` of
    // this promise.
    return method === 'bible.search' ? new Promise((resolve) => (answer = resolve)) : null;
  });
  await search.fill('jn 3 16');
  await search.press('Enter');
  // Leaving the field while the search is pending is what the operator does meanwhile.
  await search.press('Tab');
  // Once the call is recorded, `answer` is the real `resolve`. Called earlier, it would be the
  // empty placeholder and the search would never end.
  await expect.poll(() => asked.length).toBe(1);
  answer({
    kind: 'reference',
    hits: [{ ref: { book: 'JHN', chapter: 3, verse: 16 }, reference: 'John 3:16', text: 'For God so loved' }],
  });
  await verse('John 3:16, verse 16: For God so loved').waitFor();
  await page.getByText('John 3:16 · KJV').waitFor();
  // The late verses are listed, but no `show.preview` has followed the search.
  expect(asked).toEqual(['bible.search']);
});

test('the Bible is read on by scrolling; its verses go to Preview, to Live and into the service', async () => {
  const { page, verses, verse, chosen } = await openTab();
  // The wheel turns whatever lies under the mouse.
  await verses.hover();
  const readTo = async (words: string) => {
    await page.mouse.wheel(0, 2000);
    return verse(words).count();
  };
  // Each poll scrolls another 2000 pixels until the verse is in the list. The colon keeps verse 10
  // and later ones from matching too.
  await expect.poll(() => readTo('John 5, verse 1:')).toBe(1);

  await verse('verse 53: So the father knew').click();
  await verse('verse 54: This is again the second').click({ modifiers: ['Shift'] });
  expect(await chosen()).toEqual(['53', '54']);
  await page.getByRole('button', { name: 'Add', exact: true }).click();
  await page.getByRole('status').getByText('John 4:53–54 added to the service').waitFor();
  // The choice ends with the last verse of chapter 4, so the next verse has to cross into chapter
  // 5.
  await page.getByRole('button', { name: 'Next verse (into Preview)' }).click();
  await expect.poll(() => shown(page, 'preview')).toBe('John 5:1');
  await verse('John 5, verse 1:').press('Shift+ArrowDown');
  await page.keyboard.press('Enter');
  await expect.poll(() => shown(page, 'preview')).toBe('John 5:1–2');
  await verse('verse 3: In these lay a great multitude').dblclick();
  await expect.poll(() => shown(page, 'live')).toBe('John 5:3');
  const service = page.getByRole('region', { name: 'Service', exact: true });
  await verse('verse 3: In these lay').dragTo(service.getByText('Notices'));
  await service.getByText('John 5:3', { exact: true }).waitFor();
});

test('the tab opens what the AI hears, unless the operator is at work in it', async () => {
  const { page, desktop, search, chosen } = await openTab();
  const state = await page.evaluate(() => orv.getState());
  const hear = (id: string, reference: string, chapter: number, verse: number) => {
    // The range ends one verse after its start: 36 gives 36–37.
    const ref = { start: { book: 'ACT', chapter, verse }, end: { book: 'ACT', chapter, verse: verse + 1 } };
    const now = Date.now();
    const times = { at: now, heardAt: now, detectedAt: now };
    const found = { source: 'reference', confidence: 0.97, outcome: 'suggested', translation: 'KJV', translationId: 'KJV' } as const;
    const heard: VerseDetection = { id, reference, ref, ...found, ...times };
    // Built from the state read at the start, so a second call replaces the first detection
    // instead of adding to it.
    desktop.studio.page.send(IPC.state, { ...state, ai: { ...state.ai, detections: [heard] } });
  };
  hear('first', 'Acts 8:36–37', 8, 36);
  await page.getByRole('option', { name: /^verse 36: .*what doth hinder me/ }).waitFor();
  expect(await chosen()).toEqual(['36', '37']);

  // Words in the search field count as work in the tab: the next detection is offered and opens
  // when the button is pressed, which also empties the field.
  await search.fill('grace');
  hear('second', 'Acts 9:4–5', 9, 4);
  const offer = page.getByRole('status').getByText('Acts 9:4–5 · KJV, heard by the AI');
  await offer.waitFor();
  await page.getByRole('button', { name: 'Show it' }).click();
  await expect.poll(chosen).toEqual(['4', '5']);
  expect(await search.inputValue()).toBe('');
  expect(await offer.count()).toBe(0);
});

test('the scriptures stand beside the workspace, where and as wide as the operator wants them', async () => {
  const { page, search } = await openTab();
  const panel = page.getByRole('region', { name: 'Scriptures' });
  const edge = page.getByRole('separator', { name: 'Resize Scriptures' });
  // Gives side and width, with 8 pixels added for the edge. Without a panel it gives ['left', 8],
  // which no expectation accepts.
  const place = async () => {
    const { x, width } = (await panel.boundingBox()) ?? { x: 0, width: 0 };
    // The edge belongs to it.
    return [x < 720 ? 'left' : 'right', Math.round(width) + 8];
  };
  // Leaves the button down, so that the caller can give up with Escape or let go.
  const drag = async (from: Locator, x: number) => {
    await from.hover();
    await page.mouse.down();
    await page.mouse.move(x, 300, { steps: 5 });
  };
  await page.getByRole('button', { name: 'Dock' }).click();
  await search.fill('grace');
  expect(await place()).toEqual(['right', 380]);

  await drag(panel.getByRole('heading'), 200);
  await page.getByText('Dock on the left').waitFor();
  // Escape ends the drag while the button is still down, so the release after it must not dock the
  // panel.
  await page.keyboard.press('Escape');
  await page.mouse.up();
  expect(await place()).toEqual(['right', 380]);
  await drag(panel.getByRole('heading'), 200);
  await page.mouse.up();
  await expect.poll(place).toEqual(['left', 380]);
  expect(await search.inputValue()).toBe('grace');

  // The mouse holds the edge by its middle, 4 pixels inside the outer border: 380 wide puts it at
  // 376, and moving it by 120 to 496 gives 500.
  await drag(edge, 496);
  await page.mouse.up();
  await expect.poll(place).toEqual(['left', 500]);
  // The two keys together add 60, so the step with Shift is larger than the one without.
  await edge.press('Shift+ArrowRight');
  await edge.press('ArrowLeft');
  await expect.poll(place).toEqual(['left', 560]);
  await edge.press('Home');
  await expect.poll(place).toEqual(['left', 300]);

  await panel.getByRole('button', { name: 'Fold Scriptures to a strip' }).click();
  await page.getByRole('button', { name: 'Show Scriptures' }).click();
  await panel.getByRole('button', { name: 'Close Scriptures' }).click();
  await panel.waitFor({ state: 'detached' });
});
