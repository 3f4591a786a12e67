/*
 * Turns values of unknown shape into service items that the rest of the program can rely on.
 * `cleanItem` joins three parts: the plan, the content that belongs to the item's type, and the
 * few fields that depend on that type. Content that an item cannot do without is refused by
 * throwing, whereas optional fields fall back to a default, an empty text or null. The cleaners
 * for plans, attachments and countdowns are exported and can be used without an item around them.
 */
import { failure, mainT } from '../../i18n/said.ts';
import { bookByCode } from '../scripture/books.ts';
import { cleanPassage, type PassageRef } from '../scripture/passages.ts';
import {
  cleanBoolean,
  cleanChoice,
  cleanLines,
  cleanList,
  cleanOptionalText,
  cleanText,
  cleanWhole,
  partOf,
  type Raw,
} from './cleaning.ts';
import { cleanLowerThird } from './lowerThirds.ts';
import { cleanMediaOverrides } from './media.ts';
import type { Attachment, Countdown, ItemContent, ItemDraft, ItemPlan } from './serviceItems.ts';
import { isTimeOfDay } from './serviceTimes.ts';
import type { Quotation } from './templates.ts';
import { cleanLink, cleanUrl } from './webAddress.ts';

const MOST_ATTACHMENTS = 20;
const MOST_COUNTDOWN_MEDIA = 100;

/** An item that goes into a service or is shown at once. It has an id only when it was given one. */
export function cleanItem(value: unknown): ItemDraft & ItemPlan {
  const given = partOf(value);
  const plan = cleanPlan(given);
  // Throws for an unknown type or unusable content, so no half-cleaned item is returned.
  const content = contentOf(given);
  const label = content.type === 'header' ? '' : cleanText(given.label, 200);
  // Headers and lower thirds carry neither a theme nor an automatic advance, even when they were
  // given one.
  const drawn = content.type !== 'header' && content.type !== 'lowerThird';
  // Spreading a false condition adds nothing, so `id` and `label` are absent rather than empty. An
  // advance of 0 has to be caught before `cleanWhole`, whose minimum of 1 would turn "off" into
  // every second.
  return {
    ...(typeof given.id === 'string' && { id: given.id }),
    themeId: drawn && typeof given.themeId === 'string' && given.themeId ? given.themeId : null,
    advanceEverySec: drawn && given.advanceEverySec ? cleanWhole(given.advanceEverySec, 1, 3600, 10) : null,
    ...(label && { label }),
    ...plan,
    ...content,
  };
}

export function cleanPlan(value: unknown): ItemPlan {
  const given = partOf(value);
  const audioRef = partOf(given.audioRef);
  const recording = cleanLink(audioRef.url);
  // Keeps "not planned" (null) apart from a planned length of 0. A number written as text counts
  // as not planned.
  const planned = typeof given.durationSec === 'number' && Number.isFinite(given.durationSec);
  return {
    durationSec: planned ? cleanWhole(given.durationSec, 0, 86_400, 0) : null,
    notes: cleanLines(given.notes, 10_000),
    attachments: cleanAttachments(given.attachments),
    musicKey: cleanOptionalText(given.musicKey, 12),
    audioRef: recording ? { url: recording, name: cleanText(audioRef.name, 200) || mainT()('names.recording') } : null,
    masterItemId: cleanOptionalText(given.masterItemId, 64),
    overridden: given.overridden === true,
  };
}

/**
 * An entry needs both a usable link and a name; a missing key or size does not cost it its place.
 */
export const cleanAttachments = (value: unknown): Attachment[] =>
  cleanList(value, MOST_ATTACHMENTS, (entry) => {
    const given = partOf(entry);
    const url = cleanLink(given.url);
    const name = cleanText(given.name, 200);
    return url && name ? { key: cleanText(given.key, 500), url, name, size: cleanWhole(given.size, 0, 1e12, 0) } : null;
  });

/**
 * Both `time` and `seconds` are filled in whatever the mode, so switching between the modes finds
 * a usable value. Any mode but `for` becomes `until`.
 */
