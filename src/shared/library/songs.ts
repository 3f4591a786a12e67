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
}

/** The sections as they are sung. Without an arrangement: as they are stored. */
export function playOrder<S extends { label: string }>({ sections, arrangement }: { sections: S[]; arrangement: string[] }): S[] {
  if (arrangement.length === 0) return sections;
  return arrangement.flatMap((label) => sections.find((section) => section.label === label) ?? []);
}
