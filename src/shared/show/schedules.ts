/*
 * Describes what plays by itself and turns unknown data into that form. A list is cleaned entry by
 * entry, and each entry passes its target, time and Bible text to cleaners of their own. These
 * answer null for what cannot be used; the caller then drops that entry or, where the part is
 * essential, the whole schedule. Apart from that, a target can be matched with the items of a
 * service to find the ids that it plays.
 */
import { cleanChoice, cleanList, cleanOptionalText, cleanText, cleanWhole, partOf } from '../library/cleaning.ts';
import { isWhole } from '../library/isWhole.ts';
import type { ItemDraft, ItemType } from '../library/serviceItems.ts';
import { withoutRepeats } from '../library/withoutRepeats.ts';
import type { PassageRef, VersePoint } from '../scripture/passages.ts';
import { cleanDraft } from './cleanDraft.ts';
import type { ScheduleTime } from './occurrences.ts';
import { validZone } from './zones.ts';

/** What plays by itself, and when. */
export interface Schedule {
  id: string;
  name: string;
  enabled: boolean;
  target: ScheduleTarget;
  when: ScheduleTime;
  destination: 'preview' | 'live';
  slideSeconds: number;
  /** `duration` plays videos and sound for `mediaSeconds`. */
  media: 'duration' | 'end';
  mediaSeconds: number;
  /** The next item of the service, what was live before, or nothing. */
  after: 'next' | 'return' | 'stop';
  /** What it does when another schedule of lower priority plays. */
  interrupt: 'interrupt' | 'wait';
  priority: number;
  /** How long a lower third stays; null leaves it up. */
  overlaySeconds: number | null;
  /** For a computer that lacks the translation. */
  scripture?: ScriptureSnapshot[];
}

/**
 * `kind` decides which other fields exist. Drafts carry their items with them and name no service;
 * the other kinds hold only ids, which are looked up in the items when needed.
 */
export type ScheduleTarget =
  | { kind: 'items'; serviceId: string; itemIds: string[] }
  | { kind: 'section'; serviceId: string; headerId: string }
  | { kind: 'service'; serviceId: string }
  | { kind: 'drafts'; drafts: ItemDraft[] };

/** The words of a passage as they were when the schedule was saved. */
export interface ScriptureSnapshot {
  translation: string;
  passage: PassageRef;
  /** What the slide calls the translation. */
  label: string;
  reference: string;
  verses: { ref: VersePoint; text: string; reference: string }[];
}

export const MAX_SCHEDULES = 200;
export const MAX_SCRIPTURE_SNAPSHOTS = 40;
export const MAX_SNAPSHOT_VERSES = 200;

/**
 * `as const` keeps the exact words as types, while `satisfies` still checks them against the
 * fields of a schedule.
 */
export const DEFAULT_SCHEDULE = {
  enabled: true,
  destination: 'live',
  slideSeconds: 10,
  media: 'end',
  mediaSeconds: 30,
  after: 'stop',
  interrupt: 'wait',
  priority: 0,
  overlaySeconds: 15,
} as const satisfies Partial<Schedule>;

const LONGEST_S = 86_400;

/**
 * Of schedules with the same id the first stays. The limit is applied before bad entries and
 * repeats go, so fewer than 200 can be left of a longer list.
 */
export const cleanSchedules = (value: unknown): Schedule[] => withoutRepeats(cleanList(value, MAX_SCHEDULES, cleanSchedule));

/** Null for one that could never play. */
export function cleanSchedule(raw: unknown): Schedule | null {
  const given = partOf(raw);
  const id = matching(given.id, /^[a-z\d-]+$/i);
  const target = cleanTarget(given.target);
  const when = cleanTime(given.when);
  // Only these three can void a schedule; the other fields fall back to a default or are left out.
  if (!id || !target || !when) return null;
  // Used when the given number is none. For `overlaySeconds` null is a value of its own and is
  // kept, while a missing one becomes 15.
  const { slideSeconds, mediaSeconds, priority, overlaySeconds } = DEFAULT_SCHEDULE;
  const scripture = cleanSnapshots(given.scripture);
  return {
    id,
    name: cleanText(given.name, 120) || id,
    enabled: given.enabled !== false,
    target,
    when,
    destination: cleanChoice(given.destination, ['preview'], 'live'),
    slideSeconds: cleanWhole(given.slideSeconds, 1, 3600, slideSeconds),
    media: cleanChoice(given.media, ['duration'], 'end'),
    mediaSeconds: cleanWhole(given.mediaSeconds, 1, LONGEST_S, mediaSeconds),
    after: cleanChoice(given.after, ['next', 'return'], 'stop'),
    interrupt: cleanChoice(given.interrupt, ['interrupt'], 'wait'),
    priority: cleanWhole(given.priority, -100, 100, priority),
    overlaySeconds: given.overlaySeconds === null ? null : cleanWhole(given.overlaySeconds, 1, LONGEST_S, overlaySeconds),
    ...(scripture.length > 0 && { scripture }),
  };
}

