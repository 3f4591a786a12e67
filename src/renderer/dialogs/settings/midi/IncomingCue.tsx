/*
 * Draws a cue that runs an action when a MIDI message arrives. The button names the message and
 * starts or stops listening for another; the choice beside it sets the action. Nothing is stored
 * here: both report to the parent, which saves.
 */
import { API_ACTIONS, type ApiAction } from '../../../../shared/remote/actions.ts';
import { Choice } from '../../../kit/fields/Choice.tsx';
import { useT } from '../../../kit/useT.ts';
import { type CueProps, CueRow } from './CueRow.tsx';
import styles from './MidiTab.module.css';
import { ACTION_NAMES, describe } from './midiWords.ts';

/** They need to be told more: of which item, what text. */
const NOT_OFFERED: readonly ApiAction[] = ['live', 'preview', 'clear-layer', 'message', 'set-key'];

interface IncomingCueProps extends CueProps {
  /**
   * True while this cue waits for the next message to take as its own.
   */
  learning: boolean;
  onLearn: () => void;
}

/** A message and the action that it runs. */
export function IncomingCue({ cue, learning, onLearn, onChange, ...row }: IncomingCueProps) {
  const t = useT();
  // The cue's present action stays in the list even if it is one of NOT_OFFERED, so a cue saved
  // with 'live' still shows it. Once changed to 'next', it no longer finds 'live' there.
  const actions = API_ACTIONS.filter((action) => action === cue.action || !NOT_OFFERED.includes(action));
  return (
    <CueRow {...row}>
      <button type="button" className={`button ${styles.learn}`} aria-pressed={learning} title={t('midi.learnHint')} onClick={onLearn}>
        {learning ? t('midi.listening') : describe(t, cue)}
      </button>
      {t('midi.runs')}
      <Choice
        label={t('midi.action')}
        value={cue.action}
        options={actions.map((action) => ({ value: action, text: t(ACTION_NAMES[action]) }))}
        onChoose={(action) => onChange({ action })}
      />
    </CueRow>
  );
}
