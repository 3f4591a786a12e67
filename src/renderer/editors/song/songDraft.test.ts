/*
 * Checks how sections are named when they are added, and that the order of singing survives
 * renaming and removal. Songs go through the edited form and back, so the ids in between never
 * show in what is expected.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../../i18n/appTranslator.ts';
import type { SectionType, SongDraft } from '../../../shared/library/songs.ts';
import { newSong, toEdited, toSong, withNewSection, withoutSection, withSection } from './songDraft.ts';

const t = appTranslator('en');
/**
 * Each section has its label as its text too.
 */
const song = (labels: string[], arrangement: string[]): SongDraft => ({
  title: 'Hymn',
  author: null,
  copyright: null,
  ccliNumber: null,
  themeId: null,
  sections: labels.map((label) => ({ label, type: 'verse', text: label })),
  arrangement,
});

test('each section that is added gets the next free name', () => {
  // Six types give seven sections, because a new song already begins with "Verse 1".
  const types: SectionType[] = ['verse', 'chorus', 'chorus', 'bridge', 'other', 'other'];
  const { sections } = toSong(types.reduce((edited, type) => withNewSection(edited, type, t), newSong(t)));
  expect(sections.map(({ label }) => label)).toEqual(['Verse 1', 'Verse 2', 'Chorus', 'Chorus 2', 'Bridge', 'Section', 'Section 2']);
});

test('the order of a song follows a section that is renamed, also past the name of another one', () => {
  let edited = toEdited(song(['Chorus', 'Chorus 2'], ['Chorus', 'Chorus 2', 'Chorus']));
  // In the second round both sections are called "Chorus 2"; an order kept by labels could no
  // longer tell them apart.
  for (const label of ['Chorus ', 'Chorus 2', 'Chorus 2a']) {
    // Read anew each round, since withSection returns another song and leaves the old one
    // unchanged.
    const [first] = edited.sections;
    if (first) edited = withSection(edited, { ...first, label });
  }
  expect(toSong(edited).arrangement).toEqual(['Chorus 2a', 'Chorus 2', 'Chorus 2a']);
  // Removing the section takes out both places at which it was sung.
  expect(toSong(withoutSection(edited, edited.sections[0]?.id ?? '')).arrangement).toEqual(['Chorus 2']);
});
