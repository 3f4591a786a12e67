import { MAJOR_KEYS, parseKey } from '../library/musicKeys.ts';
import type { ApiItem } from './apiState.ts';

/** By pitch from C. A note without a sign is written as the keys are. */
const SHARP_NAMES: readonly string[] = ['C', 'C#', 'D', 'D#', 'E', 'F', 'F#', 'G', 'G#', 'A', 'A#', 'B'];
const FLAT_NAMES: readonly string[] = ['C', 'Db', 'D', 'Eb', 'E', 'F', 'Gb', 'G', 'Ab', 'A', 'Bb', 'B'];

/** Every chord in brackets moves by that many semitones. */
export function transposeChart(chart: string, semitones: number): string {
  if (upward(semitones) === 0) return chart;
  return chart.replace(/\[([^\]]*)(\]?)/g, (group, chord, closed) => (closed ? `[${transposeChord(chord, semitones)}]` : group));
}

/** What is no chord, such as `N.C.`, stays as it is. */
export function transposeChord(chord: string, semitones: number): string {
  const shift = upward(semitones);
  const written = chord.trim().replace(/♯/g, '#').replace(/♭/g, 'b');
  const [, root, suffix, bass] = /^([A-G][#b]?)(.*?)(?:\/([A-G][#b]?))?$/s.exec(written) ?? [];
  if (shift === 0 || root === undefined) return chord;
  return `${transposeNote(root, shift)}${suffix}${bass ? `/${transposeNote(bass, shift)}` : ''}`;
}

/** Sharps stay sharps and flats stay flats. The shift is from 0 to 11. */
export function transposeNote(name: string, semitones: number): string {
  const note = parseKey(name);
  if (!note || note.minor) return name;
  const names = { '#': SHARP_NAMES, b: FLAT_NAMES }[name.charAt(1)] ?? MAJOR_KEYS;
  return names[(note.pitch + semitones) % 12] ?? name;
}

/** Down is the same as up by the rest of the octave. */
const upward = (semitones: number): number => ((Math.trunc(semitones) % 12) + 12) % 12;

/** With a real minus sign. */
export const semitoneLabel = (semitones: number): string =>
  semitones < 0 ? `\u2212${-semitones}` : `${semitones > 0 ? '+' : ''}${semitones}`;

/** From -5 to 6 semitones; 0 when one of them is no key. */
export function keyDistance(from: string, to: string): number {
  const [start, end] = [parseKey(from), parseKey(to)];
  if (!start || !end) return 0;
  const up = upward(end.pitch - start.pitch);
  return up > 6 ? up - 12 : up;
}

/** From the key in which a song is written to the one in which the band plays it in this service. */
export const itemShift = (item: Pick<ApiItem, 'songKey' | 'musicKey'> | null): number =>
  item?.songKey && item.musicKey ? keyDistance(item.songKey, item.musicKey) : 0;
