/** The JSON value that an answer of the language model holds, whatever it wrote around it; `undefined` when there is none. */
export function extractJson(answer: string): unknown {
  const text = answer.trim();
  const whole = parsed(text);
  if (whole !== undefined) return whole;
  for (const { index } of text.matchAll(/[{[]/g)) {
    const end = matchingClose(text, index);
    const found = end < 0 ? undefined : parsed(text.slice(index, end + 1));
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

/** Where the bracket that opens at `start` is closed; -1 when it is not, or another one in its place. */
function matchingClose(text: string, start: number): number {
  const expected: string[] = [];
  let inString = false;
  for (let at = start; at < text.length; at++) {
    const character = text.charAt(at);
    if (inString) {
      if (character === '\\') at++;
      else if (character === '"') inString = false;
    } else if (character === '"') inString = true;
    else if (character === '{') expected.push('}');
    else if (character === '[') expected.push(']');
    else if (character === '}' || character === ']') {
      if (expected.pop() !== character) return -1;
      if (expected.length === 0) return at;
    }
  }
  return -1;
}
