/*
 * Lists a request for each dialog that can be built, so that a walk through the studio can open
 * them all. Kinds that need to know what they are about get their requests from ABOUT, with ids of
 * the sample church; the rest are derived from BUILT. The compiler sorts the two: a kind is plain
 * when its name alone makes a full request, and ABOUT must have an entry for every other.
 */
import { BUILT, type BuiltDialog, type DialogRequest, type SettingsTab } from '../../src/renderer/kit/dialogRequest.ts';
import { TEMPLATE_KINDS } from '../../src/shared/library/templates.ts';
import { ITEM_IDS } from '../church.ts';

/**
 * Written as a record because the compiler then asks for every tab, which it would not do for an
 * array. Only the keys are used: the nine here become nine settings dialogs.
 */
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
/**
 * Object.keys gives plain strings, and this brings them back to the type of a tab.
 */
const isTab = (name: string): name is SettingsTab => name in SETTINGS_TABS;

/** The kinds that open without being told what they are about. */
type PlainDialog = { [Kind in BuiltDialog]: { kind: Kind } extends DialogRequest<Kind> ? Kind : never }[BuiltDialog];

/** What the others are about in the sample church: one that is missing here does not compile. */
const ABOUT: { [Kind in Exclude<BuiltDialog, PlainDialog>]: readonly DialogRequest<Kind>[] } = {
  song: [null, 'grace'].map((songId) => ({ kind: 'song', songId })),
  theme: [null, 'lake', 'verses'].map((themeId) => ({ kind: 'theme', themeId })),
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
  imported: [{ kind: 'imported', title: 'resources.songsImportedTitle', result: { items: ['Amazing Grace'], warnings: ['…'] } }],
  schedule: [{ kind: 'schedule', target: { kind: 'service', serviceId: 'sunday' }, name: 'Sunday' }],
};

/**
 * Relies on ABOUT holding no plain kind. One that was added there would be left out of the second
 * part of DIALOGS.
 */
const isPlain = (kind: BuiltDialog): kind is PlainDialog => !(kind in ABOUT);

/** Opens every dialog that the studio has. */
export const DIALOGS: readonly DialogRequest<BuiltDialog>[] = [
  ...Object.values(ABOUT).flat(),
  ...BUILT.filter(isPlain).map((kind) => ({ kind })),
];
