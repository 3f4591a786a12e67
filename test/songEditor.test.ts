/*
 * Drives the song editor of a running studio with keys, clicks and text fields, and checks what is
 * left in the fields, the list of songs and the messages. The tests start from `openNewSong`,
 * which hands back the page, the desktop behind it and locators. Locators are looked up anew at
 * each use, so they still work after the dialog has been closed and opened again. Tests that need
 * a slow save or answers from Claude arrange those themselves.
 */
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import { openChurchStudio } from './openChurchStudio.ts';
import { openKeyServices } from './openKeyServices.ts';

/** A new song in its editor. */
async function openNewSong(environment?: NodeJS.ProcessEnv) {
  const { page, desktop } = await openChurchStudio(undefined, undefined, environment);
  await page.getByRole('list', { name: 'Songs' }).waitFor();
  const editor = page.getByRole('dialog', { name: 'New song' });
  // Kept as a function because a test may close the editor and need it a second time.
  const open = async () => {
    await page.getByRole('main').getByRole('button', { name: 'New', exact: true }).click();
    await editor.waitFor();
  };
  await open();
  // Without `exact`, Playwright also accepts a name that merely contains the words, in any case.
  const field = (name: string) => editor.getByRole('textbox', { name, exact: true });
  return { page, desktop, keyboard: page.keyboard, editor, open, field };
}

test('a song that is being written is not dropped without a question', async () => {
  const { page, keyboard, editor, open, field } = await openNewSong();
  const question = page.getByRole('alertdialog', { name: 'Close without saving your changes?' });

  // The editor fills a small window.
  await page.setViewportSize({ width: 1800, height: 900 });
  // Nothing has been written yet.
  await keyboard.press('Escape');
  // If the question came up here, the editor would stay and this wait would time out.
  await editor.waitFor({ state: 'detached' });
  await open();
  await field('Title').fill('Come, Thou Fount');
  // Each way of leaving must bring the question. The click at 4, 4 lands in the corner of the
  // window, beside the dialog, which is why the window was made larger. Ctrl+Shift+O asks for the
  // settings, which would take the place of the editor.
  for (const leave of [
    () => keyboard.press('Escape'),
    () => page.mouse.click(4, 4),
    () => editor.getByRole('button', { name: 'Close' }).click(),
    () => keyboard.press('Control+Shift+O'),
  ]) {
    await leave();
    await question.waitFor();
    // While the question is open, the shortcut must not get past it. Escape then closes the
    // question alone, and the title is still there for the next round.
    await keyboard.press('Control+Shift+O');
    await keyboard.press('Escape');
    await question.waitFor({ state: 'detached' });
    expect(await field('Title').inputValue()).toBe('Come, Thou Fount');
  }

  // Saying Yes does more than close the editor: it goes on to the settings that the shortcut asked
  // for.
  await keyboard.press('Control+Shift+O');
  await question.getByRole('button', { name: 'Yes' }).click();
  await page.getByRole('dialog', { name: 'Settings' }).waitFor();
  expect(await editor.count()).toBe(0);
});

test('lyrics that were pasted are not dropped either, and a song that is saved is not asked about', async () => {
  const { page, keyboard, editor, field } = await openNewSong();
  await editor.getByRole('button', { name: 'Paste lyrics…' }).click();
  await field('Pasted lyrics').fill('Come, Thou fount of every blessing');
  // So far only the box for pasting holds words; the song itself is still empty. That alone has to
  // bring the question.
  await keyboard.press('Escape');
  await page.getByRole('alertdialog').getByRole('button', { name: 'No' }).click();
  // This works only if the answer No left the pasted words in their box.
  await editor.getByRole('button', { name: 'Split into sections' }).click();
  await field('Title').fill('Come, Thou Fount');

  await keyboard.press('Control+S');
  // Escape follows the save at once, without waiting for it to end. Neither a question nor the
  // editor may be left over.
  await keyboard.press('Escape');
  await page.getByRole('status').getByText('Come, Thou Fount saved').waitFor();
  await expect.poll(() => page.locator('dialog').count()).toBe(0);
});

test('a song whose saving takes long does not close the dialog that was opened meanwhile', async () => {
  const { page, desktop, keyboard, field } = await openNewSong();
  await field('Title').fill('Come, Thou Fount');
  await field('Verse 1 lyrics').fill('Tune my heart');
  // The function given to a promise runs at once, so `goOn` already holds the real `resolve` when
  // the test calls it.
  let goOn = () => {};
  const slow = new Promise<void>((resolve) => {
    goOn = resolve;
  });
  const answer = desktop.answering(IPC.call);
  desktop.onCall(IPC.call, async (from, ...call) => {
    // The save is held back before it reaches the program, while other calls pass, so the settings
    // can open in the meantime.
    if (call[0] === 'songs.save') await slow;
    return answer(from, ...call);
  });
  await keyboard.press('Control+S');
  await keyboard.press('Control+Shift+O');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
  const settings = page.getByRole('dialog', { name: 'Settings' });
  await settings.waitFor();

  // The save ends only now, when the settings are open. Its end must not close them in the belief
  // that the editor is still on top.
  goOn();
  // A locator that matches several elements makes `waitFor` fail, hence `first()`.
  await page.getByRole('status').getByText('Come, Thou Fount saved').first().waitFor();
  expect(await settings.isVisible()).toBe(true);
});

