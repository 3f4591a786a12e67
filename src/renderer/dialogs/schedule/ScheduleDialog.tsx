/*
 * Edits one schedule, either a stored one or a new one made from a target. The outer component
 * settles which schedule it is, and the form then works on its own copy, which reaches the
 * settings only on save. The fields for time and playing send partial changes up, and these are
 * merged into that copy. From the copy the form works out on each render whether the schedule can
 * play at all and when it is next due, which decides the footer's text and whether saving is
 * possible.
 */
import { type FormEvent, useId, useState } from 'react';
import { nextOccurrence } from '../../../shared/show/occurrences.ts';
import { cleanSchedule, MAX_SCHEDULES, type Schedule } from '../../../shared/show/schedules.ts';
import type { ScheduleRequest } from '../../kit/dialogRequest.ts';
import { Check } from '../../kit/fields/Check.tsx';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { NumberField } from '../../kit/fields/NumberField.tsx';
import { Modal } from '../../kit/modals/Modal.tsx';
import { SaveButtons } from '../../kit/modals/SaveButtons.tsx';
import { changeSchedule, changeSchedules, targetText } from '../../kit/schedules.ts';
import { act, notify, useStudio } from '../../kit/studio.ts';
import { whenText } from '../../kit/times.ts';
import { useChanged } from '../../kit/useChanged.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import { useCloseWith } from '../useCloseWith.ts';
import { ChoiceLine } from './ChoiceLine.tsx';
import { newSchedule } from './newSchedule.ts';
import styles from './ScheduleDialog.module.css';
import { SchedulePlay } from './SchedulePlay.tsx';
import { ScheduleWhen } from './ScheduleWhen.tsx';

interface ScheduleDialogProps {
  request: ScheduleRequest;
  onClose: () => void;
}

/** When something plays by itself, and how. */
export function ScheduleDialog({ request, onClose }: ScheduleDialogProps) {
  // A request names a stored schedule or brings a target for a new one. With a null id the search
  // below finds nothing.
  const id = 'scheduleId' in request ? request.scheduleId : null;
  const stored = useStudio(({ state }) => state?.settings['automation.schedules'].find((schedule) => schedule.id === id));
  useCloseWith(stored, onClose);
  // Made in the state's initialiser, so it happens once for each opening. Made on every render,
  // the schedule would get a new id and a new start time each time.
  const [made] = useState(() => ('target' in request ? newSchedule(request.target, request.name) : null));
  const schedule = made ?? stored;
  // Without a schedule, as when the stored one is no longer in the settings, nothing is drawn.
  return schedule && <ScheduleForm schedule={schedule} isNew={made !== null} onClose={onClose} />;
}

/**
 * The constant types keep each value a literal, so the chosen one fits the schedule's field
 * without a cast.
 */
const DESTINATIONS = [
  { value: 'live', label: 'automation.destLive' },
  { value: 'preview', label: 'automation.destPreview' },
] as const;
const INTERRUPTS = [
  { value: 'wait', label: 'automation.interruptWait' },
  { value: 'interrupt', label: 'automation.interruptNow' },
] as const;

/**
 * Holds the fields and the saving. A typed priority is rounded, and what is not a number becomes
 * 0: '2.6' gives 3 and '-' gives 0.
 */
