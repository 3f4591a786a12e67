/*
 * Tests MIDI cues in both directions with a made-up device named Pads in the page. `openMidi` puts
 * a song live at its first slide and opens the settings, where cues are added and learned.
 * `pads.play` sends messages to the studio, and `pads.sent` gives what the studio sent out.
 * Several checks are made with the dialog open, since a message that is being learned must not act
 * on the show.
 */
import { expect, test } from 'vitest';
import { giveMidi } from './giveMidi.ts';
import { openChurchStudio } from './openChurchStudio.ts';

/**
 * A note on: the high half of 0x99 is the kind and the low half the channel, counted from 0, so 9
 * is shown as channel 10. Note 36 is shown as C2, and 100 is how hard it is struck.
 */
const PAD = [0x99, 36, 100];
/**
 * A control change for controller 7 on channel 1. The value is added with each call.
 */
const FADER = [0xb0, 7];

async function openMidi() {
  const { page } = await openChurchStudio();
  const pads = await giveMidi(page);
  await page.evaluate(async () => {
    await orv.show.preview({ serviceItemId: 'grace' });
    await orv.show.goLive();
  });
  await page.keyboard.press('Control+Shift+M');
  const dialog = page.getByRole('dialog', { name: 'Settings' });
  await dialog.getByText('Pads').first().waitFor();
  // Both sections have a button of this name, so the section is chosen by its heading first.
  const add = (section: string) => dialog.locator('section', { hasText: section }).getByRole('button', { name: '+ Cue' }).click();
  const slide = () => page.evaluate(async () => (await orv.getShow()).live?.index);
  return { page, pads, dialog, add, slide };
}

test('a learned pad steps the slides, and pressing it to be learned does not', async () => {
  const { page, pads, dialog, add, slide } = await openMidi();
  const cues = dialog.getByRole('list', { name: 'MIDI cues in' }).getByRole('listitem');

  await add('When a MIDI message arrives');
  await dialog.getByRole('button', { name: 'Listening… press a key' }).waitFor();
  await pads.play(...PAD);
  await dialog.getByRole('button', { name: 'Note C2 · ch 10' }).waitFor();
  await dialog.getByText('Last received: Note C2 · ch 10 from Pads').waitFor();

  // The same pad is to do something else as well: what it does already, it does not do meanwhile.
  await add('When a MIDI message arrives');
  await dialog.getByRole('button', { name: 'Listening… press a key' }).waitFor();
  await pads.play(...PAD);
  await expect.poll(() => dialog.getByRole('button', { name: 'Note C2 · ch 10' }).count()).toBe(2);
  await cues.nth(1).getByRole('combobox', { name: 'Action' }).selectOption('Black');
  expect(await slide()).toBe(0);

  // A fader that is pushed to the top to be learned passes the middle on its way.
  await add('When a MIDI message arrives');
  await dialog.getByRole('button', { name: 'Listening… press a key' }).waitFor();
  await pads.play(...FADER, 20);
  // Goes from 30 to 120 in tens and passes the middle of the range, 64, between 60 and 70. The
  // live slide must still be the first afterwards.
  for (let value = 30; value < 128; value += 10) await pads.play(...FADER, value);
  await dialog.getByRole('button', { name: 'CC 7 · ch 1' }).waitFor();
  expect(await slide()).toBe(0);

  await page.keyboard.press('Escape');
  // With the dialog closed, one press runs both cues learned for this pad: the next slide and
  // black.
  await pads.play(...PAD);
  await expect.poll(slide).toBe(1);
  await expect.poll(() => page.evaluate(async () => (await orv.getState()).layers.logo?.kind)).toBe('color');

  await page.evaluate(async () => {
    const [cue] = (await orv.getState()).settings['midi.mappings'];
    // Leaves one cue, with its action changed. The pad now reports that there is no countdown, and
    // the slide stays at 1, so neither of the former actions runs any more.
    if (cue) await orv.settings.set('midi.mappings', [{ ...cue, action: 'countdown-pause' }]);
  });
  await pads.play(...PAD);
  await page.getByRole('alert').getByText('MIDI cue: No countdown is live').waitFor();
  expect(await slide()).toBe(1);
});

test('black on the screens sends its note; what was live before the cue was made sends nothing', async () => {
  const { page, pads, dialog, add } = await openMidi();
  const cue = dialog.getByRole('list', { name: 'MIDI cues out' }).getByRole('listitem');

  await add('Send MIDI when');
  // While there is one cue, the list item can be used directly. After the second is added, it has
  // to be picked by its place.
  await cue.getByRole('combobox', { name: 'Event' }).selectOption('Black');
  await cue.getByRole('spinbutton', { name: 'Number' }).fill('21');
  await cue.getByRole('spinbutton', { name: 'Channel' }).fill('2');
  await add('Send MIDI when');
  await cue.nth(1).getByRole('combobox', { name: 'Message' }).selectOption('Program change');
  await page.keyboard.press('Escape');
  await dialog.waitFor({ state: 'detached' });
  // The song was live before these cues were made, so making them sends nothing.
  expect(await pads.sent()).toEqual([]);

  await page.keyboard.press('F2');
  // A note on at full strength and its note off, both on channel 2, which is counted from 0 in the
  // low half: 0x91 and 0x81.
  await expect.poll(pads.sent).toEqual([
    [0x91, 21, 127],
    [0x81, 21, 0],
  ]);
  await page.keyboard.press('ArrowRight');
  // A program change on channel 1. The number was not set in this test, so 60 is what a new cue
  // starts with.
  await expect.poll(pads.sent).toEqual([[0xc0, 60]]);
});

test('a full list takes no more cues, and says so', async () => {
  const { page, dialog } = await openMidi();
  await page.evaluate(() => {
    const cue = { direction: 'in', message: 'note', channel: 0, number: 1, action: 'next', args: {}, event: null, value: 127 } as const;
    // All 200 cues are incoming, yet the buttons of both sections must be disabled: the limit
    // counts both directions together.
    return orv.settings.set(
      'midi.mappings',
      Array.from({ length: 200 }, (_, n) => ({ ...cue, id: `${n}` })),
    );
  });
  for (const add of await dialog.getByRole('button', { name: '+ Cue' }).all()) {
    await expect.poll(() => add.isDisabled()).toBe(true);
    expect(await add.getAttribute('title')).toBe('Up to 200 cues');
  }
});
