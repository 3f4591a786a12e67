import { SaidError } from '../../i18n/said.ts';
import { partOf } from '../library/cleaning.ts';
import type { LockHolder } from '../library/itemDescriptions.ts';
import { type Action, can, type Role, refusal, type SharedKind } from './permissions.ts';
import { type LockKind, lockHolder } from './teamwork.ts';

/** What a check wants to know. Asked for at every call: a lock that is let go of holds nobody up any more. */
export interface Team {
  /** Of the person who is signed in on this computer. */
  role(): Role;
  /** Who edits it on another computer. */
  lockedBy(kind: LockKind, id: string): LockHolder | null;
  /** Null when there is no such item. */
  serviceOf(itemId: string): string | null;
  /** The service that is open in the studio. */
  openService(): string | null;
}

/** Fails when a call may not be done. Its arguments are as they came, so each is `unknown`. */
export type Check = (team: Team, ...args: readonly unknown[]) => void;

export const free: Check = () => {};

export const may =
  (action: Action, kind: SharedKind): Check =>
  (team) =>
    requireRole(team, action, kind);

/** What has no id yet is added. */
export const saves =
  (kind: SharedKind): Check =>
  (team, record) =>
    requireRole(team, typeof partOf(record).id === 'string' ? 'library.edit' : 'library.create', kind);

export const changesService: Check = (team, id) => {
  requireRole(team, 'service.edit', 'service');
  requireFree(serviceHolder(team, typeof id === 'string' ? id : team.openService()));
};

/** Whatever the arguments say. */
export const changesOpenService: Check = (team) => changesService(team);

export const removesService: Check = (team, id) => {
  requireRole(team, 'service.delete', 'service');
  requireFree(serviceHolder(team, typeof id === 'string' ? id : null));
};

/** Takes the item or its id. */
export const changesItem: Check = (team, item) => requireItem(team, item, null);

/** Moving and removing change the order of the service: that of the open one when the item is gone. */
export const movesItem: Check = (team, item) => requireItem(team, item, team.openService());

export const movesItems: Check = (team, items) => {
  if (!Array.isArray(items)) return;
  const open = team.openService();
  for (const item of items) requireItem(team, item, open);
};

/** A lock keeps others from changing something: only who may change it himself takes one. */
export const locks: Check = (team, kind) => requireRole(team, 'service.edit', kind === 'service' ? 'service' : 'service_item');

function requireRole(team: Team, action: Action, kind: SharedKind): void {
  if (!can(team.role(), action)) throw new SaidError((t) => refusal(t, action, kind));
}

function requireFree(holder: LockHolder | null): void {
  if (holder) throw new SaidError((t) => t('studio.beingEditedTryAgain', { who: lockHolder(t, holder) }));
}

/** Whoever holds a service holds each of its items. `otherwise` is the service of an item that is not known. */
function requireItem(team: Team, item: unknown, otherwise: string | null): void {
  requireRole(team, 'service.edit', 'service_item');
  const given = typeof item === 'string' ? item : partOf(item).id;
  const id = typeof given === 'string' ? given : '';
  requireFree(team.lockedBy('service_item', id) ?? serviceHolder(team, team.serviceOf(id) ?? otherwise));
}

const serviceHolder = (team: Team, id: string | null): LockHolder | null => (id === null ? null : team.lockedBy('service', id));
