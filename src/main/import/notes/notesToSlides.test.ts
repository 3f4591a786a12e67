/*
 * Checks both ways from notes to slides: by the rules alone, and through a scripted language model
 * whose answer is filtered. The first tables call notesFromText directly. The later tests go
 * through notesToSlides and look at who made the deck, which warnings the operator gets and what
 * was sent to the model. Slides are compared as one line of text each, which keeps the expected
 * decks readable.
 */
import { expect, test } from 'vitest';
import { inThisThread } from '../../../../test/inThisThread.ts';
import { scriptedClaude } from '../../../../test/scriptedClaude.ts';
import { TestClock } from '../../../../test/TestClock.ts';
import { appTranslator } from '../../../i18n/appTranslator.ts';
import { LOCALES } from '../../../i18n/locales.ts';
import { textReader } from '../textReader.ts';
import { notesFromText, type SermonDeck } from './notesFromText.ts';
import { notesToSlides } from './notesToSlides.ts';

/** A line for each slide: "point: heading | first line | second line". */
const slidesOf = (notes: string) => told(notesFromText(notes).deck);
/**
 * Empty headings and body lines are left out of the told line, and `ref` is not compared.
 */
const told = ({ slides }: SermonDeck) =>
  slides.map(({ kind, heading, body }) => `${kind}: ${[heading, ...body.split('\n')].filter(Boolean).join(' | ')}`);

/**
 * 118 characters, too long for a heading of 70. It is split at the colon, and the 95 characters
 * from index 23 on fit in one body line of 110.
 */
const LONG = `Grace is enough today: ${'and tomorrow and always '.repeat(4)}`.trim();

// What disappears matters too: the row of dashes gives nothing, and "Romans 8:28 and John 3:16" is
// missing from its body because only references stand in it.
test.each([
  [
    'points with roman numbers, a title line and a main text',
    'Title: Living Hope\r\nEaster Sunday morning\nText: 1 Peter 1:3-9\n\nI. Born again\n1. By mercy\nII. Kept by power',
    ['title: Living Hope | Easter Sunday morning', 'scripture: 1 Peter 1:3–9', 'point: Born again | By mercy', 'point: Kept by power'],
  ],
  [
    'points with figures, and what belongs to them',
    'Faith over fear.\n1. God is with us\n  a) always\n  2. Everywhere\n\t● near\n-----\nPoint two: Walk on\nCONCLUSION\nGo in peace.',
    ['title: Faith over fear', 'point: God is with us | always | Everywhere | near', 'point: Walk on', 'text: CONCLUSION | Go in peace.'],
  ],
  [
    'headings alone are points, but for the usual sections',
    '# Hope\n## Why we hope\nHe lives\n## Application\nTell a friend',
    ['title: Hope', 'point: Why we hope | He lives', 'text: Application | Tell a friend'],
  ],
  [
    'each passage once, after the point that names it, with the words that are quoted',
    'Hope\n1. Good — Romans 8:28\nSee also Romans 8:28 “And we know that all things work together”\n2. Sure\nRomans 8:28 and John 3:16',
    [
      'title: Hope',
      'point: Good — Romans 8:28',
      'scripture: Romans 8:28 | And we know that all things work together',
      'point: Sure',
      'scripture: John 3:16',
    ],
  ],
  [
    'a long body on several slides',
    'Hope\n1. Why\n- a1\n- a2\n- a3\n- a4\n- a5\n- a6\n- a7\n- a8\n- a9',
    ['title: Hope', 'point: Why | a1 | a2 | a3 | a4', 'point: Why (cont.) | a5 | a6 | a7 | a8', 'point: Why (cont.) | a9'],
  ],
  [
    'a long point goes on under its heading, also behind a verse',
    `Hope\n1. ${LONG}\n2. Nothing can ever part us from the love of God says Romans 8:38 – and that is true for all of us`,
    [
      'title: Hope',
      `point: Grace is enough today | ${LONG.slice(23)}`,
      'point: Nothing can ever part us from the love of God says Romans 8:38 | and that is true for all of us',
      'scripture: Romans 8:38',
    ],
  ],
])('%s', (_, notes, expected) => {
  expect(slidesOf(notes)).toEqual(expected);
});

