/*
 * Shows the settings for how long slides, media and overlays stay, and what follows the last item.
 * It keeps no state: every value comes from the schedule, and each change goes up as a partial one
 * for the parent to merge. The fields for seconds of media and overlays appear only while the
 * choice beside them asks for a length.
 */
import { DEFAULT_SCHEDULE, type Schedule } from '../../../shared/show/schedules.ts';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { NumberField } from '../../kit/fields/NumberField.tsx';
import { useT } from '../../kit/useT.ts';
import { ChoiceLine } from './ChoiceLine.tsx';
import styles from './ScheduleDialog.module.css';

interface SchedulePlayProps {
  schedule: Schedule;
  onChange: (changes: Partial<Schedule>) => void;
}

/**
 * The seconds for media are a field of their own, so they are kept while 'end' is chosen and are
 * there again on going back to 'duration'.
 */
const MEDIA = [
  { value: 'end', label: 'automation.mediaEnd' },
  { value: 'duration', label: 'automation.mediaFor' },
] as const;
/**
 * These two values are not stored. 'stay' stands for overlaySeconds being null and 'for' for a
 * number there, so going to 'stay' drops the number, and coming back starts from the default.
 */
const OVERLAYS = [
  { value: 'stay', label: 'automation.overlayStay' },
  { value: 'for', label: 'automation.overlayFor' },
] as const;
const AFTER = [
  { value: 'next', label: 'automation.afterNext' },
  { value: 'return', label: 'automation.afterReturn' },
  { value: 'stop', label: 'automation.afterStop' },
] as const;

/**
 * Turns typed text into at least 1: '' and 'abc' give 1, '-5' gives 1, and '2.5' stays 2.5. An
 * emptied field therefore reports 1, not 0.
 */
const atLeastOne = (typed: string): number => Math.max(1, Number(typed) || 1);

/** How long each item stays on the screens, and what comes after the last one. */
export function SchedulePlay({ schedule, onChange }: SchedulePlayProps) {
  const t = useT();
  const { slideSeconds, media, mediaSeconds, overlaySeconds, after } = schedule;
  return (
    <>
      <div className={styles.line}>
        <Labelled label={t('automation.slideSeconds')}>
          <NumberField
            min={1}
            max={3600}
            value={String(slideSeconds)}
            onChange={(typed) => onChange({ slideSeconds: atLeastOne(typed) })}
          />
        </Labelled>
      </div>
      <ChoiceLine label={t('automation.media')} value={media} options={MEDIA} onChange={(chosen) => onChange({ media: chosen })}>
        {media === 'duration' && (
          <NumberField
            aria-label={t('automation.mediaSeconds')}
            min={1}
            value={String(mediaSeconds)}
            onChange={(typed) => onChange({ mediaSeconds: atLeastOne(typed) })}
          />
        )}
      </ChoiceLine>
      <ChoiceLine
        label={t('automation.overlay')}
        value={overlaySeconds === null ? 'stay' : 'for'}
        options={OVERLAYS}
        onChange={(chosen) => onChange({ overlaySeconds: chosen === 'stay' ? null : (overlaySeconds ?? DEFAULT_SCHEDULE.overlaySeconds) })}
      >
        {overlaySeconds !== null && (
          <NumberField
            aria-label={t('automation.overlayFor')}
            min={1}
            value={String(overlaySeconds)}
            onChange={(typed) => onChange({ overlaySeconds: atLeastOne(typed) })}
          />
        )}
      </ChoiceLine>
      <ChoiceLine label={t('automation.after')} value={after} options={AFTER} onChange={(chosen) => onChange({ after: chosen })} />
    </>
  );
}
