/*
 * Finds the Bible version that a sentence names, and then a translation on this computer that can
 * serve for it. The table of known versions is turned into one pattern per version when the module
 * loads. A sentence is matched against these patterns, and the mention that ends last wins. The
 * abbreviation and name of the winner are what the second step needs: it compares abbreviations in
 * a bare form first and falls back to the name.
 */
import type { PreacherVersion } from '../../../shared/listening/status.ts';
import type { Translation } from '../../../shared/scripture/bibles.ts';

export type NamedVersion = Pick<PreacherVersion, 'abbreviation' | 'name'>;

interface KnownVersion extends NamedVersion {
  /** What preachers call it. */
  phrases: readonly string[];
  /** Its abbreviation is said letter by letter, and means nothing else. */
  letters: boolean;
}

/**
 * Phrases are separated by a comma and a space, so a phrase cannot contain that pair itself. They
 * must be lowercase, because the text is lowercased before matching. Without `how` the
 * abbreviation alone is not recognised, which keeps "a net of fish" from naming the NET.
 */
const known = (abbreviation: string, name: string, phrases: string, how?: 'letters'): KnownVersion => ({
  abbreviation,
  name,
  phrases: phrases.split(', '),
  letters: how === 'letters',
});

/** Those that are named by their language come with the program. */
const KNOWN: readonly KnownVersion[] = [
  known('KJV', 'King James Version', 'king james, authorized version, authorised version', 'letters'),
  known('NKJV', 'New King James Version', 'new king james', 'letters'),
  known('NIV', 'New International Version', 'new international version', 'letters'),
  known('ESV', 'English Standard Version', 'english standard version', 'letters'),
  known(
    'AMP',
    'Amplified Bible',
    'the amplified, in amplified, amplified bible, amplified version, amplified translation, amplified classic',
  ),
  known('NLT', 'New Living Translation', 'new living translation', 'letters'),
  known('MSG', 'The Message', 'message bible, message translation, message version'),
  known('NASB', 'New American Standard Bible', 'new american standard', 'letters'),
  known('CSB', 'Christian Standard Bible', 'christian standard bible', 'letters'),
  known('NET', 'New English Translation', 'new english translation'),
  known('RSV', 'Revised Standard Version', 'revised standard version', 'letters'),
  known('NRSV', 'New Revised Standard Version', 'new revised standard', 'letters'),
  known('GNT', 'Good News Translation', 'good news translation, good news bible', 'letters'),
  known('TPT', 'The Passion Translation', 'passion translation', 'letters'),
  known('WEB', 'World English Bible', 'world english bible, world english version'),
  known('ASV', 'American Standard Version', 'american standard version', 'letters'),
  known('BBE', 'Bible in Basic English', 'basic english', 'letters'),
  known('YOR', 'Yoruba Bible', 'yoruba bible, yoruba version, yoruba translation, in yoruba, bibeli mimo'),
  known('IBO', 'Igbo Bible', 'igbo bible, igbo version, igbo translation, in igbo, baibulu nso'),
  known('HAU', 'Hausa Bible', 'hausa bible, hausa version, hausa translation, in hausa, littafi mai tsarki'),
  known('LSG', 'Louis Segond (French)', 'louis segond, french bible, french version, french translation, in french'),
  known('RV1909', 'Reina-Valera (Spanish)', 'reina valera, reina-valera, spanish bible, spanish version, spanish translation, in spanish'),
  known('BPM', 'Portuguese Bible', 'portuguese bible, portuguese version, portuguese translation, in portuguese'),
];

const PATTERNS = KNOWN.map(({ abbreviation, name, phrases, letters }) => {
  // Any run of white space may stand between the words, so "King  James" with two spaces still
  // matches.
  const said = phrases.map((phrase) => phrase.replaceAll(' ', '\\s+'));
  // Allows dots, spaces and hyphens between the letters: "niv", "n.i.v." and "n i v" all match.
  if (letters) said.push(`${[...abbreviation.toLowerCase()].join('[.\\s-]*')}\\.?`);
  // The look-arounds refuse a match inside a longer word, such as "niv" in "nivea". The `g` flag
  // is required by `matchAll`.
  return { version: { abbreviation, name }, pattern: new RegExp(`(?<![a-z])(?:${said.join('|')})(?![a-z])`, 'g') };
});

/** The Bible version that a sentence names last: "the new king james" is not the King James. */
export function namedVersion(text: string): NamedVersion | null {
  const said = text.toLowerCase();
  const found = PATTERNS.flatMap(({ version, pattern }) =>
    [...said.matchAll(pattern)].map(({ 0: { length }, index }) => ({ version, end: index + length, length })),
  );
  // On an equal end the longer match wins. In "the new king james" both patterns end at 18, but
  // the NKJV has 14 characters and the KJV 10. The same rule settles "n k j v", which also
  // contains "k j v".
  const [last] = found.sort((one, other) => other.end - one.end || other.length - one.length);
  return last?.version ?? null;
}

type Named = Pick<Translation, 'id' | 'abbreviation' | 'name'>;

/** Among this computer's translations; also another edition of it. */
export function translationFor({ abbreviation, name }: NamedVersion, translations: readonly Named[]): Named | null {
  const wanted = bare(abbreviation);
  // Digits only, so NIV2011 counts as an edition of the NIV but NIVUK does not. The bare form
  // holds just A-Z and 0-9, so it needs no escaping here.
  const edition = new RegExp(`^${wanted}\\d+$`);
  const title = name.toLowerCase();
  // Each pass goes through the whole list before the next begins, so an exact abbreviation late in
  // the list beats a numbered edition early in it.
  return (
    translations.find((translation) => bare(translation.abbreviation) === wanted) ??
    translations.find((translation) => edition.test(bare(translation.abbreviation))) ??
    translations.find((translation) => translation.name.toLowerCase().includes(title)) ??
    null
  );
}

/** "engWEB" is the WEB, and "N.I.V." the NIV. */
const bare = (abbreviation: string): string =>
  abbreviation
    .toUpperCase()
    .replace(/[^A-Z0-9]/g, '')
    .replace(/^ENG(?=[A-Z])/, '');
