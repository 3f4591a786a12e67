import type { PassageRef } from '../scripture/passages.ts';
import type { LowerThird } from './lowerThirds.ts';
import type { MediaSettings } from './media.ts';
import type { Quotation } from './templates.ts';

export const ITEM_TYPES = [
  'song',
  'presentation',
  'media',
  'scripture',
  'web',
  'quotation',
  'announcement',
  'countdown',
  'lowerThird',
  'header',
] as const;
export type ItemType = (typeof ITEM_TYPES)[number];

/** A link; files that were uploaded have a key as well. */
export interface Attachment {
  key: string;
  url: string;
  name: string;
  /** Bytes. */
  size: number;
}

/** What is planned for an item, beside what it shows. */
export interface ItemPlan {
  durationSec: number | null;
  notes: string;
  attachments: Attachment[];
  /** The key that the band plays in. */
  musicKey: string | null;
  /** The recording that the band learns from. */
  audioRef: { url: string; name: string } | null;
  /** The item of the master service that this one was copied from. */
  masterItemId: string | null;
  /** The copy was changed at its campus. */
  overridden: boolean;
}

export const itemPlan = (item: Partial<ItemPlan>): ItemPlan => ({
  durationSec: item.durationSec ?? null,
  notes: item.notes ?? '',
  attachments: item.attachments ?? [],
  musicKey: item.musicKey ?? null,
  audioRef: item.audioRef ?? null,
  masterItemId: item.masterItemId ?? null,
  overridden: item.overridden ?? false,
});

export interface Countdown {
  /** Of a length, or up to a time of day. */
  mode: 'for' | 'until';
  /** "9:30" */
  time: string;
  seconds: number;
  label: string;
  /** Goes on to the next item at zero. */
  advanceAtZero: boolean;
  fullscreen: boolean;
  /** Pictures and films that are shown meanwhile. */
  announcements?: string[];
  /** Sounds that are played meanwhile. */
  music?: string[];
  /** How long the music takes to end; only with music. */
  fadeSec?: number;
}

/** What an item shows. `refId` is the id of a record of the library. */
export type ItemContent =
  | { type: 'song' | 'presentation'; refId: string }
  /** `overrides` are this item's changes to how its file plays. */
  | { type: 'media'; refId: string; overrides: Partial<MediaSettings> }
  | { type: 'scripture'; translation: string; passage: PassageRef; secondTranslation: string | null }
  | { type: 'web'; url: string; title: string }
  /** Never stored in a service: it is shown from the saved quotes, or as it was heard. */
  | { type: 'quotation'; quotation: Quotation; quoteId: string | null }
  | { type: 'announcement'; title: string; text: string }
  | { type: 'countdown'; countdown: Countdown }
  | { type: 'lowerThird'; lowerThird: LowerThird }
  /** A line of the plan, without slides. */
  | { type: 'header'; title: string };

interface ItemLook {
  /** Null shows it in the default theme. */
  themeId: string | null;
  /** Shows its next slide by itself after so long. */
  advanceEverySec: number | null;
  /** The operator's own name for it. */
  label?: string;
}

/** As the studio makes one; it may be shown without being in a service. */
export type ItemDraft = ItemLook & Partial<ItemPlan> & ItemContent & { id?: string };

export type ServiceItem = ItemLook & ItemPlan & ItemContent & { id: string };
