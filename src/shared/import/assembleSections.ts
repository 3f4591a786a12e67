import type { SongSection } from '../library/songs.ts';
import { sectionTypeFromLabel } from './labels.ts';
import { type LyricBlock, normalizeLyrics } from './lyricBlocks.ts';

export interface AssembledSong {
  /** Each has a label of its own. */
  sections: SongSection[];
  /** Empty when the sections are sung once each, in their order. */
  arrangement: string[];
  /** For each block the label of the section that it became or repeats; null where it left no trace. */
  placed: (string | null)[];
}

/** What is sung in one go: a block with the unlabelled ones after it, which are its further pages. */
interface Stanza {
  label: string | null;
  text: string;
  placed: string | null;
}

export function assembleSections(blocks: readonly LyricBlock[]): AssembledSong {
  const stanzaOf = joinPages(blocks);
  const stanzas = [...new Set(stanzaOf)];
  const repeated = repeatedTexts(stanzas);
  /** The labels with words under them. */
  const written = new Set(stanzas.map(({ label, text }) => text && label));
  const sections: SongSection[] = [];
  const taken = new Map<string, number>();
  const labelsOf = new Map<string, string[]>();

  function place({ label, text }: Stanza): string | null {
    // A label without words names a section that was sung before.
    if (!text) return label !== null && taken.has(label) ? label : null;
    const same = labelsOf.get(text) ?? [];
    const sung = same.find((known) => label === null || known === label || known.startsWith(`${label} `));
    if (sung !== undefined) return sung;

    const own = uniqueLabel(label ?? freeLabel(repeated.has(text) ? 'Chorus' : 'Verse'), taken);
    sections.push({ label: own, type: sectionTypeFromLabel(own), text });
    same.push(own);
    labelsOf.set(text, same);
    return own;
  }

  const last = { Chorus: 0, Verse: 0 };
  /** For words without a label. A title over `Verse 1` leaves that one to the words under it. */
  function freeLabel(name: keyof typeof last): string {
    let label: string;
    do {
      const number = ++last[name];
      label = name === 'Chorus' && number === 1 ? name : `${name} ${number}`;
    } while (taken.has(label) || written.has(label));
    return label;
  }

  for (const stanza of stanzas) stanza.placed = place(stanza);
  const arrangement = stanzas.flatMap(({ placed }) => placed ?? []);
  return {
    sections,
    arrangement: inSectionOrder(arrangement, sections) ? [] : arrangement,
    placed: stanzaOf.map(({ placed }) => placed),
  };
}

export const inSectionOrder = (arrangement: readonly string[], sections: readonly { label: string }[]): boolean =>
  arrangement.length === sections.length && sections.every(({ label }, place) => label === arrangement[place]);

/** The label, numbered when it is in use: `Chorus 2`, or `Verse 1 (2)`. `taken` holds each label in use with its last number. */
export function uniqueLabel(base: string, taken: Map<string, number>): string {
  const numbered = (number: number) => (/\d$/.test(base) ? `${base} (${number})` : `${base} ${number}`);
  let number = taken.get(base) ?? 1;
  let label = base;
  while (taken.has(label)) label = numbered(++number);
  taken.set(base, number);
  taken.set(label, 1);
  return label;
}

/** The stanza of each block. Words without a label that stood already somewhere are no page but are sung again. */
function joinPages(blocks: readonly LyricBlock[]): Stanza[] {
  const stanzas: Stanza[] = [];
  const earlier = new Set<string>();
  for (const { label, text: given, continuation } of blocks) {
    const text = normalizeLyrics(given);
    const last = stanzas.at(-1);
    const isPage = label === null && continuation && text && last?.text && last.text !== text && !earlier.has(text);
    if (last && isPage) {
      last.text += `\n\n${text}`;
      stanzas.push(last);
    } else {
      if (last) earlier.add(last.text);
      stanzas.push({ label, text, placed: null });
    }
  }
  return stanzas;
}

function repeatedTexts(stanzas: readonly Stanza[]): Set<string> {
  const once = new Set<string>();
  const repeated = new Set<string>();
  for (const { label, text } of stanzas) if (label === null) (once.has(text) ? repeated : once).add(text);
  return repeated;
}