export function cleanTarget(raw: unknown): ScheduleTarget | null {
  const { kind, ...given } = partOf(raw);
  // Comes before the check of the service id, which drafts do not have.
  if (kind === 'drafts') {
    const drafts = cleanList(given.drafts, 200, cleanDraft);
    return drafts.length > 0 ? { kind, drafts } : null;
  }
  const serviceId = cleanId(given.serviceId);
  if (!serviceId) return null;
  if (kind === 'service') return { kind, serviceId };
  if (kind === 'section') {
    const headerId = cleanId(given.headerId);
    return headerId ? { kind, serviceId, headerId } : null;
  }
  // All ids are cleaned before the cut, so that bad ones take no places: an empty id followed by
  // 600 good ones still gives 500.
  const itemIds = cleanList(given.itemIds, Infinity, cleanId).slice(0, 500);
  // An unknown `kind` also gets this far, and ends as null even with good ids.
  return kind === 'items' && itemIds.length > 0 ? { kind, serviceId, itemIds } : null;
}

export const cleanSnapshots = (value: unknown): ScriptureSnapshot[] => cleanList(value, MAX_SCRIPTURE_SNAPSHOTS, cleanSnapshot);

/** The items of a service that the target plays, in their order there. */
export function targetItemIds(target: ScheduleTarget, items: readonly { id: string; type: ItemType }[]): string[] {
  // Headers are taken out here for all kinds alike, so a header that is named among the ids does
  // not play either.
  return targetItems(target, items)
    .filter(({ type }) => type !== 'header')
    .map(({ id }) => id);
}

function targetItems<I extends { id: string; type: ItemType }>(target: ScheduleTarget, items: readonly I[]): readonly I[] {
  switch (target.kind) {
    case 'items':
      // Filtering the service, not the target, gives its order and passes over ids that are gone:
      // c, h1, a becomes a, h1, c.
      return items.filter(({ id }) => target.itemIds.includes(id));
    case 'section': {
      const header = items.findIndex(({ id }) => id === target.headerId);
      // With headers at 1 and 4, the section of the first is the slice from 2 up to 4. After the
      // last header none is found, and the slice runs to the end.
      const next = items.findIndex(({ type }, index) => index > header && type === 'header');
      // A header that is gone gives nothing; without this check, -1 would make the slice start at
      // the first item.
      return header < 0 ? [] : items.slice(header + 1, next < 0 ? undefined : next);
    }
    case 'service':
      return items;
    // Drafts are not part of the service, so there are no ids to give.
    case 'drafts':
      return [];
  }
}

function cleanTime(raw: unknown): ScheduleTime | null {
  const given = partOf(raw);
  const date = cleanDate(given.date);
  const time = matching(given.time, /^(?:[01]\d|2[0-3]):[0-5]\d$/);
  const timeZone = cleanText(given.timeZone, 64);
  const repeat = cleanChoice(given.repeat, ['daily', 'weekly', 'days'], 'once');
  // Going through the seven days sorts them and drops repeats and strangers: 5, 1, 5, 9 and the
  // text '2' become 1, 5.
  const days = [0, 1, 2, 3, 4, 5, 6].filter((day) => Array.isArray(given.days) && given.days.includes(day));
  if (!date || !time || !validZone(timeZone) || (repeat === 'days' && days.length === 0)) return null;
  // Year, month and day have fixed widths, so comparing the texts compares the dates. A last date
  // before the first is dropped, not the schedule; the same day is kept.
  const until = cleanDate(given.until);
  return { date, time, timeZone, repeat, days, until: until && until >= date ? until : null };
}

function cleanSnapshot(raw: unknown): ScriptureSnapshot | null {
  const given = partOf(raw);
  const { start, end } = partOf(given.passage);
  const [first, last] = [cleanVersePoint(start), cleanVersePoint(end)];
  const translation = cleanText(given.translation, 80);
  const verses = cleanList(given.verses, MAX_SNAPSHOT_VERSES, (verse) => {
    const { ref, text, reference } = partOf(verse);
    const point = cleanVersePoint(ref);
    // A verse without a proper place is dropped by itself; the others stay.
    return point && { ref: point, text: cleanText(text, 2000), reference: cleanText(reference, 80) };
  });
  // A snapshot needs both ends of its passage, a translation and at least one verse; its label and
  // reference may be missing.
  if (!first || !last || !translation || verses.length === 0) return null;
  return {
    translation,
    passage: { start: first, end: last },
    label: cleanText(given.label, 40) || translation,
    reference: cleanText(given.reference, 80),
    verses,
  };
}

function cleanVersePoint(raw: unknown): VersePoint | null {
  const { book, chapter, verse } = partOf(raw);
  if (typeof book !== 'string' || !/^[A-Z\d]{3}$/.test(book)) return null;
  return isWhole(chapter) && isWhole(verse) ? { book, chapter, verse } : null;
}

/**
 * Checks the ranges of month and day, not the length of the month: 2026-13-01 fails, but
 * 2026-02-30 passes.
 */
const cleanDate = (value: unknown): string | null => matching(value, /^\d{4}-(?:0[1-9]|1[0-2])-(?:0[1-9]|[12]\d|3[01])$/);

const cleanId = (value: unknown): string | null => matching(value, /^[\w:-]+$/);

/**
 * Tests the text after cleaning and returns that same text, so what is stored is what was matched.
 * The forms are anchored at both ends; otherwise a good piece inside a bad text would do.
 */
function matching(value: unknown, form: RegExp): string | null {
  const text = cleanOptionalText(value, 64);
  return text && form.test(text) ? text : null;
}
