/** Of the displays under test. Loud, so that no gap between windows goes unseen. */
export const GROUND = '#ff00ff';
/** A browser's window before its page draws. */
export const BARE_WINDOW = '#353535';
/** For each of red, green and blue. A held picture is a JPEG and not exact. */
const TOLERANCE = 6;
const WRONG_SHARE = 0.05;

/** What is seen though it should not, in shares of the picture from 0 to 1. */
export interface Wrong {
  white: number;
  black: number;
  /** Any other colour: another program, the ground between windows, a window without its page. */
  foreign: number;
}

/**
 * Judges a picture of three bytes a point; null when at most a twentieth of it is wrong. With a list of colours nothing else may be seen.
 * Without one everything may that the program draws: no white, no ground, no bare window.
 */
export function judge(picture: Buffer, allowed: readonly string[] | null): Wrong | null {
  const counts = new Map<string, number>();
  for (let at = 0; at < picture.length; at += 3) {
    const colour = `#${picture.toString('hex', at, at + 3)}`;
    counts.set(colour, (counts.get(colour) ?? 0) + 1);
  }

  const wrong = { white: 0, black: 0, foreign: 0 };
  for (const [colour, count] of counts) {
    const isOneOf = (others: readonly string[]) => others.some((other) => isNear(colour, other));
    // A bare window may be not quite white.
    const isWhite = channels(colour).every((channel) => channel > 230);
    if (allowed ? isOneOf(allowed) : !isWhite && !isOneOf([GROUND, BARE_WINDOW])) continue;
    wrong[isWhite ? 'white' : isOneOf(['#000000']) ? 'black' : 'foreign'] += (3 * count) / picture.length;
  }
  return wrong.white + wrong.black + wrong.foreign > WRONG_SHARE ? wrong : null;
}

/** How much of a picture has this colour, from 0 to 1. */
export function shareOf(picture: Buffer, colour: string): number {
  let count = 0;
  for (let at = 0; at < picture.length; at += 3) if (isNear(`#${picture.toString('hex', at, at + 3)}`, colour)) count++;
  return (3 * count) / picture.length;
}

function isNear(one: string, other: string): boolean {
  const others = channels(other);
  return channels(one).every((channel, n) => Math.abs(channel - (others[n] ?? 0)) <= TOLERANCE);
}

const channels = (colour: string) => [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16));

/** From 0 to 255, over the whole picture. */
export function brightness(picture: Buffer): number {
  let sum = 0;
  for (const channel of picture) sum += channel;
  return sum / picture.length;
}
