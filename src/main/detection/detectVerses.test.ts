/*
 * Checks how likenesses from a verse matcher are joined to the verses that a text names, and which
 * of them survive screening. A fake `classify` records the text it is handed and returns fixed
 * hits; the second test sets confidences on either side of the limits.
 */
import { expect, test } from 'vitest';
import type { Finding } from '../../shared/listening/findings.ts';
import { parseReference } from '../../shared/scripture/references.ts';
import { detectVerses, screenFindings, withoutWeakParaphrases } from './detectVerses.ts';
import type { MatchedVerses } from './matchedVerses.ts';

const [john] = parseReference('John 3:16') ?? [];
const [romans] = parseReference('Romans 8:28') ?? [];
if (!john || !romans) throw new Error('No passages');

test('the words of a verse that is named as well are not found again, and a name is no part of what is quoted', async () => {
  const text = 'John 3:16 says, God loved the world, and all things work together';
  const like = { kind: 'quote', score: 1, confidence: 0.9, translation: 'KJV', ambiguous: false } as const;
  const heard: string[] = [];
  const classify = async (unnamed: string): Promise<MatchedVerses[]> => {
    heard.push(unnamed);
    const [god, all] = [text.indexOf('God'), text.indexOf('all')];
    // John 3:16 is already named, so its hit is dropped; Romans 8:28 stays.
    return [
      { ...like, ref: john, heard: '', start: god, end: all },
      { ...like, ref: romans, heard: '', start: 0, end: text.length },
    ];
  };
  const found = await detectVerses(text, { last: null, correcting: false, matcher: { classify } });
  // Nine spaces replace the name, so offsets in the blanked text still fit the original one.
  expect(heard).toEqual([text.replace('John 3:16', '         ')]);
  expect(found.map((finding) => [finding.source, finding.ref.start.book, finding.heard])).toEqual([
    ['reference', 'JHN', 'John 3:16'],
    ['quote', 'ROM', text],
  ]);
});

test('beside a named verse only sure likenesses count, and weak ones never', () => {
  const like = (source: Finding['source'], confidence: number): Finding => ({ source, confidence, ref: john, heard: '', end: 0 });
  // With a reference among them, quotes need 0.9 and paraphrases 0.8: 0.88 and 0.79 fall.
  const named = [like('reference', 0.7), like('quote', 0.88), like('quote', 0.9), like('paraphrase', 0.79), like('paraphrase', 0.8)];
  const { out, unsure } = screenFindings(named);
  expect([unsure, ...out.map(({ confidence, by }) => [confidence, by])]).toEqual([
    null,
    [0.7, 'rules'],
    [0.9, 'embeddings'],
    [0.8, 'embeddings'],
  ]);

  const unnamed = [like('quote', 0.5), like('paraphrase', 0.75), like('paraphrase', 0.6), like('paraphrase', 0.59)];
  // 0.75 is not below the limit, so the first paraphrase under it, 0.6, is the unsure one.
  expect(screenFindings(unnamed).unsure?.confidence).toBe(0.6);
  expect(withoutWeakParaphrases(unnamed)).toEqual(unnamed.slice(0, 3));
});
