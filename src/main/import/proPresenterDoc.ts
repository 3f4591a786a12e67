import { failure, mainT } from '../../i18n/said.ts';
import { assembleSections, inSectionOrder } from '../../shared/import/assembleSections.ts';
import { canonicalLabel } from '../../shared/import/labels.ts';
import { normalizeLyrics } from '../../shared/import/lyricBlocks.ts';
import { titleFromFileName } from './fileNames.ts';
import type { SongImport } from './songImport.ts';

/** What both kinds of files hold. Texts are empty where the file says nothing; ids are in capital letters, as files mix them. */
export interface ProPresenterDoc {
  title: string;
  author: string;
  copyright: string;
  ccli: string;
  /** With the text of each slide. */
  groups: { id: string; name: string; slides: string[] }[];
  arrangements: { id: string; name: string; groupIds: string[] }[];
  /** The id of an arrangement. */
  selectedArrangement: string;
}

/** Groups become sections, their slides pages. Fails when the document has no words. */
export function toSong(doc: ProPresenterDoc, fileName: string): SongImport {
  const title = doc.title || titleFromFileName(fileName);
  const blocks = doc.groups.map(({ name, slides }) => ({
    label: canonicalLabel(name) || null,
    text: slides.map(normalizeLyrics).filter(Boolean).join('\n\n'),
  }));
  const { sections, arrangement, placed } = assembleSections(blocks);
  if (sections.length === 0) throw failure('importMain.noLyrics', { name: title });

  const { arrangements, selectedArrangement } = doc;
  const chosen = arrangements.find(({ id }) => id && id === selectedArrangement) ?? arrangements[0];
  const labelOf = new Map(doc.groups.map(({ id }, place) => [id, placed[place] ?? null]));
  const played = chosen?.groupIds.flatMap((id) => labelOf.get(id) ?? []);
  const song = {
    title,
    author: doc.author || null,
    copyright: doc.copyright || null,
    ccliNumber: doc.ccli || null,
    themeId: null,
    sections,
    arrangement: played ? (inSectionOrder(played, sections) ? [] : played) : arrangement,
  };
  return { items: [song], warnings: chosen && arrangements.length > 1 ? [otherArrangements(title, arrangements.length, chosen.name)] : [] };
}

function otherArrangements(name: string, count: number, used: string): string {
  const t = mainT();
  return used ? t('importMain.arrangements', { name, count, used }) : t('importMain.arrangementsFirst', { name, count });
}
