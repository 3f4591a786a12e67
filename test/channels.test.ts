/*
 * Works the studio's Channels tab through Playwright, by the mouse and keys a person would use.
 * Both tests open a studio of their own and find a channel by its card, a region whose accessible
 * name is the channel's name. The first sends items to a channel by key, button and drag; the
 * second fills, limits, runs and empties a loop. The helpers split a drag in two: they leave the
 * mouse button down, and the test lets go.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openChurchStudio } from './openChurchStudio.ts';

const card = (page: Page, name: string) => page.getByRole('region', { name, exact: true });
const row = (page: Page, title: string) =>
  page.getByRole('list', { name: 'Service items' }).getByRole('button', { name: new RegExp(`^\\d+\\. ${title},`) });

/** As a hand does it. */
async function drag(page: Page, from: string, to: { x: number; y: number }) {
  // The press lands wherever the pointer is, so the hover has to come first. The button is still
  // down on return; the caller ends the drag with page.mouse.up().
  await row(page, from).hover();
  await page.mouse.down();
  // Stops 9 pixels short both ways, so that a second move follows and ends on the point itself.
  await page.mouse.move(to.x - 9, to.y - 9);
  await page.mouse.move(to.x, to.y);
}
async function middle(page: Page, name: string, what: 'img' | 'group') {
  const box = await card(page, name).getByRole(what).first().boundingBox();
  if (!box) throw new Error(`${name} is not in sight`);
  // Centred across the box, but a fixed 40 pixels below its top edge.
  return { x: box.x + box.width / 2, y: box.y + 40 };
}

test('a channel is made, named, given Preview by its key and a row by hand, and deleted after a question', async () => {
  const { page } = await openChurchStudio();
  const { keyboard } = page;
  await page.getByRole('tab', { name: 'Channels' }).click();
  await page.getByRole('button', { name: 'New channel' }).click();
  await card(page, 'Channel 1').getByRole('textbox', { name: 'Channel name' }).fill('Lobby');
  await keyboard.press('Enter');
  const lobby = card(page, 'Lobby');
  await lobby.getByText('Nothing on this channel').waitFor();

  // There is one channel so far, so key 2 has to answer with a message.
  await keyboard.press('Control+Shift+Digit2');
  await page.getByText('There is no channel 2.').waitFor();
  await row(page, 'Amazing Grace').click();
  await keyboard.press('Control+Shift+Digit1');
  await lobby.getByText('Amazing Grace · 1 of 6').waitFor();
  await lobby.getByRole('button', { name: 'Next on Lobby' }).click();
  await lobby.getByText('Amazing Grace · 2 of 6').waitFor();

  // The hint is looked for while the button is still down; letting go is what puts Notices on the
  // channel.
  await drag(page, 'Notices', await middle(page, 'Lobby', 'img'));
  await lobby.getByText('Drop to show it on Lobby').waitFor();
  await page.mouse.up();
  await lobby.getByText('Notices · 1 of 2').waitFor();
  await lobby.getByRole('button', { name: 'Clear' }).click();
  await lobby.getByText('Nothing on this channel').waitFor();

  await lobby.getByRole('button', { name: 'Delete channel' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await lobby.waitFor({ state: 'detached' });
});

test('a loop is filled by rows and Preview, keeps its limits, and is stopped and started', async () => {
  const { page } = await openChurchStudio();
  const { keyboard } = page;
  await page.evaluate(() => orv.channels.create('Lobby'));
  await page.getByRole('tab', { name: 'Channels' }).click();
  const lobby = card(page, 'Lobby');
  const items = () => lobby.getByRole('listitem').locator('.cut').allTextContents();
  await lobby.getByRole('button', { name: 'Add Preview to loop' }).click();
  await page.getByText('Nothing in Preview. Click an item first.').waitFor();

  await row(page, 'À toi la gloire').click();
  await lobby.getByRole('button', { name: 'Add Preview to loop' }).click();
  await expect.poll(items).toEqual(['À toi la gloire']);
  // The row that was clicked is one of them.
  for (const title of ['Notices', 'dawn.jpg']) await row(page, title).click({ modifiers: ['Control'] });
  // Three rows are selected, and dragging one takes them all. They land in the order of the
  // service, not of the clicks: Notices, À toi la gloire, dawn.jpg. The first entry came from
  // Preview, so a title may stand in the loop twice.
  await drag(page, 'Notices', await middle(page, 'Lobby', 'group'));
  await page.mouse.up();
  await expect.poll(items).toEqual(['À toi la gloire', 'Notices', 'À toi la gloire', 'dawn.jpg']);

  const pace = lobby.getByRole('spinbutton', { name: 'Seconds on each slide' });
  await pace.fill('2');
  await keyboard.press('Enter');
  // 2 seconds is under the limit, and the field corrects itself to 3.
  await expect.poll(() => pace.inputValue()).toBe('3');
  await lobby.getByRole('button', { name: 'Start loop' }).click();
  await lobby.getByText(/^Looping · next in/).waitFor();
  await lobby.getByText('À toi la gloire · 1 of 2').waitFor();
  await lobby.getByRole('button', { name: 'Stop loop' }).click();

  await lobby.getByRole('button', { name: 'Remove Notices from the loop' }).focus();
  // One Enter after another works because the focus moves to the entry that takes the place of the
  // removed one. The second place goes first from Notices, then from À toi la gloire, then from
  // dawn.jpg.
  for (const left of [['À toi la gloire', 'À toi la gloire', 'dawn.jpg'], ['À toi la gloire', 'dawn.jpg'], ['À toi la gloire']]) {
    await keyboard.press('Enter');
    await expect.poll(items).toEqual(left);
  }
  // Nothing followed dawn.jpg, so the focus goes to the button that adds to the loop and is not
  // lost.
  await expect.poll(() => page.evaluate(() => document.activeElement?.textContent)).toBe('Add Preview to loop');
  await lobby.getByRole('button', { name: 'Remove À toi la gloire from the loop' }).click();
  await lobby.getByText(/^Nothing to loop yet/).waitFor();
  expect(await lobby.getByRole('button', { name: 'Start loop' }).isDisabled()).toBe(true);
});
