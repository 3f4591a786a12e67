/*
 * Turns the bytes of a PowerPoint file into a draft presentation with its media and the operator's
 * warnings. The presentation part gives the list of slides and the deck context that they share;
 * `buildSlides` makes a draft of each slide it can read, and `cleanPresentation` then brings the
 * drafts to what can be stored. Warnings gather in one array along the way and become text at the
 * end. Media are listed after the cleaning, because only the cleaned slides tell which keys are
 * still in use.
 */
import { randomUUID } from 'node:crypto';
import { mainT } from '../../../i18n/said.ts';
import { cleanPresentation, MOST_SLIDES, type Presentation } from '../../../shared/library/presentations.ts';
import { MOST_ELEMENTS } from '../../../shared/library/slideDocs.ts';
import { reasonOf } from '../../base/reasonOf.ts';
import { attr, child, children, find, textContent } from '../xml.ts';
import { buildSlide } from './buildSlide.ts';
import { loadMaster, loadPart, loadRelated, type MasterInfo } from './loadPart.ts';
import { type DraftMedia, MediaStore } from './MediaStore.ts';
import { PptxPackage } from './PptxPackage.ts';
import { placeSlide } from './placing.ts';
import type { DeckContext, DraftSlide } from './slideContext.ts';
import { readListStyle } from './textProps.ts';
import { listWarnings, type Warning } from './warnings.ts';

/** A presentation whose slides name their pictures and films by the keys of its media. */
export interface PresentationDraft extends Pick<Presentation, 'title' | 'slides'> {
  media: DraftMedia[];
  /** For the operator: what is not as in PowerPoint. */
  warnings: string[];
}

/**
 * Keeps the position in PowerPoint beside the draft, since the index in the list of built slides
 * shifts as soon as one is left out.
 */
interface NumberedSlide {
  number: number;
  draft: DraftSlide;
}

/** PowerPoint's own title for a presentation that nobody gave one, in the languages of this program. */
const NO_TITLES: ReadonlySet<string> = new Set([
  'PowerPoint Presentation',
  'Présentation PowerPoint',
  'Presentación de PowerPoint',
  'Apresentação do PowerPoint',
]);
/**
 * Covers `.pptx`, `.ppsm` or `.POTX`, but not the older `.ppt` without a final letter.
 */
const ENDINGS = /\.(?:ppt|pps|pot)[xm]$/i;

/** What can be shown of a PowerPoint file. A slide that cannot be read is left out; a file that is none fails. */
export async function importPptx(
  bytes: Uint8Array,
  fileName: string,
  { keepVideo }: Pick<DeckContext, 'keepVideo'>,
): Promise<PresentationDraft> {
  const t = mainT();
  const warnings: Warning[] = [];
  const pkg = await PptxPackage.open(bytes, fileName);
  const path = pkg.presentationPath();
  const root = pkg.xml(path);
  const deck: DeckContext = {
    ...placeSlide(child(root, 'p:sldSz')),
    pkg,
    media: new MediaStore(pkg),
    keepVideo,
    defaultTextStyle: readListStyle(child(root, 'p:defaultTextStyle')),
  };

  const wanted = children(child(root, 'p:sldIdLst'), 'p:sldId');
  const most = MOST_SLIDES;
  if (wanted.length > most) {
    warnings.push({ slide: null, message: t('importMain.pptxSlidesLeftOut', { count: wanted.length - most, most }) });
  }
  // A slide without a usable target stays in the list as null, so that the slides after it keep
  // their numbers and the gap gets its own warning.
  const paths = wanted.slice(0, most).map((slide) => {
    const rel = pkg.rel(path, attr(slide, 'r:id'));
    return rel && !rel.external ? rel.target : null;
  });
  const slides = buildSlides(deck, paths, warnings);
  if (slides.length === 0) warnings.push({ slide: null, message: t('importMain.noSlides') });

  const title = readTitle(pkg, fileName);
  const presentation = cleanPresentation({ title, slides: slides.map(({ draft }) => draft) }, randomUUID);
  // Drafts and stored slides are matched by index here, so this relies on the cleaning keeping
  // their order. The warning still carries the PowerPoint number: with slide 2 left out, index 1
  // is slide 3.
  warnings.push(...slides.flatMap((slide, i) => cutOff(slide, presentation.slides[i])));
  return {
    title: presentation.title,
    slides: presentation.slides,
    media: await deck.media.list(new Set(presentation.slides.flatMap(mediaOf))),
    warnings: listWarnings(warnings),
  };
}

