import type { MidiMapping } from '../library/midiMappings.ts';

/** What a key, a pad, a fader or a button of a MIDI device says. */
export interface MidiMessage {
  message: MidiMapping['message'];
  /** 1 to 16. */
  channel: number;
  /** That of the note, the controller or the program. */
  number: number;
  /** The velocity of a note, the value of a controller. */
  value: number;
}

const NOTE_OFF = 0x80;
const NOTE_ON = 0x90;
const CONTROLLER = 0xb0;
const PROGRAM = 0xc0;
/** A fader or a button counts as pressed from here on. */
const MIDDLE = 64;

/** Null for what no cue is made of: a key that is let go, a bent note, the ticks of a clock. */
export function parseMidi([status = 0, first = 0, second = 0]: Iterable<number>): MidiMessage | null {
  const channel = (status & 0x0f) + 1;
  const number = first & 0x7f;
  const value = second & 0x7f;
  switch (status & 0xf0) {
    case NOTE_ON:
      // Many keyboards let go of a note by striking it with no force.
      return value > 0 ? { message: 'note', channel, number, value } : null;
    case CONTROLLER:
      return { message: 'cc', channel, number, value };
    case PROGRAM:
      return { message: 'program', channel, number, value: 127 };
    default:
      return null;
  }
}

/** Whether a message runs an incoming cue. `before` is what its controller said last; a fader runs its cue once each time that it passes the middle. */
export function matchesIn(cue: MidiMapping, { message, channel, number, value }: MidiMessage, before = 0): boolean {
  if (cue.direction !== 'in' || cue.message !== message || cue.number !== number) return false;
  if (cue.channel !== 0 && cue.channel !== channel) return false;
  return message !== 'cc' || (value >= MIDDLE && before < MIDDLE);
}

/** What an outgoing cue sends, message by message. */
export function encodeOut({ message, channel, number, value }: MidiMapping): number[][] {
  const on = Math.max(1, channel) - 1;
  switch (message) {
    case 'note':
      return [
        [NOTE_ON + on, number, Math.max(1, value)],
        [NOTE_OFF + on, number, 0],
      ];
    case 'cc':
      return [[CONTROLLER + on, number, value]];
    case 'program':
      return [[PROGRAM + on, number]];
  }
}