test('lyrics that were pasted are saved with the song, split or not', async () => {
  const { page, editor, field } = await openNewSong();
  await field('Title').fill('Come, Thou Fount');
  await editor.getByRole('button', { name: 'Paste lyrics…' }).click();
  await field('Pasted lyrics').fill('Come, Thou fount of every blessing\n\nStreams of mercy, never ceasing');
  // Saved straight from the box for pasting, without splitting first. The verse written nowhere
  // else must still show up in the list.
  await editor.getByRole('button', { name: 'Save song' }).click();
  await page.getByRole('list', { name: 'Songs' }).getByText('Come, Thou fount of every blessing').waitFor();
});

test('lyrics that were pasted and forgotten do not take the place of a song without a question', async () => {
  const { page, editor, field } = await openNewSong();
  await field('Title').fill('Come, Thou Fount');
  await field('Verse 1 lyrics').fill('Tune my heart');
  await editor.getByRole('button', { name: 'Paste lyrics…' }).click();
  await field('Pasted lyrics').fill('Streams of mercy, never ceasing');
  await editor.getByRole('button', { name: 'Save song' }).click();
  const question = page.getByRole('alertdialog', { name: 'Replace all sections of this song with the pasted lyrics?' });
  // No keeps the song as it is and leaves the editor open. Once the pasting is cancelled, the
  // second save has nothing to ask about and stores the verse that was typed.
  await question.getByRole('button', { name: 'No' }).click();
  await editor.getByRole('button', { name: 'Cancel paste' }).click();
  await editor.getByRole('button', { name: 'Save song' }).click();
  await page.getByRole('list', { name: 'Songs' }).getByText('Tune my heart').waitFor();
});

test('Ctrl+Z takes back what was typed in one go', async () => {
  const { keyboard, editor, field } = await openNewSong();
  // The label is the case where a field may already hold text: the words are typed after it, and
  // one Ctrl+Z must bring back exactly what stood there, neither less nor more.
  for (const [name, words] of [
    ['Title', 'Come'],
    ['Section 1 label', ' and Chorus'],
    ['Verse 1 lyrics', 'Tune my heart'],
  ] as const) {
    const typed = field(name);
    const before = await typed.inputValue();
    await typed.focus();
    await keyboard.press('End');
    await keyboard.type(words);
    await keyboard.press('Control+z');
    expect(await typed.inputValue(), name).toBe(before);
  }
  // Undoing must not have closed the editor.
  await editor.waitFor();
});

/**
 * The three sections are headed in three ways: in brackets, with a colon and chords behind it, and
 * bare. Between the lyrics stand a line of chords, a tablature, a chord inside a line and a note
 * to repeat.
 */
const PAGE = `Amazing Grace
Words and music by John Newton

[Verse 1]
G        C      G
Amazing grace! How sweet the sound that saved a wretch like me
E|--0---2--|
I once was lost, but now am found

Chorus: G D Em
[G]My chains are gone, I've been set free

Verse 2
'Twas grace that taught my heart to fear
(Repeat Chorus x2)

© 1779 Public hymnal
CCLI Song # 22025
For use solely with the SongSelect® Terms of Use.`;

test('a page copied from the web becomes a song, and what the song says already stays', async () => {
  const { page, editor, field } = await openNewSong();
  await field('Title').fill('Grace');
  await editor.getByRole('button', { name: 'Paste lyrics…' }).click();
  await field('Pasted lyrics').fill(PAGE);
  await editor.getByRole('button', { name: 'Clean up and fit to theme' }).click();
  const done = "Cleaned up into 3 sections · Removed 6 lines of chords or notes that aren't lyrics.";
  await page.locator('.toast', { hasText: done }).waitFor();

  // The title typed before stays `Grace`, although the page says `Amazing Grace`. The empty fields
  // are filled from the page without their lead-in words or the © sign, and the long line of verse
  // 2 is broken in two to fit the theme.
  const values = ['Title', 'Author', 'Copyright', 'CCLI song number', 'Verse 2 lyrics'].map((name) => field(name).inputValue());
  expect(await Promise.all(values)).toEqual([
    'Grace',
    'John Newton',
    '1779 Public hymnal',
    '22025',
    "'Twas grace that taught\nmy heart to fear",
  ]);
});

test('a song is translated line for line, and a wrong answer changes nothing and says why', async () => {
  // The studio gets the same key that the service knows.
  const { environment, claude } = await openKeyServices({ known: 'the-key' });
  const { page, editor, field } = await openNewSong({ ...environment, ANTHROPIC_API_KEY: 'the-key' });
  await field('Verse 1 lyrics').fill('Come, Thou fount\n\nTune my heart');
  await editor.getByRole('combobox', { name: 'Translate to' }).selectOption('Spanish');
  const translate = editor.getByRole('button', { name: 'Translate', exact: true });

  // One line for a verse of three, counting the empty one in the middle, so the answer cannot be
  // matched line for line.
  claude.says = () => ({ sections: [{ label: 'Verse 1', lines: ['Fuente de la vida eterna'] }] });
  await translate.click();
  await page.getByRole('alert').getByText('Claude gave an answer Orvella could not use').waitFor();
  expect(await field('Translation of Verse 1').count()).toBe(0);
  claude.says = ({ user }) => {
    const { language, sections } = Object(user);
    // An empty line stays empty, because `line &&` gives it back unchanged. That keeps the number
    // of lines equal and the gap in its place.
    return { sections: sections.map(({ lines }: { lines: string[] }) => ({ lines: lines.map((line) => line && `${language}: ${line}`) })) };
  };
  await translate.click();
  await page.getByRole('status').getByText('Check the lines before saving.').waitFor();
  expect(await field('Translation of Verse 1').inputValue()).toBe('Spanish: Come, Thou fount\n\nSpanish: Tune my heart');
});