export function cleanCountdown(value: unknown): Countdown {
  const given = partOf(value);
  const time = cleanText(given.time, 5);
  const announcements = mediaIds(given.announcements);
  const music = mediaIds(given.music);
  // The two media lists are left out when empty, and `fadeSec` exists only together with music.
  return {
    mode: cleanChoice(given.mode, ['for'], 'until'),
    time: isTimeOfDay(time) ? time : '10:00',
    seconds: cleanWhole(given.seconds, 1, 86_400, 300),
    label: cleanText(given.label, 80),
    advanceAtZero: cleanBoolean(given.advanceAtZero, true),
    fullscreen: cleanBoolean(given.fullscreen, true),
    ...(announcements.length > 0 && { announcements }),
    ...(music.length > 0 && { music, fadeSec: cleanWhole(given.fadeSec, 0, 60, 8) }),
  };
}

function contentOf(given: Raw): ItemContent {
  const { type } = given;
  switch (type) {
    case 'song':
    case 'presentation':
      return { type, refId: cleanRefId(given.refId) };
    case 'media':
      return { type, refId: cleanRefId(given.refId), overrides: cleanMediaOverrides(given.overrides) };
    case 'scripture':
      return {
        type,
        translation: cleanText(given.translation, 80) || 'KJV',
        passage: cleanKnownPassage(given.passage),
        secondTranslation: cleanOptionalText(given.secondTranslation, 80),
      };
    case 'web':
      return { type, url: cleanUrl(given.url), title: cleanText(given.title, 200) };
    case 'quotation':
      return { type, quotation: cleanQuotation(given.quotation), quoteId: cleanOptionalText(given.quoteId, 64) };
    case 'announcement': {
      const text = cleanLines(given.text, 10_000);
      // The text may keep blanks at its edges, so only the test for emptiness trims it.
      if (!text.trim()) throw failure('errors.announcementEmpty');
      return { type, title: cleanText(given.title, 200), text };
    }
    case 'countdown':
      return { type, countdown: cleanCountdown(given.countdown) };
    case 'lowerThird': {
      const lowerThird = cleanLowerThird(given.lowerThird);
      if (!lowerThird) throw failure('errors.lowerThirdNeedsLine');
      return { type, lowerThird };
    }
    case 'header':
      // A header without a title is not refused but gets a default name.
      return { type, title: cleanText(given.title, 200) || mainT()('names.section') };
    default:
      throw new Error('Unknown item type');
  }
}

/** A code that looks like a book but is none could not be named in any list. */
function cleanKnownPassage(value: unknown): PassageRef {
  const passage = cleanPassage(value);
  // Both ends are looked up, as a passage may begin in a known book and end in an unknown one.
  if (!bookByCode(passage.start.book) || !bookByCode(passage.end.book)) throw new Error('Unknown Bible book');
  return passage;
}

function cleanRefId(value: unknown): string {
  const id = cleanText(value, 64);
  if (!id) throw new Error('The item points at nothing');
  return id;
}

function cleanQuotation(value: unknown): Quotation {
  const given = partOf(value);
  const text = cleanText(given.text, 1000);
  // Only the words are required; the attribution may be empty and the heading null.
  if (!text) throw failure('errors.quotationEmpty');
  return { text, attribution: cleanText(given.attribution, 120), heading: cleanOptionalText(given.heading, 120) };
}

function mediaIds(value: unknown): string[] {
  // An id that is too long is dropped, not shortened, because a shortened one would be a different
  // id.
  const ids = cleanList(value, Number.POSITIVE_INFINITY, (id) => (typeof id === 'string' && id && id.length <= 64 ? id : null));
  // The limit comes after unusable and repeated ids are gone, so these use up none of the 100
  // places. `['a', 7, 'b', 'a']` gives `['a', 'b']`, in the order of first appearance.
  return [...new Set(ids)].slice(0, MOST_COUNTDOWN_MEDIA);
}
