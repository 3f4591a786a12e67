import type { DialogKind, DialogRequest, SettingsTab } from '../../src/renderer/kit/dialogRequest.ts';
import { TEMPLATE_KINDS } from '../../src/shared/library/templates.ts';
import { ITEM_IDS } from '../church.ts';

const SETTINGS_TABS: Record<SettingsTab, true> = {
  outputs: true,
  layers: true,
  production: true,
  ai: true,
  remote: true,
  midi: true,
  library: true,
  appearance: true,
  language: true,
};
const isTab = (name: string): name is SettingsTab => name in SETTINGS_TABS;

/** Every dialog that the studio has, as it opens for the sample church: a kind that is missing here does not compile. */
export const DIALOGS: { [Kind in DialogKind]: readonly DialogRequest<Kind>[] } = {
  song: [null, 'grace'].map((songId) => ({ kind: 'song', songId })),
  theme: [null, 'lake'].map((themeId) => ({ kind: 'theme', themeId })),
  template: [
    { kind: 'template', themeId: 'band', templateKind: 'lyrics' },
    ...TEMPLATE_KINDS.map((templateKind) => ({ kind: 'template', themeId: null, templateKind }) as const),
  ],
  slides: [null, 'sermon'].map((presentationId) => ({ kind: 'slides', presentationId })),
  media: ['dawn', 'film', 'bell'].map((mediaId) => ({ kind: 'media', mediaId })),
  picture: [{ kind: 'picture', mediaId: 'dawn' }],
  rename: [
    { kind: 'rename', target: 'item', id: 'notices' },
    { kind: 'rename', target: 'media', id: 'dawn', fileName: 'dawn.jpg' },
  ],
  deleteMedia: [['dawn'], ['dawn', 'film']].map((ids) => ({ kind: 'deleteMedia', ids })),
  item: ITEM_IDS.map((itemId) => ({ kind: 'item', itemId })),
  serviceDetails: [{ kind: 'serviceDetails', serviceId: 'sunday' }],
  settings: Object.keys(SETTINGS_TABS)
    .filter(isTab)
    .map((tab) => ({ kind: 'settings', tab })),
  stageLayouts: [{ kind: 'stageLayouts', layoutId: null }],
  cleanup: [{ kind: 'cleanup' }],
  backups: [{ kind: 'backups' }],
  bibleLibrary: [{ kind: 'bibleLibrary' }],
  notes: [{ kind: 'notes' }],
  broadcast: [{ kind: 'broadcast' }],
  services: [{ kind: 'services', sessionId: null }],
  store: [{ kind: 'store' }],
  team: [{ kind: 'team' }],
  shortcuts: [{ kind: 'shortcuts' }],
  imported: [{ kind: 'imported', title: '…', result: { items: ['Amazing Grace'], warnings: ['…'] } }],
  schedule: [{ kind: 'schedule', target: { kind: 'service', serviceId: 'sunday' }, name: 'Sunday' }],
};
