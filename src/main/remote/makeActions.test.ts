/*
 * Runs the actions against a real show and a real gate, set up once for all tests here, and reads
 * the result off the screens. Each test thus finds the show as the one before left it. Only the
 * change of a song's key is caught and noted instead of carried out.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openChurch } from '../../../test/church.ts';
import { makeShow } from '../../../test/makeShow.ts';
import { onScreens } from '../../../test/onScreens.ts';
import { TestClock } from '../../../test/TestClock.ts';
import type { Team } from '../../shared/cloud/checks.ts';
import type { Raw } from '../../shared/library/cleaning.ts';
import type { ApiAction } from '../../shared/remote/actions.ts';
import { layerAnswers } from '../app/layers.ts';
import { noParts } from '../app/parts.ts';
import { showAnswers } from '../app/show.ts';
import { CallGate } from '../cloud/CallGate.ts';
import { makeActions } from './makeActions.ts';

let church: Awaited<ReturnType<typeof openChurch>>;
let act: (action: ApiAction, args?: Raw) => Promise<void>;
let screens: () => object;
const keys: unknown[] = [];
beforeAll(async () => {
  const folder = mkdtempSync(join(tmpdir(), 'orvella-actions-'));
  church = await openChurch(folder, new TestClock());
  // Registered here, where the folder is known. The church closes before its folder is deleted.
  afterAll(() => {
    church.close();
    rmSync(folder, { recursive: true });
  });
  const { show, layers } = makeShow(church);
  const parts = Object.assign(noParts(), { show, layers });
  // Placed last among the answers, so it holds whatever the others bring. It notes what the action
  // passes on after checking.
  const setMusicKey = (_item: unknown, key: unknown) => keys.push(key);
  const answers = { ...showAnswers(parts), ...layerAnswers(parts), 'services.setMusicKey': setMusicKey };
  // An owner with nothing locked, so that the gate has no reason of the team's to refuse.
  const team: Team = { role: () => 'owner', lockedBy: () => null, serviceOf: () => 'sunday', openService: () => 'sunday' };
  const run = makeActions({ gate: new CallGate({ team, answers }), show });
  act = (action, args) => run('phone', action, args);
  screens = () => onScreens(layers.get());
});

test('a phone runs the show by short names', async () => {
  // The index is text and not a number, so the first slide is taken.
  await act('live', { itemId: 'speaker', index: '1' });
  // The action passes the text on as it is; the answer behind the gate makes `Car 12` of it.
  await act('message', { text: ' Car\n12 ', style: 'ticker' });
  await act('clock');
  expect(screens()).toEqual({ lowerThird: 'Ana Souza\nGuest speaker', messages: 'Car 12', props: 'clock 24h' });
  await act('clear-layer', { layer: 'lowerThird' });
  await act('clock', { on: false });
  await act('black');
  // Black fills the logo layer and leaves the message where it is.
  expect(screens()).toEqual({ messages: 'Car 12', logo: '#000000' });

  await act('live', { itemId: 'soon' });
  await act('countdown-subtract', { seconds: 30 });
  // Thirty seconds less than 300 gives 270.
  expect(screens()).toMatchObject({ props: 'to 270' });
  await act('clear');
  expect(screens()).toEqual({});

  // `d#` is passed on under its other name, `Eb`, and an empty key as null.
  for (const key of ['d#', '']) await act('set-key', { itemId: 'grace', key });
  expect(keys).toEqual(['Eb', null]);
});

// No countdown is live because the test before ended with `clear`. The refused key is quoted with
// its first 12 characters only.
test.each<[ApiAction, object, string]>([
  ['live', {}, 'live needs an itemId'],
  ['preview', { itemId: 'gone' }, 'That item is no longer in the service'],
  ['clear-layer', { layer: 'stage' }, 'Unknown layer "stage"'],
  ['countdown-add', {}, 'No countdown is live'],
  ['set-key', { itemId: 'grace', key: 'H minor, perhaps' }, '"H minor, per" is not a key'],
])('%s with %j is refused', async (action, args, refusal) => {
  await expect(act(action, { ...args })).rejects.toThrow(refusal);
});
