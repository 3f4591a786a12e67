import { cleanLine } from '../../../shared/library/cleaning.ts';

/** The longest title of a point, in characters: what a lower third holds on one line. */
export const MAX_TITLE = 40;

const ORDINALS = ['first', 'second', 'third', 'fourth', 'fifth', 'sixth', 'seventh', 'eighth', 'ninth', 'tenth'];
const ORDINAL_DIGITS = ['1st', '2nd', '3rd', '4th', '5th', '6th', '7th', '8th', '9th', '10th'];
const CARDINALS = ['one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine', 'ten'];
const DIGITS = ['1', '2', '3', '4', '5', '6', '7', '8', '9', '10'];
const ADVERBS = ['firstly', 'secondly', 'thirdly', 'fourthly', 'fifthly', 'sixthly'];

const NUMBERS = new Map<string, number | 'next'>([
  ...[ORDINALS, ORDINAL_DIGITS, CARDINALS, DIGITS, ADVERBS].flatMap((words) => words.map((word, at) => [word, at + 1] as const)),
  ['next', 'next'],
]);

const TONIGHT = '(?:today|this morning|this evening|tonight)';
const NOUN = '(?:point|thing|truth|principle|key|lesson|step|reason|mark|secret)';
const WANT = `i(?:\\s+(?:want|would like)|\\s*['’]d like)\\s+(?:you\\s+)?to\\s+(?:see|know|notice|remember|get|make|share)(?:\\s+${TONIGHT})?\\s+`;
const IS = 'is\\b(?:\\s+(?:simply|just)\\b)?(?:\\s+this\\b)?';
/** What leads from "my second point" to what it says. */
const LINK = `(?:\\s+${TONIGHT})?(?:\\s+(?:that\\s+)?(?:${WANT})?${IS}|\\s*:)[\\s,:]*`;
const CARDINAL = `(?<number>${CARDINALS.join('|')}|10|[1-9])`;

const PATTERNS = [
  `(?:my|our|the)\\s+(?<number>${[...ORDINALS, ...ORDINAL_DIGITS].join('|')})\\s+${NOUN}${LINK}`,
  `point\\s+(?:number\\s+)?${CARDINAL}(?:\\s+is\\b(?:\\s+this\\b)?|\\s*[:,.]|\\s*[-–—])\\s*`,
  `number\\s+${CARDINAL}(?:\\s*[:,]|\\s+is\\b(?:\\s+this\\b)?)\\s*`,
  `(?<number>${ADVERBS.join('|')})\\s*[,:]?\\s+`,
  `(?:my|our|the)\\s+(?<number>next)\\s+${NOUN}${LINK}`,
].map((cue) => new RegExp(`^(?:(?:and|so|now|okay|ok|alright|well)[,\\s]+)*${cue}(?<rest>.*)$`, 'i'));

/** A sentence that announces a point of the sermon: "So my second point is …". `rest` is what follows, and may be empty. */
export function matchPointCue(sentence: string): { number: number | 'next'; rest: string } | null {
  for (const pattern of PATTERNS) {
    const { number, rest = '' } = pattern.exec(sentence)?.groups ?? {};
    const value = number === undefined ? undefined : NUMBERS.get(number.toLowerCase());
    if (value !== undefined) return { number: value, rest: rest.trim() };
  }
  return null;
}

/** Words before the point itself; "we must" only when enough is left without it. */
const LEADING_FILLER =
  /^(?:that\s+|this\s*[:,-]?\s+|(?:simply|just|basically)\s+|you\s+see,?\s+|we\s+(?:must|need to|have to|should)\s+(?=\S+\s+\S))/i;
const CLAUSE_BREAK = /[,;:.!?—–]|\s-\s|\b(?:because|so that|which|and I|in other words)\b/i;
/** Nothing that was cut short ends with one of them. */
const WEAK_END = new Set(
  (
    'a an the and or but not of to in on for from with than at by as is are was were be been have has had will can ' +
    'we you they your our my his her their that this who which when'
  ).split(' '),
);

/** The first clause in as many whole words as `longest` characters hold; may be empty. */
export function pointPhrase(said: string, longest = MAX_TITLE): string {
  let text = cleanLine(said, Infinity)
    .replace(/^["“'‘]/, '')
    .replace(/["”'’]$/, '');
  while (LEADING_FILLER.test(text)) text = text.replace(LEADING_FILLER, '');
  const [clause = ''] = text.split(CLAUSE_BREAK, 1);
  const words = clause.split(' ').filter(Boolean);
  const taken: string[] = [];
  for (const word of words) {
    if ([...taken, word].join(' ').length > longest) break;
    taken.push(word);
  }
  if (taken.length < words.length) while (taken.length > 1 && WEAK_END.has(taken.at(-1)?.toLowerCase() ?? '')) taken.pop();
  const phrase = taken.join(' ').replace(/["”’]+$/, '');
  return phrase.charAt(0).toUpperCase() + phrase.slice(1);
}

/** For the lower third; empty when there is nothing to say. */
export function pointTitle(number: number | null, phrase: string): string {
  const prefix = number === null ? '' : `Point ${number}: `;
  const room = MAX_TITLE - prefix.length;
  const body = phrase.length <= room ? phrase : pointPhrase(phrase, room);
  if (body) return prefix + body;
  return number === null ? '' : `Point ${number}`;
}

const UNIMPORTANT = new Set('the a an of to and in is our your my we you be for over point'.split(' '));
/** Share of the words of the shorter title. */
const SAME_WORDS = 0.6;

/** Two titles state the same point, in nearly the same words. */
export function samePoint(one: string, other: string): boolean {
  const [words, others] = [contentWords(one), contentWords(other)];
  if (words.size === 0 || others.size === 0) return one.trim().toLowerCase() === other.trim().toLowerCase();
  const shared = [...words].filter((word) => others.has(word)).length;
  return shared >= SAME_WORDS * Math.min(words.size, others.size);
}

function contentWords(title: string): Set<string> {
  const said = title.toLowerCase().replace(/^point \d+:\s*/, '');
  return new Set(said.split(/[^a-z0-9']+/).filter((word) => word.length > 1 && !UNIMPORTANT.has(word)));
}
