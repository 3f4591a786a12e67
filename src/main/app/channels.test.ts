import { expect, test } from 'vitest';
import { openChurch } from '../../../test/church.ts';
import { later } from '../../../test/later.ts';
import { onScreens } from '../../../test/onScreens.ts';
import { emptyFolder, outputPage, startProgram, studioPage } from '../../../test/startProgram.ts';
import { TestClock } from '../../../test/TestClock.ts';
import type { OrvOutput } from '../../bridge/orvOutput.ts';
import { cleanItem } from '../../shared/library/cleanItem.ts';

const notice = (text: string) => ({ draft: cleanItem({ type: 'announcement', text }) });

/** The sample church with a hall, and a lobby that has a channel of its own and comes first in the list of screens. */
async function openTwoRooms() {
  const folder = emptyFolder();
  (await openChurch(folder, new TestClock())).close();
  const program = await startProgram(undefined, folder);
  const orv = studioPage(program.desktop);
  await orv.outputs.create();
  const [lobbyId = '', hallId = ''] = (await orv.getState()).outputs.map(({ id }) => id);
  await orv.outputs.update(hallId, { enabled: true, mode: 'window' });
  const channel = await orv.channels.create('');
  await orv.outputs.update(lobbyId, { channel, themeId: 'lake' });
  const [lobby, hall] = [outputPage(program.desktop, lobbyId), outputPage(program.desktop, hallId)];
  return { ...program, orv, channel, lobbyId, lobby, hall };
}

const words = async (page: OrvOutput) => onScreens(await page.getLayers()).slide;

test('the lobby loops announcements while the hall sings, and goes on after a restart', async () => {
  const { orv, channel, clock, lobbyId, lobby, hall, folder, quit } = await openTwoRooms();
  for (const text of ['Picnic', 'Choir']) await orv.channels.addToLoop(channel, notice(text));
  await orv.channels.startLoop(channel);
  const pushed: unknown[] = [];
  lobby.onLayers((layers) => pushed.push(layers));

  await orv.show.liveAt('gloire', 0);
  expect(await words(lobby)).toBe('Picnic');
  expect(await words(hall)).toContain('À toi la gloire');
  expect(pushed).toEqual([]);
  // While the computer sleeps: a page that is awake and silent for so long would be taken for dead.
  clock.sleep(10_000);
  await new Promise<void>(later);
  expect(await words(lobby)).toBe('Choir');
  expect(await words(hall)).toContain('À toi la gloire');

  await quit();
  const again = await startProgram(undefined, folder);
  expect(await words(outputPage(again.desktop, lobbyId))).toBe('Picnic');
});

test('a film in both rooms sounds in the hall alone, and leaves only the lobby when it is over there', async () => {
  const { orv, channel, lobby, hall } = await openTwoRooms();
  const film = { serviceItemId: 'baptism' };
  await orv.show.goLive(film);
  await orv.channels.show(channel, film);
  const media = async () => [(await lobby.getLayers()).media, (await hall.getLayers()).media];
  const [there, here] = await media();
  expect([there?.audible, here?.audible]).toEqual([false, true]);

  if (there?.kind === 'video') lobby.mediaEnded('media', there.mediaUrl);
  expect(await media()).toEqual([null, here]);
});

test('a deleted channel gives its screen back to the service, and one that is gone cannot be chosen', async () => {
  const { orv, channel, lobbyId, lobby } = await openTwoRooms();
  await orv.channels.addToLoop(channel, { serviceItemId: 'grace' });
  expect((await orv.getState()).channels).toMatchObject([{ name: 'Channel 1', loopTitles: ['Amazing Grace'] }]);
  await orv.channels.show(channel, notice('Picnic'));
  await orv.show.goLive(notice('Welcome'));

  await orv.channels.remove(channel);
  expect(await words(lobby)).toBe('Welcome');
  await expect(orv.outputs.update(lobbyId, { channel })).rejects.toThrow('That channel no longer exists.');
  await expect(orv.channels.show(channel, JSON.parse('{}'))).rejects.toThrow('Nothing to show');
});
