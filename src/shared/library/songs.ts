export const SECTION_TYPES = ['verse', 'chorus', 'pre-chorus', 'bridge', 'tag', 'intro', 'outro', 'other'] as const;
export type SectionType = (typeof SECTION_TYPES)[number];

export const SECTION_COLORS: Record<SectionType, string> = {
  verse: '#8b5cf6',
  chorus: '#f06292',
  'pre-chorus': '#f5b454',
  bridge: '#4fd1c5',
  tag: '#60a5fa',
  intro: '#9a96b3',
  outro: '#9a96b3',
  other: '#6c688c',
};

export interface SongSection {
  label: string;
  type: SectionType;
  text: string;
  /** The same words with chords in square brackets where they are played. */
  chords?: string;
  /** The words in a second language. */
  translation?: string;
}

/** What a song is made of; one that is new has no id yet. */
export interface SongDraft {
  id?: string;
  title: string;
  author: string | null;
  copyright: string | null;
  /** The licence number: digits only. */
  ccliNumber: string | null;
  /** Null takes the default theme. */
  themeId: string | null;
  sections: SongSection[];
  /** Labels in the order in which they are sung; empty as they are stored. */
  arrangement: string[];
}

export interface Song extends SongDraft {
  id: string;
  /** In UTC, such as `2026-04-05T08:30:00.000Z`. */
  updatedAt: string;
}

export interface SongSummary {
  id: string;
  title: string;
  author: string | null;
  ccliNumber: string | null;
  /** Of the words. */
  firstLine: string;
}

/** The sections as they are sung. Without an arrangement: as they are stored. */
export function playOrder<S extends { label: string }>({ sections, arrangement }: { sections: S[]; arrangement: string[] }): S[] {
  if (arrangement.length === 0) return sections;
  return arrangement.flatMap((label) => sections.find((section) => section.label === label) ?? []);
}
