/*
 * Edits the list of MIDI cues, which is one setting split here by direction: messages that run an
 * action, and events that send a message. Every change goes through saveCues, which works out a
 * new list from the stored one, and the rows redraw from the studio state. A new incoming cue
 * starts to learn at once: its id is remembered, and the next message heard fills in its message,
 * channel and number. Only one cue learns at a time.
 */
import { useEffect, useState } from 'react';
import { MAX_MIDI_MAPPINGS, type MidiMapping } from '../../../../shared/library/midiMappings.ts';
import { changeSetting } from '../../../kit/changeSetting.ts';
import { firstClick } from '../../../kit/firstClick.ts';
import { act, useStudio } from '../../../kit/studio.ts';
import { id as newId } from '../../../kit/texts.ts';
import { useT } from '../../../kit/useT.ts';
import { midi } from '../../../live/midi/MidiPorts.ts';
import { Section } from '../Section.tsx';
import { IncomingCue } from './IncomingCue.tsx';
import { MidiDevices } from './MidiDevices.tsx';
import styles from './MidiTab.module.css';
import { OutgoingCue } from './OutgoingCue.tsx';

const NONE: readonly MidiMapping[] = [];
/**
 * What both add buttons start from; each adds its own direction, channel, action and event.
 */
const MIDDLE_C = { message: 'note', number: 60, args: {}, value: 127 } as const;

/** What MIDI devices do in the show, and what the show tells them. */
export function MidiTab() {
  const t = useT();
  const cues = useStudio(({ state }) => state?.settings['midi.mappings']) ?? NONE;
  // May name a cue that is still being saved. Learning then begins when the cue appears in the
  // list, and ends if it is removed.
  const [toLearn, learn] = useState<string | null>(null);
  const [added, setAdded] = useState<string | null>(null);
  /** The cue that takes the next message for its own; null while it is not in the list. */
  const learning = cues.some(({ id }) => id === toLearn) ? toLearn : null;
  useEffect(() => {
    if (learning === null) return;
    // What midi.learn returns serves as the effect's cleanup, so picking another cue or leaving
    // the tab ends the listening.
    return midi.learn(({ message, channel, number }) => {
      // One message is enough: listening stops before the cue is saved. The action and the value
      // of the cue stay as they were.
      learn(null);
      void changeCue(learning, { message, channel, number });
    });
  }, [learning]);

  function add(cue: Omit<MidiMapping, 'id'>) {
    // Made here and not by the save, so the row can be marked as added and as learning without
    // waiting.
    const id = newId();
    setAdded(id);
    if (cue.direction === 'in') learn(id);
    void saveCues((now) => [...now, { id, ...cue }]);
  }
  // Counts both directions together, so both add buttons are disabled at the same time.
  const full = cues.length >= MAX_MIDI_MAPPINGS;
  const addButton = (cue: Omit<MidiMapping, 'id'>) => (
    <button
      type="button"
      className="button small push"
      disabled={full}
      title={full ? t('midi.maxCues', { count: MAX_MIDI_MAPPINGS }) : undefined}
      onClick={firstClick(() => add(cue))}
    >
      {t('midi.addCue')}
    </button>
  );
  const rowOf = (cue: MidiMapping) => ({
    cue,
    added: cue.id === added,
    onChange: (patch: Partial<MidiMapping>) => void changeCue(cue.id, patch),
    onRemove: () => void saveCues((now) => now.filter(({ id }) => id !== cue.id)),
  });
  const incoming = cues.filter(({ direction }) => direction === 'in');
  const outgoing = cues.filter(({ direction }) => direction === 'out');

  return (
    <>
      <MidiDevices />
      <Section title={t('midi.whenArrives')} action={addButton({ ...MIDDLE_C, direction: 'in', channel: 0, action: 'next', event: null })}>
        {incoming.length === 0 && <p>{t('midi.noCues')}</p>}
        <ul className={styles.cues} aria-label={t('midi.cuesIn')}>
          {incoming.map((cue) => (
            <IncomingCue
              key={cue.id}
              {...rowOf(cue)}
              learning={cue.id === learning}
              onLearn={() => learn(cue.id === learning ? null : cue.id)}
            />
          ))}
        </ul>
      </Section>
      <Section title={t('midi.sendWhen')} action={addButton({ ...MIDDLE_C, direction: 'out', channel: 1, action: null, event: 'slide' })}>
        <ul className={`${styles.cues} ${styles.apart}`} aria-label={t('midi.cuesOut')}>
          {outgoing.map((cue) => (
            <OutgoingCue key={cue.id} {...rowOf(cue)} />
          ))}
        </ul>
      </Section>
    </>
  );
}

/**
 * The change is given the list as changeSetting finds it, not the one last drawn, so a caller must
 * build on its argument and not on the cues of a render.
 */
const saveCues = (next: (now: MidiMapping[]) => MidiMapping[]) =>
  act(() => changeSetting(({ 'midi.mappings': now }) => ['midi.mappings', next(now)]));

/**
 * The patch is laid over the cue with this id and the order is kept. If the cue is gone, the list
 * stays the same.
 */
const changeCue = (id: string, patch: Partial<MidiMapping>) =>
  saveCues((now) => now.map((cue) => (cue.id === id ? { ...cue, ...patch } : cue)));
