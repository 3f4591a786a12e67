import type { Change } from '../src/main/app/changes.ts';
import { pushState, snapshot } from '../src/main/app/snapshot.ts';
import { ApiBible } from '../src/main/scripture/ApiBible.ts';
import { LicensedVerses } from '../src/main/scripture/LicensedVerses.ts';
import { reuse } from '../src/renderer/kit/reuse.ts';
import { cleanItem } from '../src/shared/library/cleanItem.ts';
import { DEFAULT_THEME_DEF } from '../src/shared/library/themes.ts';
import { cleanLoop } from '../src/shared/show/channels.ts';
import { cleanSchedules } from '../src/shared/show/schedules.ts';
import { compare } from './compare.ts';
import { startHere } from './startHere.ts';

const { parts, desktop, end } = startHere();

const words =
  'Amazing grace, how sweet the sound\nthat saved a wretch like me\n\nI once was lost, but now am found\nwas blind, but now I see';
const sections = Array.from({ length: 6 }, (_, verse) => ({ label: `Verse ${verse}`, type: 'verse' as const, text: words }));
const passage = { start: { book: 'JHN', chapter: 3, verse: 16 }, end: { book: 'JHN', chapter: 3, verse: 18 } };
for (let n = 0; n < 60; n++) parts.themes.put({ id: `theme-${n}`, name: `Theme ${n}`, isDefault: n === 0, def: DEFAULT_THEME_DEF });
for (let n = 0; n < 100; n++) parts.services.put({ id: `service-${n}`, title: `Service ${n}`, scheduledFor: null });
const items = Array.from({ length: 300 }, (_, place) => {
  const id = `item-${place}`;
  // As services are: songs most of all, and readings.
  if (place % 4 === 3) return { ...cleanItem({ type: 'scripture', translation: 'KJV', passage }), id };
  parts.songs.put({ id, title: id, author: null, copyright: null, ccliNumber: null, themeId: null, sections, arrangement: [] });
  return { ...cleanItem({ type: 'song', refId: id }), id };
});
parts.services.setItems('service-0', items);
parts.settings.set('show.serviceId', 'service-0');
const target = { kind: 'service', serviceId: 'service-0' } as const;
const schedules = Array.from({ length: 200 }, (_, n) => ({
  id: `schedule-${n}`,
  target,
  when: { date: '1970-01-01', time: `${String(n % 24).padStart(2, '0')}:${(n % 4) * 15 || '00'}`, timeZone: 'UTC', repeat: 'daily' },
}));
parts.settings.set('automation.schedules', cleanSchedules(schedules));
for (let n = 0; n < 3; n++) {
  const id = parts.channels.create(`Channel ${n}`);
  parts.channels.setLoop(id, cleanLoop({ items: items.slice(0, 50) }));
  await parts.channels.startLoop(id);
}

// 300 items, 100 services, 60 themes, 200 schedules and three channels are to take less than 10 ms: more than 100 a second.
const built = snapshot(parts);
compare(
  'build the state of the studio',
  () => snapshot(parts),
  () => structuredClone(built),
);
// The studio is to take a push that changes nothing in less than 4 ms.
compare(
  'take a state that is the same',
  () => reuse(built, structuredClone(built)),
  () => structuredClone(built),
);

// A report of one output is to cost a tenth of a push of everything, from the program's parts into the studio's store.
let inStudio = built;
desktop.studio.page.send = (_channel, changes) => {
  inStudio = reuse(inStudio, { ...inStudio, ...structuredClone(Object(changes)) });
};
const push = (change: Change) => () => {
  pushState(parts, new Set([change]));
  return inStudio;
};
compare('push a frame rate, not everything', push('outputStatus'), push('language'));

// 2,000 licensed Bibles are to make no push more than 2 ms longer: neither of the service, which names its passages, nor of everything.
const listed = Array.from({ length: 2000 }, (_, n) => ({ id: `bible-${n}`, abbreviation: `B${n}`, name: `Bible ${n}`, language: 'eng' }));
new LicensedVerses(parts.db).putBibles(listed, new Date().toISOString());
const access = { key: 'none' };
const licensed = new ApiBible({ access, address: '', reports: '', db: parts.db, clock: parts.clock, onTranslationsChanged() {} });
let sent = '';
desktop.studio.page.send = (_channel, changes) => {
  sent = JSON.stringify(changes);
};
for (const change of ['service', 'language'] as const) {
  const pushWith = (source: ApiBible | null) => () => {
    parts.bibles.useLicensed(source);
    pushState(parts, new Set([change]));
    return sent;
  };
  compare(`push the ${change} with many Bibles`, pushWith(licensed), pushWith(null));
}

end();
