/*
 * Draws a cue that sends a MIDI message when something happens in the show: the event, the kind of
 * message, and its numbers. Every control reports a patch of one field to the parent, which saves
 * it. The number fields work with text, so values are turned into strings for them and back into
 * numbers on the way out.
 */
import { MIDI_MESSAGES, MIDI_OUT_EVENTS } from '../../../../shared/library/midiMappings.ts';
import { Choice } from '../../../kit/fields/Choice.tsx';
import { NumberField } from '../../../kit/fields/NumberField.tsx';
import { useT } from '../../../kit/useT.ts';
import { type CueProps, CueRow } from './CueRow.tsx';
import styles from './MidiTab.module.css';
import { EVENT_NAMES, MESSAGE_NAMES } from './midiWords.ts';

/** An event of the show and the message that it sends. */
export function OutgoingCue({ cue, onChange, ...row }: CueProps) {
  const t = useT();
  // Number and value run from 0 to 127, channels from 1 to 16. A stored channel of 0 is shown as
  // 1, while 5 stays 5; showing it does not change the cue. A program change carries no second
  // value in MIDI, so that field is hidden for it. The stored value is kept and appears again when
  // another message is chosen.
  return (
    <CueRow {...row}>
      <span className={styles.event}>
        <Choice
          label={t('midi.event')}
          value={cue.event}
          options={MIDI_OUT_EVENTS.map((event) => ({ value: event, text: t(EVENT_NAMES[event]) }))}
          onChoose={(event) => onChange({ event })}
        />
      </span>
      {t('midi.send')}
      <Choice
        label={t('midi.message')}
        value={cue.message}
        options={MIDI_MESSAGES.map((message) => ({ value: message, text: t(MESSAGE_NAMES[message]) }))}
        onChoose={(message) => onChange({ message })}
      />
      <NumberField
        aria-label={t('midi.number')}
        min={0}
        max={127}
        value={`${cue.number}`}
        onChange={(typed) => onChange({ number: Number(typed) })}
      />
      {t('midi.ch')}
      <NumberField
        aria-label={t('midi.channel')}
        min={1}
        max={16}
        value={`${Math.max(1, cue.channel)}`}
        onChange={(typed) => onChange({ channel: Number(typed) })}
      />
      {cue.message !== 'program' && (
        <>
          {t('midi.value')}
          <NumberField
            aria-label={t('midi.valueLabel')}
            min={0}
            max={127}
            value={`${cue.value}`}
            onChange={(typed) => onChange({ value: Number(typed) })}
          />
        </>
      )}
    </CueRow>
  );
}
