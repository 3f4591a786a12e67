/** The JSON value that an answer of the language model holds, whatever it wrote around it; `undefined` when there is none. */
export function extractJson(answer: string): unknown {
  const text = answer.trim();
  const whole = parsed(text);
  if (whole !== undefined) return whole;
  const ends = new Map<number, number | null>();
  for (const { index } of text.matchAll(/[{[]/g)) {
    if (!ends.has(index)) findEnds(text, index, ends);
    const end = ends.get(index) ?? null;
    const found = end === null ? undefined : parsed(text.slice(index, end + 1));
    // Inside a broken value there may be a whole one.
    if (found !== undefined) return found;
  }
  return undefined;
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/**
 * Notes where the bracket that opens at `start` is closed, and each one within it; null for those that are not, or by another one. To walk
 * from every bracket of a long answer without sense would hold up the show.
 */
function findEnds(text: string, start: number, ends: Map<number, number | null>): void {
  const open: { at: number; closedBy: string }[] = [];
  let inString = false;
  for (let at = start; at < text.length; at++) {
    const character = text.charAt(at);
    if (inString) {
      if (character === '\\') at++;
      else if (character === '"') inString = false;
    } else if (character === '"') inString = true;
    else if (character === '{') open.push({ at, closedBy: '}' });
    else if (character === '[') open.push({ at, closedBy: ']' });
    else if (character === '}' || character === ']') {
      const last = open.at(-1);
      if (last?.closedBy !== character) break;
      open.pop();
      ends.set(last.at, at);
      if (open.length === 0) return;
    }
  }
  for (const { at } of open) ends.set(at, null);
}
