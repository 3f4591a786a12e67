/*
 * Edits what the planning of a service item needs: length, notes and attachments, and for a song
 * also its key and a recording. Nothing is stored here. Each field hands up a copy of the whole
 * item with one property replaced, so the caller must pass the new item back in before the field
 * shows it.
 */
import { Choice } from '../kit/fields/Choice.tsx';
import { Labelled } from '../kit/fields/Labelled.tsx';
import { NumberField } from '../kit/fields/NumberField.tsx';
import { TextArea } from '../kit/fields/TextArea.tsx';
import { useStudio } from '../kit/studio.ts';
import { useT } from '../kit/useT.ts';
import { Attachments } from './Attachments.tsx';
import styles from './ItemDialog.module.css';
import type { ItemFieldsProps } from './ItemFieldsProps.ts';

/** In the order of the scale, and with both names where bands use both. */
const KEYS = 'C C# Db D Eb E F F# Gb G Ab A Bb B Cm C#m Dm Ebm Em Fm F#m Gm G#m Am Bbm Bm'.split(' ');

/** What the team needs to know of an item. */
export function PlanFields({ item, onChange }: ItemFieldsProps) {
  const t = useT();
  // False while there is no state as well as in local mode, and in both cases the attachments are
  // disabled.
  const signedIn = useStudio(({ state }) => state !== null && state.cloud.mode !== 'local');
  // The length is kept in seconds and shown in minutes with one decimal: 90 s is 15 tenths and
  // shows as 1.5, and typing 1.5 gives 90 again. Showing rounds, so 100 s reads 1.7, but the
  // stored value stays until something is typed. An emptied field means null, no length, which
  // differs from 0, and a negative number becomes 0.
  const { durationSec, notes, attachments, masterItemId, overridden } = item;
  return (
    <fieldset className={styles.fields}>
      <legend>{t('item.plan')}</legend>
      <Labelled label={t('item.length')}>
        <NumberField
          aria-label={t('item.lengthLabel')}
          min={0}
          step={0.5}
          value={durationSec === null ? '' : String(Math.round(durationSec / 6) / 10)}
          onChange={(typed) => onChange({ ...item, durationSec: typed === '' ? null : Math.max(0, Math.round(Number(typed) * 60)) })}
        />
      </Labelled>
      {item.type === 'song' && (
        <Labelled label={t('item.key')}>
          <Choice
            value={item.musicKey}
            options={[{ value: null, text: t('item.songKey') }, ...KEYS.map((key) => ({ value: key, text: key, named: true }))]}
            onChoose={(musicKey) => onChange({ ...item, musicKey })}
          />
        </Labelled>
      )}
      <Labelled label={t('item.notes')}>
        <TextArea aria-label={t('item.notesLabel')} rows={3} value={notes} onChange={(typed) => onChange({ ...item, notes: typed })} />
      </Labelled>
      {item.type === 'song' && <RecordingFields item={item} onChange={onChange} />}
      <Attachments attachments={attachments} disabled={!signedIn} onChange={(files) => onChange({ ...item, attachments: files })} />
      {masterItemId !== null && <p className="hint">{t(overridden ? 'item.overridden' : 'item.fromMaster')}</p>}
    </fieldset>
  );
}

/** What the band learns the song from. */
function RecordingFields({ item, onChange }: ItemFieldsProps) {
  const t = useT();
  // Null means no recording. Emptying the address drops the whole reference with its name, and the
  // name field is disabled until there is an address again.
  const { audioRef } = item;
  // Used when the address changes. `||` also replaces an emptied name, so a name may be blank
  // while it is typed, and the default comes in with the next change of the address.
  const name = audioRef?.name || t('item.referenceDefaultName');
  return (
    <div className={styles.line}>
      <input
        type="url"
        className={`field ${styles.growsMore}`}
        aria-label={t('item.referenceUrl')}
        placeholder={t('item.referenceUrlPlaceholder')}
        value={audioRef?.url ?? ''}
        onChange={({ target }) => onChange({ ...item, audioRef: target.value === '' ? null : { url: target.value, name } })}
      />
      <input
        className={`field ${styles.grows}`}
        aria-label={t('item.referenceName')}
        placeholder={t('item.referenceNamePlaceholder')}
        disabled={audioRef === null}
        value={audioRef?.name ?? ''}
        onChange={({ target }) => audioRef && onChange({ ...item, audioRef: { ...audioRef, name: target.value } })}
      />
    </div>
  );
}
