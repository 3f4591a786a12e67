/*
 * Holds the translation keys for the names of actions, events and messages, and puts a MIDI
 * message into words. The tables are typed by the full set of names, so a new one without a key
 * fails to compile. The function describe serves both the learn button of a cue and the line about
 * the last message received, so the two read alike.
 */
import type { PlainKey } from '../../../../i18n/keys.ts';
import type { Translator } from '../../../../i18n/translator.ts';
import type { MidiMapping, MidiOutEvent } from '../../../../shared/library/midiMappings.ts';
import type { ApiAction } from '../../../../shared/remote/actions.ts';

/**
 * Includes the actions that are not offered for a new cue, since a cue that already has one must
 * still be able to show its name.
 */
export const ACTION_NAMES: Readonly<Record<ApiAction, PlainKey>> = {
  next: 'midi.actionNext',
  previous: 'midi.actionPrevious',
  'go-live': 'midi.actionGoLive',
  live: 'midi.actionLive',
  preview: 'midi.actionPreview',
  clear: 'midi.actionClear',
  'clear-layer': 'midi.actionClearLayer',
  logo: 'midi.actionLogo',
  black: 'midi.actionBlack',
  message: 'midi.actionMessage',
  'clear-message': 'midi.actionClearMessage',
  clock: 'midi.actionClock',
  'reset-timer': 'midi.actionResetTimer',
  'stop-audio': 'midi.actionStopAudio',
  'set-key': 'midi.actionSetKey',
  'countdown-pause': 'midi.actionCountdownPause',
  'countdown-resume': 'midi.actionCountdownResume',
  'countdown-toggle': 'midi.actionCountdownToggle',
  'countdown-add': 'midi.actionCountdownAdd',
  'countdown-subtract': 'midi.actionCountdownSubtract',
  'countdown-restart': 'midi.actionCountdownRestart',
};

export const EVENT_NAMES: Readonly<Record<MidiOutEvent, PlainKey>> = {
  slide: 'midi.eventSlide',
  item: 'midi.eventItem',
  clear: 'midi.eventClear',
  black: 'midi.eventBlack',
  logo: 'midi.eventLogo',
};

export const MESSAGE_NAMES: Readonly<Record<MidiMapping['message'], PlainKey>> = {
  note: 'midi.note',
  cc: 'midi.controller',
  program: 'midi.programChange',
};

/**
 * The place in the list is the number of semitones above C, found as the number modulo 12; the
 * octave is the whole part of number / 12, less 1. So 61 gives place 1 and 5 - 1, which is C#4.
 * The ends of the MIDI range are 0, C-1, and 127, G9.
 */
const NOTES = ['C', 'C#', 'D', 'D#', 'E', 'F', 'F#', 'G', 'G#', 'A', 'A#', 'B'];

/** 60 is C4, as most devices say. */
const noteName = (number: number): string => `${NOTES[number % 12]}${Math.floor(number / 12) - 1}`;

/** "Note C4 · ch 1", for a cue as well as for what was heard. */
export function describe(t: Translator, { message, channel: from, number }: Pick<MidiMapping, 'message' | 'channel' | 'number'>): string {
  // Channel 0 means any channel; the others are shown as they are. The finished phrase, not the
  // number, goes into the sentences below.
  const channel = from === 0 ? t('midi.anyChannel') : t('midi.channelN', { n: from });
  switch (message) {
    case 'note':
      return t('midi.describeNote', { note: noteName(number), channel });
    case 'cc':
      return t('midi.describeCc', { number, channel });
    // A stored 0 reads as 1, and 127 as 128.
    case 'program':
      // Devices count their programs from 1.
      return t('midi.describeProgram', { number: number + 1, channel });
  }
}
