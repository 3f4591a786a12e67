import type { PlainKey } from '../../i18n/keys.ts';
import type { Translator } from '../../i18n/translator.ts';

/** Of a church's team, the highest first. */
export const ROLES = ['owner', 'admin', 'editor', 'operator', 'viewer'] as const;
export type Role = (typeof ROLES)[number];

export const ROLE_RANK: Record<Role, number> = { owner: 5, admin: 4, editor: 3, operator: 2, viewer: 1 };

export const ROLE_NAMES: Record<Role, PlainKey> = {
  owner: 'roles.owner',
  admin: 'roles.admin',
  editor: 'roles.editor',
  operator: 'roles.operator',
  viewer: 'roles.viewer',
};

/** The least role that may do it. */
export const ACTION_ROLE = {
  'library.create': 'operator',
  'library.edit': 'operator',
  'library.delete': 'editor',
  'service.create': 'editor',
  'service.edit': 'operator',
  'service.delete': 'editor',
  'service.push': 'editor',
} as const satisfies Record<string, Role>;
export type Action = keyof typeof ACTION_ROLE;

/** What is shared, as the refusals name it. */
export const KIND_KEY = {
  song: 'Songs',
  theme: 'Themes',
  presentation: 'Presentations',
  media: 'Media',
  template: 'Messages',
  stage_layout: 'StageLayouts',
  service: 'Services',
  service_item: 'ServiceItems',
  setting: 'Settings',
} as const;
export type SharedKind = keyof typeof KIND_KEY;

/** A role that is not known here, as that of a newer version, may do nothing. */
export function atLeast(role: string, least: Role): boolean {
  const rank = ROLES.find((known) => known === role);
  return rank !== undefined && ROLE_RANK[rank] >= ROLE_RANK[least];
}

export const can = (role: string, action: Action): boolean => atLeast(role, ACTION_ROLE[action]);

export function refusalKey(action: Action, kind: SharedKind) {
  if (action === 'service.push') return 'refusals.pushServices';
  if (action === 'service.create' && kind === 'service') return 'refusals.createServices';
  return `refusals.${verbOf(action)}${KIND_KEY[kind]}` as const;
}

function verbOf(action: Action): 'add' | 'change' | 'delete' {
  if (action.endsWith('.delete')) return 'delete';
  return action.endsWith('.edit') ? 'change' : 'add';
}

/** Why somebody may not do it: "Only an Editor or above can delete songs." */
export const refusal = (t: Translator, action: Action, kind: SharedKind): string =>
  t(refusalKey(action, kind), { role: t(ROLE_NAMES[ACTION_ROLE[action]]) });
