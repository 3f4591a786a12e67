/** What speech models make of silence and noise. The last bracket may be open still. */
const INVENTED = /^(?:(?:thank you|thanks for watching|you|bye|okay)[.!]?|\[.*\]|\(.*\)|(?:[[(][^\])]*[\])] ?)*[[(][^\])]*|[♪\s]+|[.…]+)$/i;
/** A model that has lost its way says the same sentence again and again, until it is cut off. */
const REPEATED = /([^.!?]{2,}[.!?])(?: \1){3,}(?: ([^.!?]+)$)?/g;

/** On one line; empty when nothing was said. Speech models write "John 3;16" and "Isaiah 40, versus 31". */
export function cleanHeard(raw: string): string {
  const text = raw.replace(/\s+/g, ' ').trim();
  if (INVENTED.test(text)) return '';
  return text
    .replace(REPEATED, (_all, sentence: string, rest = '') => (sentence.startsWith(rest) ? sentence : `${sentence} ${rest}`))
    .replace(/(?<=\d);(?=\d)/g, ':')
    .replace(/(?<=\d,? )(?:versus|vs\.?)(?= \d)/gi, 'verse');
}