/** `paths` in the order of the presentation, null for a slide that is nowhere. */
function buildSlides(deck: DeckContext, paths: readonly (string | null)[], warnings: Warning[]): NumberedSlide[] {
  const t = mainT();
  // Slides mostly share a master, so its theme and text styles are read once per import and found
  // again by the path of the part.
  const masters = new Map<string, MasterInfo>();
  return paths.flatMap((path, index) => {
    const number = index + 1;
    const warn = (message: string) => warnings.push({ slide: number, message });
    // The catch stands inside the loop: an error costs this one slide and becomes a warning, while
    // the others are still built.
    try {
      const slide = path === null ? null : loadPart(deck.pkg, path);
      if (!slide) {
        warn(t('importMain.slideMissing'));
        return [];
      }
      const layout = loadRelated(deck.pkg, slide.path, 'slideLayout');
      // A missing layout also ends in the warning below, as the master is reached only through the
      // layout.
      const masterPart = layout && loadRelated(deck.pkg, layout.path, 'slideMaster');
      if (!masterPart) {
        warn(t('importMain.slideMasterMissing'));
        return [];
      }
      const master = masters.get(masterPart.path) ?? loadMaster(deck.pkg, masterPart);
      masters.set(masterPart.path, master);
      return [{ number, draft: buildSlide(deck, { slide, layout, master }, warn) }];
    } catch (error) {
      warn(t('importMain.slideUnreadable', { reason: reasonOf(error) }));
      return [];
    }
  });
}

/** A presentation without a title is called as its file. */
function readTitle(pkg: PptxPackage, fileName: string): string {
  // Blank titles and PowerPoint's own ones fall through to the file name: `Harvest.pptx` gives
  // `Harvest`, and a bare `.pptx` gives the untitled text.
  const written = textContent(find(coreProperties(pkg), 'dc:title')).trim();
  if (written && !NO_TITLES.has(written)) return written;
  return fileName.replace(ENDINGS, '').trim() || mainT()('importMain.pptxUntitled');
}

function coreProperties(pkg: PptxPackage) {
  // The title is a nicety, so properties that cannot be read give null and do not stop the import.
  try {
    return pkg.xml(pkg.relOfType('', 'core-properties')?.target ?? 'docProps/core.xml');
  } catch {
    return null;
  }
}

/** What a slide has lost because it was too much to be stored. */
function cutOff({ number, draft }: NumberedSlide, stored: Presentation['slides'][number] | undefined): Warning[] {
  const t = mainT();
  const more = draft.elements.length - MOST_ELEMENTS;
  // Counts the notes and the text of the first `MOST_ELEMENTS` elements only. Text in elements
  // beyond that limit is already reported as items left out and must not count as cut text too.
  const texts = (slide: Pick<DraftSlide, 'elements' | 'notes'>) =>
    slide.elements
      .slice(0, MOST_ELEMENTS)
      .reduce((sum, element) => sum + (element.type === 'text' ? element.text.length : 0), slide.notes.length);
  const messages = [
    ...(more > 0 ? [t('importMain.pptxItemsLeftOut', { count: more, most: MOST_ELEMENTS })] : []),
    ...(stored && texts(draft) > texts(stored) ? [t('importMain.pptxTextCut')] : []),
  ];
  return messages.map((message) => ({ slide: number, message }));
}

/** The keys of everything that a slide shows. */
function mediaOf({ elements, background, videoMediaId }: Presentation['slides'][number]): string[] {
  const pictures = elements.flatMap((element) => (element.type === 'image' ? element.mediaId : []));
  return [...pictures, ...(background && background.kind !== 'color' ? [background.mediaId] : []), ...(videoMediaId ? [videoMediaId] : [])];
}
