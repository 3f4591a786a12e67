import { expect, test } from 'vitest';
import { openChurch } from '../../../test/church.ts';
import { beforeStart, emptyFolder, studioPage } from '../../../test/startProgram.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { cleanItem } from '../../shared/library/cleanItem.ts';
import { cleanSchedules } from '../../shared/show/schedules.ts';
import { start } from './start.ts';

test('a schedule takes the words of its passages along, but none that only this computer may show', async () => {
  const folder = emptyFolder();
  const church = await openChurch(folder, new TestClock());
  const verse = { book: 'JHN', chapter: 3, verse: 16 };
  const licensed = { type: 'scripture', translation: 'api:niv', secondTranslation: 'KJV', passage: { start: verse, end: verse } };
  church.services.setItems('sunday', [...church.services.items('sunday'), { ...cleanItem(licensed), id: 'licensed' }]);
  church.close();
  const given = beforeStart(undefined, folder);
  const { settings } = start(given);
  const orv = studioPage(given.desktop);
  const schedule = (id: string, itemId: string) => ({
    id,
    target: { kind: 'items', serviceId: 'sunday', itemIds: [itemId] },
    when: { date: '1970-01-02', time: '09:00', timeZone: 'UTC', repeat: 'once' },
  });

  // The item before the passage: it may follow.
  await orv.settings.set(
    'automation.schedules',
    cleanSchedules([schedule('a', 'speaker'), schedule('b', 'licensed'), schedule('c', 'grace')]),
  );
  const words = () =>
    settings.get('automation.schedules').map(({ scripture = [] }) => scripture.map(({ label, reference }) => `${label} ${reference}`));
  expect(words()).toEqual([['KJV Acts 8:36–38', 'WEB Acts 8:36–38'], ['KJV John 3:16'], []]);
  // The studio would get them again at each change of a setting.
  const shown = (await orv.getState()).settings['automation.schedules'];
  expect(shown.filter(({ scripture }) => scripture)).toEqual([]);
  await orv.history.undo();
  expect((await orv.getState()).automation.upcoming).toEqual([]);
});
