/*
 * Shows the names of the MIDI inputs and outputs, any error, and the last message received. It
 * opens MIDI when it appears and reads the ports again after that and whenever the devices change.
 */
import { useEffect, useState } from 'react';
import { useT } from '../../../kit/useT.ts';
import { type Heard, midi } from '../../../live/midi/MidiPorts.ts';
import styles from './MidiTab.module.css';
import { describe } from './midiWords.ts';

/**
 * Takes the lists and the error together, so they are shown as of one moment.
 */
const present = () => ({ inputs: midi.inputs(), outputs: midi.outputs(), error: midi.error });

/** What is plugged in, and what it said last. */
export function MidiDevices() {
  const t = useT();
  const [{ inputs, outputs, error }, setDevices] = useState(present);
  const [heard, setHeard] = useState<Heard | null>(null);
  useEffect(() => {
    const read = () => setDevices(present());
    // The first reading was taken before opening, so it is repeated when that is done.
    void midi.open().then(read);
    // Each subscription returns the function that ends it; both are called when the component goes
    // away.
    const ends = [midi.onDevicesChanged(read), midi.onMessage(setHeard)];
    return () => {
      for (const end of ends) end();
    };
  }, []);
  return (
    <div className={styles.devices}>
      <dl>
        <dt>{t('midi.inputs')}</dt>
        <dd>{inputs.length > 0 ? <span data-i18n-skip>{inputs.join(', ')}</span> : t('midi.noneConnected')}</dd>
        <dt>{t('midi.outputs')}</dt>
        <dd>{outputs.length > 0 ? <span data-i18n-skip>{outputs.join(', ')}</span> : t('midi.noneConnected')}</dd>
      </dl>
      {error && <p className="trouble">{error}</p>}
      {heard && <p>{t('midi.lastReceived', { message: describe(t, heard), device: heard.port })}</p>}
    </div>
  );
}