// Only kinds and passage names are compared, since the other words depend on the language; the
// names of the books are English for every locale.
test.each(LOCALES)('the example in the dialog becomes what it promises (%s)', (locale) => {
  const { slides } = notesFromText(appTranslator(locale)('notes.example')).deck;
  const passages = slides.map(({ kind, heading }) => (kind === 'scripture' ? heading : kind));
  expect(passages).toEqual(['title', 'Joshua 1:9', 'point', 'Isaiah 41:10', 'point', 'point', 'Hebrews 11:8']);
});

/**
 * Each slide tries one rule. The first loses its control character and its blank line, "rom 8:28"
 * is written out in full, John is not in the notes, "song" is no known kind, and the last is
 * blank. No slide is a title, so one is made from `title`.
 */
const ANSWER = {
  title: 'Hope',
  slides: [
    { kind: 'point', heading: 'Good\u0007 news', body: 'a\n\nb', reference: '' },
    { kind: 'scripture', heading: '', body: '', reference: 'rom 8:28' },
    { kind: 'scripture', heading: '', body: '', reference: 'John 3:16' },
    { kind: 'song', heading: 'Amen' },
    { kind: 'text', heading: ' ', body: '' },
  ],
};
const needs = { clock: new TestClock(), reader: inThisThread(textReader) };

test('the language model makes the slides, but no passages of its own', async () => {
  const { claude, asked } = scriptedClaude(ANSWER);
  // The repeated part alone has 20,000 characters, more than the 15,000 that are sent. Romans is
  // the only book named, so a passage from John must be refused.
  const notes = `Hope\nRomans 8\n${'x '.repeat(10_000)}`;
  const { deck, by, warnings } = await notesToSlides(notes, { claude, ...needs });
  expect(by).toBe('claude');
  expect(told(deck)).toEqual(['title: Hope', 'point: Good news | a | b', 'scripture: Romans 8:28']);
  expect(warnings).toEqual([
    'The notes are long; Claude read the first 15,000 characters.',
    'Left out a scripture slide Claude suggested ("John 3:16"): it isn\'t a reference found in the notes.',
  ]);
  expect(asked[0]?.user).toHaveLength(15_000);
});

const CANNOT_USE = 'Claude gave an answer Orvella could not use, so its offline rules were used instead.';

// A deck needs a list of slides, a title from either place, and at least one slide that is not a
// title; each answer here fails one of these.
test.each([
  ['only a title', { title: 'Hope', slides: [{ kind: 'title', heading: 'Hope' }] }],
  ['no slides', { title: 'Hope' }],
  ['no title', { slides: [{ kind: 'text', heading: 'Hope' }] }],
])('an answer with %s leaves the work to the rules, and the operator hears why', async (_, answer) => {
  const { claude } = scriptedClaude(answer);
  // One title and 70 points make 71 slides, 11 more than the 60 allowed.
  const notes = `Grace\n${'1. Amen\n'.repeat(70)}`;
  // The spaces push the notes past the sending limit, and the "x" keeps them from being trimmed
  // away. The warning about long notes must still not appear, because the rules read everything.
  const { deck, by, warnings } = await notesToSlides(`${notes}${' '.repeat(15_000)}x`, { claude, ...needs });
  // The reason for falling back comes before the warnings of the rules.
  expect({ by, warnings }).toEqual({ by: 'rules', warnings: [CANNOT_USE, '11 more were left out: 60 at most are taken at a time.'] });
  expect(deck.slides).toHaveLength(60);
});

test('empty notes give a title alone and are not sent anywhere', async () => {
  const { claude, asked } = scriptedClaude(ANSWER);
  // The model is available here, so `asked` stays empty only because blank notes are turned away
  // before it is called.
  const { deck, warnings } = await notesToSlides(' \n', { claude, ...needs });
  expect(told(deck)).toEqual(['title: Sermon notes']);
  expect({ warnings, asked }).toEqual({ warnings: ['The notes are empty.'], asked: [] });
});
