/**
 * For texts that a language model has written: without control characters, one blank between words, cut at the end of a word. Line feeds
 * stay when they mean something. What is no text is empty.
 */
export function cleanString(value: unknown, longest: number, keepLines?: 'keepLines'): string {
  if (typeof value !== 'string') return '';
  // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is taken out
  const clean = (line: string) => line.replace(/[\s\u0000-\u001f\u007f]+/g, ' ').trim();
  const text = keepLines
    ? value
        .split('\n')
        .map(clean)
        .join('\n')
        .replace(/\n{3,}/g, '\n\n')
        .trim()
    : clean(value);
  return clampText(text, longest);
}

/** Cut behind a whole word where one ends near, without the comma or dash after it. */
function clampText(text: string, longest: number): string {
  if (text.length <= longest) return text;
  const start = text.slice(0, longest).replace(/[\ud800-\udbff]$/, '');
  const space = start.lastIndexOf(' ');
  return start.slice(0, space > longest * 0.6 ? space : undefined).replace(/[\s,;:–—-]+$/, '');
}
