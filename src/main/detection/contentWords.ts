/** Too common to tell one verse from another, also in the English of old translations. */
const STOP = new Set(
  `the and of to in a is that it for was on are with as his they be at have this from by not but what all were we when your can had there their
  which will each about how up out them then she many some so these would other into has her him do my me he an i if no or who its did you been
  may shall unto upon also thou thy thee ye hath doth art hast our us am let yea even any than very just now saith said say says should could
  must might yet too here those whom whose where why while because over under again off own same such only both few most nor once ours ourselves
  yours yourself yourselves himself herself itself themselves theirs mine thine thyself whither thither hither wherefore therefore thereof
  therein lest neither either don isn aren wasn weren didn doesn haven hasn hadn won wouldn couldn shouldn cannot ain yeah okay really maybe
  gonna wanna got get gets one two three ever never became become becomes being`.split(/\s+/),
);

/** The stems of the words that tell what a text is about, in their order. */
export const contentWords = (text: string): string[] =>
  (text.toLowerCase().match(/[a-z]+/g) ?? []).filter(isTelling).map(stem).filter(isTelling);

const isTelling = (word: string): boolean => word.length >= 3 && !STOP.has(word);

/** The same for "loveth", "loved" and "love". */
function stem(word: string): string {
  if (word.length > 4 && word.endsWith('ies')) return `${word.slice(0, -3)}y`;
  const bare = word.replace(/(?:eth|est|ing|ed|es|s)$/, '');
  const single = (bare.length < 3 ? word : bare).replace(/([^aeiou])\1$/, '$1');
  return single.length > 3 ? single.replace(/e$/, '') : single;
}
