/*
 * Turns an item of a service into what a list shows of it: title, subtitle, number of slides and
 * whether something is missing. `describeItem` takes the words for the item's type from `wordsOf`,
 * which looks up songs, presentations and files by their id and reads the other types from the
 * item itself. Start time and holder stay null here, since they depend on the whole service;
 * `describeService` sets them.
 */
import { mainT } from '../../../i18n/said.ts';
import type { Translator } from '../../../i18n/translator.ts';
import { cleanText } from '../../../shared/library/cleaning.ts';
import type { ItemDescription } from '../../../shared/library/itemDescriptions.ts';
import { formatSeconds } from '../../../shared/library/lengths.ts';
import { type ItemDraft, itemPlan } from '../../../shared/library/serviceItems.ts';
import type { PassageRef } from '../../../shared/scripture/passages.ts';
import { splitPages } from '../../../shared/show/songPages.ts';
import type { MediaRepo } from '../media/MediaRepo.ts';
import type { PresentationsRepo } from './PresentationsRepo.ts';
import type { SongsRepo } from './SongsRepo.ts';

export interface DescribeSources {
  songs: SongsRepo;
  presentations: PresentationsRepo;
  media: MediaRepo;
  bibles: {
    /** "KJV" */
    label(translation: string): string;
    /** "John 3:16" */
    reference(passage: PassageRef): string;
  };
}

/**
 * The two flags may be left out, which means false.
 */
type Words = Pick<ItemDescription, 'title' | 'subtitle' | 'slideCount' | 'mediaKind'> & { missing?: boolean; downloading?: boolean };

export function describeItem<Item extends ItemDraft>(item: Item, sources: DescribeSources, t = mainT()): ItemDescription<Item> {
  const words = wordsOf(item, sources, t);
  // The order counts: `words` overrides the two flags above it, and the title below overrides the
  // one in `words`. A label replaces the title even when the record is gone; an empty label does
  // not, and a header keeps its own title.
  return {
    item,
    missing: false,
    downloading: false,
    ...words,
    title: (item.type !== 'header' && item.label) || words.title,
    plan: itemPlan(item),
    startsAt: null,
    lockedBy: null,
  };
}

function wordsOf(item: ItemDraft, { songs, presentations, media, bibles }: DescribeSources, t: Translator): Words {
  // No slides and `missing` go together, whether the record is gone or only its file cannot be
  // shown.
  const gone = (title: string, subtitle = t('describe.missing')) => ({ title, subtitle, slideCount: 0, missing: true });

  switch (item.type) {
    case 'song': {
      const song = songs.outline(item.refId);
      if (!song) return gone(t('describe.songGone'));
      const { title, author, slideCount } = song;
      return { title, subtitle: author || t('describe.song'), slideCount };
    }
    case 'presentation': {
      const presentation = presentations.summary(item.refId);
      if (!presentation) return gone(t('describe.presentationGone'));
      const { title, source, slideCount } = presentation;
      return { title, subtitle: source === 'pptx' ? 'PowerPoint' : t('describe.presentation'), slideCount };
    }
    case 'media': {
      const file = media.get(item.refId);
      if (!file) return gone(t('describe.fileGone'));
      const { fileName, kind, missing, downloading, unshowable } = file;
      // A file on its way is missing as well, so `downloading` is looked at only here. The record
      // is still there, so its file name stays the title.
      if (missing) return { ...gone(fileName, t(downloading ? 'describe.downloading' : 'describe.fileMissing')), downloading };
      if (unshowable) return gone(fileName, t('describe.unshowable'));
      return { title: fileName, subtitle: t(`describe.${kind}`), slideCount: 1, mediaKind: kind };
    }
    case 'scripture': {
      const { passage, translation, secondTranslation } = item;
      const { start, end } = passage;
      // Verses can be counted from their numbers only within one chapter: 3:16–18 gives 18 - 16 +
      // 1 = 3. How many verses a chapter has is not known here, so 3:36–4:2 counts as 1.
      const oneChapter = start.book === end.book && start.chapter === end.chapter;
      return {
        title: bibles.reference(passage),
        subtitle: [translation, secondTranslation].flatMap((id) => (id ? bibles.label(id) : [])).join(' · '),
        slideCount: Math.max(1, oneChapter ? end.verse - start.verse + 1 : 0),
      };
    }
    case 'quotation': {
      const { attribution, text } = item.quotation;
      return { title: attribution || cleanText(text, 60), subtitle: t('describe.quotation'), slideCount: 1 };
    }
    case 'announcement': {
      // Trimmed before it is split, or a blank line at the start would leave the title empty.
      const [firstLine] = item.text.trim().split('\n');
      return {
        title: item.title || cleanText(firstLine, 60),
        subtitle: t('describe.announcement'),
        slideCount: splitPages(item.text).length,
      };
    }
    case 'web':
      return { title: item.title || item.url, subtitle: t('describe.webPage'), slideCount: 1 };
    case 'countdown': {
      const { label, mode, time, seconds } = item.countdown;
      const subtitle = mode === 'until' ? t('describe.until', { time }) : formatSeconds(seconds);
      return { title: label || t('describe.countdown'), subtitle, slideCount: 1 };
    }
    // Only divides the list, so it has no slides, yet it is not missing.
    case 'header':
      return { title: item.title, subtitle: t('describe.section'), slideCount: 0 };
    case 'lowerThird': {
      const { line1, line2 } = item.lowerThird;
      return { title: line1, subtitle: [t('describe.lowerThird'), line2].filter(Boolean).join(' · '), slideCount: 1 };
    }
  }
}
