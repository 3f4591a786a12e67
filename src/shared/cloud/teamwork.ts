import type { Translator } from '../../i18n/translator.ts';
import type { LockHolder } from '../library/itemDescriptions.ts';

/** Another computer that has the same service open. */
export interface PresenceEntry {
  memberId: string;
  device: string;
  /** Of the person. */
  name: string;
  activity: 'viewing' | 'editing' | 'presenting';
}

/** `service` keeps the order of a whole service, `service_item` one item. */
export type LockKind = 'service' | 'service_item';

/** What somebody else keeps from being changed meanwhile. */
export interface LockEntry {
  kind: LockKind;
  id: string;
  holder: LockHolder;
  /** As ISO 8601 writes it. */
  expiresAt: string;
}

export type LockAnswer = { ok: true } | { ok: false; holder: LockHolder };

/** With the computer, for somebody who works at several. */
export const lockHolder = (t: Translator, { name, device }: LockHolder): string => (device ? t('studio.holderOn', { name, device }) : name);

export interface Campus {
  id: string;
  name: string;
}

/** What became of the items of a master service on its way to the campuses. */
export interface CampusPushResult {
  campuses: number;
  added: number;
  updated: number;
  removed: number;
  /** Changed at their campus. */
  kept: number;
}
