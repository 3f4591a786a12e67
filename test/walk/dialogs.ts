import type { BuiltDialog, DialogRequest, SettingsTab } from '../../src/renderer/kit/dialogRequest.ts';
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
export const DIALOGS: { [Kind in BuiltDialog]: readonly DialogRequest<Kind>[] } = {
  song: [null, 'grace'].map((songId) => ({ kind: 'song', songId })),
  media: ['dawn', 'film', 'bell'].map((mediaId) => ({ kind: 'media', mediaId })),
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
  cleanup: [{ kind: 'cleanup' }],
  shortcuts: [{ kind: 'shortcuts' }],
  imported: [{ kind: 'imported', title: 'resources.songsImportedTitle', result: { items: ['Amazing Grace'], warnings: ['…'] } }],
};