function ScheduleForm({ schedule, isNew, onClose }: { schedule: Schedule; isNew: boolean; onClose: () => void }) {
  const t = useT();
  // The save button sits in the footer, outside the form element, and is tied to it by this id.
  const form = useId();
  // Only the first value of the prop is taken. A later change to the stored schedule does not
  // reach the fields, and saving writes the whole copy.
  const [edited, set] = useState(schedule);
  const unsaved = useChanged(edited);
  const { busy, once } = useOnce();
  const service = useStudio(({ state }) => state?.service ?? null);
  const services = useStudio(({ state }) => state?.services) ?? [];
  // The limit matters only when one is added; a stored schedule can still be edited when the list
  // is full.
  const isFull = useStudio(({ state }) => state?.settings['automation.schedules'].length === MAX_SCHEDULES) && isNew;
  // True when the cloud mode is not 'local' and no computer has been named as the device yet.
  // Before there is any state the device is undefined, not null, so this is false.
  const becomesDevice = useStudio(({ state }) => state?.cloud.mode !== 'local' && state?.automation.device === null);

  const { name, when, destination, interrupt, priority, enabled } = edited;
  // Merges into the present copy and not the rendered one, so two changes to different fields
  // before the next render both hold. The merge is shallow: a change to 'when' has to bring the
  // whole of it.
  const change = (changes: Partial<Schedule>) => set((present) => ({ ...present, ...changes }));
  // What could never play would leave the list without a word, and so would a last day before the first.
  const canPlay = cleanSchedule(edited)?.when.until === when.until;
  // Null both for a schedule that cannot play and for one with no occurrence left; the footer says
  // the same for both.
  const nextAt = canPlay ? nextOccurrence(when, Date.now()) : null;

  // Order matters here: the schedule is stored first, and only then does this computer become the
  // device, so a failed save leaves the device as it was. The notice and the closing come last.
  async function save(event: FormEvent) {
    event.preventDefault();
    const saved = { ...edited, name: name.trim() };
    // Appends to the list as it is when the change is made, so schedules added elsewhere meanwhile
    // are kept.
    const add = () => changeSchedules((schedules) => [...schedules, saved]);
    // An empty result leaves the dialog open with everything that was typed.
    if (!(await once(isNew ? add : () => changeSchedule(saved.id, saved)))) return;
    if (becomesDevice) await act(() => orv.automation.becomeDevice());
    notify(t('automation.saved', saved));
    onClose();
  }

  return (
    <Modal
      title={isNew ? t('automation.dialogNew', { name }) : t('automation.dialogEdit')}
      unsaved={unsaved}
      onClose={onClose}
      footer={
        <>
          <span className={styles.next} data-never={isFull || nextAt === null}>
            {isFull && t('errors.maxSchedules', { max: MAX_SCHEDULES })}
            {!isFull && (nextAt === null ? t('automation.noMore') : t('automation.next', { name, when: whenText(nextAt, t) }))}
          </span>
          <SaveButtons form={form} disabled={!canPlay || isFull || name.trim() === ''} busy={busy} onClose={onClose} />
        </>
      }
    >
      <form id={form} noValidate className={styles.form} onSubmit={save}>
        <p>{`${t('automation.whatPlays')}: ${targetText(edited.target, { service, services }, t)}`}</p>
        <Labelled label={t('automation.name')}>
          <input className="field" maxLength={120} value={name} onChange={({ target }) => change({ name: target.value })} />
        </Labelled>
        <ScheduleWhen when={when} onChange={(changes) => change({ when: { ...when, ...changes } })} />
        <ChoiceLine
          label={t('automation.destination')}
          value={destination}
          options={DESTINATIONS}
          onChange={(chosen) => change({ destination: chosen })}
        />
        {destination === 'live' && <SchedulePlay schedule={edited} onChange={change} />}
        <ChoiceLine
          label={t('automation.interrupt')}
          value={interrupt}
          options={INTERRUPTS}
          onChange={(chosen) => change({ interrupt: chosen })}
        />
        <div className={styles.line}>
          <Labelled label={t('automation.priority')}>
            <NumberField
              min={-100}
              max={100}
              value={String(priority)}
              onChange={(typed) => change({ priority: Math.round(Number(typed)) || 0 })}
            />
          </Labelled>
          <Check checked={enabled} onChange={(checked) => change({ enabled: checked })}>
            {t('automation.enabled')}
          </Check>
        </div>
        <p className="hint">{t(becomesDevice ? 'automation.becomesDevice' : 'automation.needsLaptop')}</p>
      </form>
    </Modal>
  );
}
