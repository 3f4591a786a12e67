import { API_ACTIONS, type ApiAction } from '../remote/actions.ts';
import { cleanChoice, partOf } from './cleaning.ts';

export const MIDI_MESSAGES = ['note', 'cc', 'program'] as const;

/** What happens in the show that can be told to other devices. */
export const MIDI_OUT_EVENTS = ['slide', 'item', 'clear', 'black', 'logo'] as const;
export type MidiOutEvent = (typeof MIDI_OUT_EVENTS)[number];

/** A message that runs an action, or an event that sends a message. */
export interface MidiMapping {
  id: string;
  direction: 'in' | 'out';
  message: (typeof MIDI_MESSAGES)[number];
  /** 1 to 16. 0 hears every channel, and sends on the first. */
  channel: number;
  /** That of the note, the controller or the program. */
  number: number;
  /** Incoming only. */
  action: ApiAction | null;
  args: Record<string, string | number | boolean>;
  /** Outgoing only. */
  event: MidiOutEvent | null;
  /** The velocity or the controller's value that is sent. */
  value: number;
}

export const MAX_MIDI_MAPPINGS = 200;

export function cleanMidiMappings(value: unknown): MidiMapping[] {
  if (!Array.isArray(value)) throw new Error('MIDI cues must be a list');
  return value.slice(0, MAX_MIDI_MAPPINGS).flatMap((mapping: unknown, index) => cleanMapping(mapping, index) ?? []);
}

/** Null for one that would do nothing. */
function cleanMapping(raw: unknown, index: number): MidiMapping | null {
  const given = partOf(raw);
  const direction = cleanChoice(given.direction, ['out'], 'in');
  const action = direction === 'in' ? cleanChoice(given.action, API_ACTIONS, null) : null;
  const event = direction === 'out' ? cleanChoice(given.event, MIDI_OUT_EVENTS, null) : null;
  if (!action && !event) return null;
  return {
    id: typeof given.id === 'string' && given.id ? given.id.slice(0, 40) : `m${index}`,
    direction,
    message: cleanChoice(given.message, MIDI_MESSAGES, 'note'),
    channel: whole(given.channel, 16, 0),
    number: whole(given.number, 127, 0),
    action,
    args: action ? cleanArgs(given.args) : {},
    event,
    value: whole(given.value, 127, 127),
  };
}

const whole = (value: unknown, max: number, fallback: number): number =>
  typeof value === 'number' && Number.isInteger(value) ? Math.min(max, Math.max(0, value)) : fallback;

function cleanArgs(raw: unknown): MidiMapping['args'] {
  const args: MidiMapping['args'] = {};
  for (const [key, value] of Object.entries(partOf(raw)).slice(0, 10)) {
    if (typeof value === 'string') args[key.slice(0, 40)] = value.slice(0, 300);
    if (typeof value === 'number' || typeof value === 'boolean') args[key.slice(0, 40)] = value;
  }
  return args;
}
