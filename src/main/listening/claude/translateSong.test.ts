/*
 * Checks that translated lines land beside the lines they belong to, and that an answer of another
 * shape is refused as a whole.
 */
import { expect, test } from 'vitest';
import { scriptedClaude } from '../../../../test/scriptedClaude.ts';
import type { SongSection } from '../../../shared/library/songs.ts';
import { translateSong } from './translateSong.ts';

/**
 * The first section has a blank line and chords, neither of which may be lost; the second has an
 * older translation, which is replaced.
 */
const SECTIONS: SongSection[] = [
  { label: 'Verse 1', type: 'verse', text: 'Amazing grace\n\nHow sweet the sound', chords: '[G]Amazing grace\n\nHow sweet the sound' },
  { label: 'Tag', type: 'tag', text: 'Amen', translation: 'Amén' },
];
const section = (...lines: unknown[]) => ({ label: 'Whatever', lines });

test('every line gets its own, and a blank one stays blank', async () => {
  // "Oh" answers the blank line and is dropped. The line feed within the first line becomes a
  // space, or it would push the later lines down by one.
  const { claude, asked } = scriptedClaude({ sections: [section(' Grâce \n infinie', 'Oh', 'Quel son'), section('Amen')] });
  expect(await translateSong(claude, SECTIONS, 'fr')).toEqual([
    { ...SECTIONS[0], translation: 'Grâce infinie\n\nQuel son' },
    { ...SECTIONS[1], translation: 'Amen' },
  ]);
  expect(JSON.parse(asked[0]?.user ?? '')).toEqual({
    language: 'French',
    sections: [
      { label: 'Verse 1', lines: ['Amazing grace', '', 'How sweet the sound'] },
      { label: 'Tag', lines: ['Amen'] },
    ],
  });
});

// The sections sent have three lines and one line; each row breaks that shape, or the type of a
// line, in one place.
test.each([
  ['a section too few', [section('a', '', 'b')]],
  ['a line too many', [section('a', '', 'b', 'c'), section('d')]],
  ['a line that is none', [section('a', '', 7), section('d')]],
  ['no lines', [section('a', '', 'b'), 'Amen']],
])('an answer with %s is refused', async (_title, sections) => {
  await expect(translateSong(scriptedClaude({ sections }).claude, SECTIONS, 'fr')).rejects.toThrow(
    'Claude gave an answer Orvella could not use',
  );
});
