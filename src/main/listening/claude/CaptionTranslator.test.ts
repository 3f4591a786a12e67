/*
 * Drives the translator with a scripted model and a clock moved by hand. Lines go in through
 * `say`, leave when the clock reaches the end of the batch, and their translations land in `heard`
 * once `settle` has let the pending answers through. What was sent is read back from the
 * questions, so the tests see both the grouping of lines and what was spared by earlier
 * translations.
 */
import { expect, test } from 'vitest';
import { scriptedClaude } from '../../../../test/scriptedClaude.ts';
import { TestClock } from '../../../../test/TestClock.ts';
import type { CaptionLanguage } from '../../../shared/listening/captions.ts';
import { CaptionTranslator } from './CaptionTranslator.ts';

/** Every line comes back with its language before it. */
function openCaptions(answer?: unknown) {
  const clock = new TestClock();
  // `translateAll` is declared further down, which works only because this function is first
  // called when a test runs.
  const { claude, asked } = scriptedClaude(answer ?? translateAll);
  const heard: string[] = [];
  const translator = new CaptionTranslator({
    clock,
    claude,
    log: { inBackground: (_what, work) => void work },
    onTranslated: (id, translations) => void heard.push(`${id} ${Object.values(translations).join(' / ')}`),
  });
  const say = (texts: string[], languages: CaptionLanguage[] = ['es']) => {
    // The first two characters serve as the id: "Amen!" becomes "Am" and "amen." becomes "am",
    // which tells them apart in `heard`.
    for (const text of texts) translator.push({ id: text.slice(0, 2), text }, languages);
  };
  const questions = () => asked.map(({ user }) => JSON.parse(user));
  return { clock, translator, heard, say, questions, settle: () => new Promise(setImmediate) };
}

const translateAll = ({ translate_to, lines }: { translate_to: string[]; lines: string[] }) => ({
  lines: lines.map((line) => Object.fromEntries(translate_to.map((language) => [language, `${language}: ${line}`]))),
});

test('lines leave together half a second after the first of them, two languages at a time', async () => {
  const { clock, say, questions, heard, settle } = openCaptions();
  say(['1. Good morning.'], ['yo', 'es', 'fr']);
  clock.pass(499);
  // The second line joins the waiting batch and does not start the half second again, so one more
  // millisecond sends both.
  say(['2. He is risen.'], ['yo', 'es', 'fr']);
  expect(questions()).toEqual([]);
  clock.pass(1);
  const lines = ['1. Good morning.', '2. He is risen.'];
  // Three languages make two requests. They follow the order of `CAPTION_LANGUAGES`, not that of
  // the caller, which is why Yoruba comes last.
  expect(questions()).toEqual([
    { translate_to: ['es', 'fr'], languages: { es: 'Spanish', fr: 'French' }, previous_lines: [], lines },
    { translate_to: ['yo'], languages: { yo: 'Yoruba (with tone marks)' }, previous_lines: [], lines },
  ]);
  await settle();
  expect(heard).toEqual([
    '1. es: 1. Good morning. / fr: 1. Good morning.',
    '2. es: 2. He is risen. / fr: 2. He is risen.',
    '1. yo: 1. Good morning.',
    '2. yo: 2. He is risen.',
  ]);

  // The sixth line fills the batch, so it leaves without the clock moving. Its context is what
  // came before its first line.
  say(['3.', '4.', '5.', '6.', '7.', '8.']);
  expect(questions()[2]).toMatchObject({ previous_lines: lines, lines: ['3.', '4.', '5.', '6.', '7.', '8.'] });
});

test('what was translated once is there at once, and only the rest is asked for', async () => {
  const { clock, say, questions, heard, settle } = openCaptions();
  say(['Amen!', ' ']);
  clock.pass(500);
  await settle();
  // Capitals and the sign at the end do not count, so this finds the translation of "Amen!" and
  // tells it before any time has passed.
  say(['amen.']);
  expect(heard).toEqual(['Am es: Amen!', 'am es: Amen!']);
  say(['AMEN'], ['es', 'fr']);
  say(['So be it'], ['es', 'fr']);
  clock.pass(500);
  await settle();
  // Spanish for "AMEN" was known and came at once. The shared request brings it again for that
  // line, but only the missing French is passed on.
  expect(heard.slice(2)).toEqual(['AM es: Amen!', 'AM fr: AMEN', 'So es: So be it / fr: So be it']);
  expect(questions()).toHaveLength(2);
});

// Too few rows cannot be matched to their lines, so the whole answer is dropped. A bare array is
// accepted as well, and a row that is no object costs only its own line. A translation may have
// three times the length of its line plus 40 characters: 58 for "1. One". Fourteen times "uno"
// take 55, and a fifteenth would make 59.
test.each([
  ['with a line too few', { lines: [{ es: 'uno' }] }, []],
  ['without a translation', { lines: [{ fr: 'un' }, {}] }, []],
  ['with half of it', [{ es: ' uno\n' }, 'dos'], ['1. uno']],
  ['that goes on and on', { lines: [{ es: 'uno '.repeat(99) }, {}] }, [`1. ${'uno '.repeat(14).trim()}`]],
])('an answer %s changes no other line', async (_title, answer, translated) => {
  const { clock, say, heard, settle } = openCaptions(answer);
  say(['1. One', '2. Two']);
  clock.pass(500);
  await settle();
  expect(heard).toEqual(translated);
});

test('nothing is told after the end', async () => {
  const { clock, translator, say, heard, settle } = openCaptions();
  say(['One']);
  clock.pass(500);
  // The question is already on its way, so its answer has to be dropped when it arrives. The line
  // pushed afterwards is not even queued.
  translator.dispose();
  say(['Two']);
  await settle();
  expect(heard).toEqual([]);
});
