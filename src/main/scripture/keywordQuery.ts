/**
 * What the operator types, as the search index wants it; null when there is no word in it. All words must be found, those between
 * quotation marks in their order. While the text does not end with a blank, its last word may be unfinished.
 */
export function keywordQuery(typed: string): string | null {
  const terms = Array.from(typed.matchAll(/"([^"]*)("?)|[^\s"]+/g), ([term, phrase = term, closingMark]) => ({
    // An accent that is typed as a character of its own belongs to its word: the index drops it there.
    words: phrase.toLowerCase().match(/[\p{L}\p{N}][\p{L}\p{M}\p{N}]*/gu) ?? [],
    isClosed: Boolean(closingMark),
  })).filter(({ words }) => words.length > 0);

  const last = terms.at(-1);
  if (!last) return null;
  const isUnfinished = !/\s$/.test(typed) && !last.isClosed;
  return `${terms.map(({ words }) => `"${words.join(' ')}"`).join(' ')}${isUnfinished ? '*' : ''}`;
}
