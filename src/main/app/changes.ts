import type { ListName } from '../../bridge/state/library.ts';
import type { Slice } from '../../bridge/state.ts';
import type { SettingKey } from '../../shared/library/settings.ts';
import type { Reasons } from '../base/oncePerTurn.ts';
import type { Written } from '../library/watchWrites.ts';

/** What a part of the program names when it has changed. A slice of the studio's state is the name of what it shows. */
export type Change = Slice | Written | 'language';

/** Where the studio shows a change besides the slice of its name. It is decided here alone: who publishes names only what he changed. */
const ALSO_IN: { readonly [C in Change]?: { slices?: readonly Slice[]; lists?: readonly ListName[] } } = {
  songs: { slices: ['service', 'channels'], lists: ['songs', 'slides'] },
  presentations: { slices: ['service', 'channels'], lists: ['presentations', 'slides'] },
  media: { slices: ['service', 'channels'], lists: ['media', 'slides'] },
  measures: { lists: ['media'] },
  themes: { lists: ['slides'] },
  services: { slices: ['service'], lists: ['slides'] },
  serviceItems: { slices: ['services', 'service'], lists: ['slides'] },
  service: { lists: ['slides'] },
  bibles: { slices: ['service'], lists: ['slides'] },
  layers: { slices: ['layerStarts', 'layerTransport'] },
  // Every slice may hold texts.
  language: { lists: ['slides'] },
};

/** They say which service is open and what its slides look like. */
const SERVICE_SETTINGS: ReadonlySet<SettingKey> = new Set<SettingKey>([
  'show.serviceId',
  'templates.scripture',
  'templates.lyrics',
  'templates.quotation',
]);

export function settingChanges(key: SettingKey): Reasons<Change> {
  if (key === 'backup.folder') return ['settings', 'backups'];
  if (key === 'channels.list') return ['settings', 'channels'];
  // Written every minute, and at each step of a schedule.
  if (key === 'automation.checkedAt' || key === 'automation.log') return ['automation'];
  // They decide which speech model is wanted.
  if (key.startsWith('ai.')) return ['settings', 'ai'];
  return SERVICE_SETTINGS.has(key) ? ['settings', 'service'] : ['settings'];
}

/** What the studio is sent after these changes, and what it then asks for again. */
export function shownIn(changes: ReadonlySet<Change>): { shows(slice: Slice): boolean; lists: ReadonlySet<ListName> } {
  const also = [...changes].flatMap((change) => ALSO_IN[change] ?? []);
  const lists = new Set(also.flatMap((more) => more.lists ?? []));
  const slices = new Set<Change>([...changes, ...also.flatMap((more) => more.slices ?? [])]);
  if (lists.size > 0) slices.add('revisions');
  return { shows: (slice) => slices.has('language') || slices.has(slice), lists };
}
