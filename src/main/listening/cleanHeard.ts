/** What speech models make of silence and noise. */
const INVENTED = /^(?:(?:thank you|thanks for watching|you|bye|okay)[.!]?|\[.*\]|\(.*\)|[♪\s]+|[.…]+)$/i;

/** On one line; empty when nothing was said. */
export function cleanHeard(raw: string): string {
  const text = raw.replace(/\s+/g, ' ').trim();
  return INVENTED.test(text) ? '' : text;
}
