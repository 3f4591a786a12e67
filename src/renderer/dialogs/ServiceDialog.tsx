/*
 * Edits the plan of the open service: title, day, start, notes and attachments. ServiceDialog
 * picks the service from the studio state, and ServiceForm works on a local copy that is sent when
 * the form is submitted. A service with a campusId, or a user without the right, gets the same
 * form disabled, with the reason in its place above and on the save button.
 */
import { type FormEvent, useId, useState } from 'react';
import type { Service } from '../../shared/library/services.ts';
import { addClock } from '../../shared/library/serviceTimes.ts';
import { Labelled } from '../kit/fields/Labelled.tsx';
import { TextArea } from '../kit/fields/TextArea.tsx';
import { WhenField } from '../kit/fields/WhenField.tsx';
import { Modal } from '../kit/modals/Modal.tsx';
import { SaveButtons } from '../kit/modals/SaveButtons.tsx';
import { useCan } from '../kit/rights.ts';
import { notify, useStudio } from '../kit/studio.ts';
import { useChanged } from '../kit/useChanged.ts';
import { useOnce } from '../kit/useOnce.ts';
import { useT } from '../kit/useT.ts';
import { Attachments } from './Attachments.tsx';
import styles from './ItemDialog.module.css';
import { useCloseWith } from './useCloseWith.ts';

interface ServiceDialogProps {
  serviceId: string;
  onClose: () => void;
}

/** The plan around the open service: when it is, and what the team needs to know. */
export function ServiceDialog({ serviceId, onClose }: ServiceDialogProps) {
  // Null unless the service with this id is the open one, so the form never shows another service
  // that was opened meanwhile.
  const service = useStudio(({ state }) => (state?.service?.id === serviceId ? state.service : null));
  useCloseWith(service, onClose);
  return service && <ServiceForm service={service} onClose={onClose} />;
}

/**
 * The two ids are split off, so the edited copy does not hold them and `change` cannot touch them.
 */
function ServiceForm({ service: { id, campusId, ...service }, onClose }: { service: Service; onClose: () => void }) {
  const t = useT();
  // Ties the save buttons in the footer to the form, which they stand outside of.
  const form = useId();
  // Taken once, when the form mounts. Later changes of the service in the state do not overwrite
  // what has been typed.
  const [edited, set] = useState(service);
  // The date field shows the first ten characters of scheduledFor, the day of an ISO date, and a
  // choice stores what the field gives. An emptied day or time is stored as null.
  const { title, scheduledFor, startsAt, notes, attachments } = edited;
  const unsaved = useChanged(edited);
  // Builds on the newest copy, so changes that follow each other quickly do not undo one another.
  const change = (changes: Partial<typeof service>) => set((present) => ({ ...present, ...changes }));
  const { busy, once } = useOnce();
  const right = useCan('service.edit', 'service');
  // The campus reason wins over a missing right: with both, the user reads that this is a campus
  // copy.
  const why = campusId === null ? right.why : t('serviceDetails.campusCopy');
  // Either ground is enough. The form can be edited when campusId is null and the right is given.
  const readOnly = campusId !== null || !right.ok;

  async function save(event: FormEvent) {
    event.preventDefault();
    // Names the five edited properties instead of sending `edited`, which also holds the rest of
    // the service, such as its items as they were when the dialog opened. A falsy answer keeps the
    // dialog open.
    if (!(await once(() => orv.services.update(id, { title, scheduledFor, startsAt, notes, attachments })))) return;
    notify(t('serviceDetails.saved', { title }));
    onClose();
  }

  return (
    <Modal
      title={t('serviceDetails.title')}
      size="sm"
      unsaved={unsaved}
      onClose={onClose}
      footer={
        <>
          <span />
          <SaveButtons form={form} disabled={readOnly || title.trim() === ''} busy={busy} title={why} onClose={onClose} />
        </>
      }
    >
      {readOnly && <p className="hint">{why}</p>}
      <form id={form} noValidate onSubmit={save}>
        <fieldset className={styles.fields} disabled={readOnly}>
          <Labelled label={t('serviceDetails.serviceTitle')}>
            <input
              className="field"
              aria-label={t('serviceDetails.serviceTitleLabel')}
              value={title}
              onChange={({ target }) => change({ title: target.value })}
            />
          </Labelled>
          <div className={styles.halves}>
            <Labelled label={t('serviceDetails.date')}>
              <WhenField
                type="date"
                aria-label={t('serviceDetails.dateLabel')}
                value={scheduledFor?.slice(0, 10) ?? ''}
                onChange={(day) => change({ scheduledFor: day || null })}
              />
            </Labelled>
            <Labelled label={t('serviceDetails.startsAt')}>
              <WhenField
                type="time"
                aria-label={t('serviceDetails.startsAtLabel')}
                value={(startsAt && addClock(startsAt, 0)) ?? ''}
                onChange={(time) => change({ startsAt: time || null })}
              />
            </Labelled>
          </div>
          <p className="hint">{t('serviceDetails.startsAtHint')}</p>
          <Labelled label={t('serviceDetails.notes')}>
            <TextArea aria-label={t('serviceDetails.notesLabel')} rows={4} value={notes} onChange={(typed) => change({ notes: typed })} />
          </Labelled>
          <Attachments attachments={attachments} onChange={(files) => change({ attachments: files })} />
        </fieldset>
      </form>
    </Modal>
  );
}
