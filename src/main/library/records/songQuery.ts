/** What the operator types, as the search index wants it; null when there is no word in it. The last word may be unfinished. */
export function songQuery(typed: string): string | null {
  const words = typed
    .toLowerCase()
    .replace(/["*^():{}[\]\p{Cc}]/gu, ' ')
    .split(/\s+/)
    .map((word) => word.replace(/^[+-]+/, ''))
    .filter((word) => /[\p{L}\p{N}]/u.test(word));
  return words.length === 0 ? null : `${words.map((word) => `"${word}"`).join(' ')}*`;
}
