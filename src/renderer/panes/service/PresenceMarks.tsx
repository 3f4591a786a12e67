/*
 * Renders a small mark with initials for each of the first few people in the presence list, and a
 * "+n" mark for the rest. It reads the list straight from the studio state and renders nothing
 * when that is absent or empty.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { PresenceEntry } from '../../../shared/cloud/teamwork.ts';
import { useStudio } from '../../kit/studio.ts';
import { initials } from '../../kit/texts.ts';
import { useT } from '../../kit/useT.ts';
import styles from './PresenceMarks.module.css';

/**
 * Typed as a full Record, so a new activity does not compile until it has a text here.
 */
const ACTIVITY: Readonly<Record<PresenceEntry['activity'], PlainKey>> = {
  viewing: 'servicePane.activityViewing',
  editing: 'servicePane.activityEditing',
  presenting: 'servicePane.activityPresenting',
};

/**
 * With 6 entries, 4 get their initials and the last mark says "+2"; with 4 or fewer that mark is
 * left out.
 */
const MOST = 4;

/** Who else has this service open. */
export function PresenceMarks() {
  const t = useT();
  const presence = useStudio(({ state }) => state?.cloud.presence);
  if (!presence?.length) return null;
  const others = presence.length - MOST;
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for what is filled in
    <div className={styles.marks} role="group" aria-label={t('servicePane.alsoOpen')}>
      {presence.slice(0, MOST).map(({ memberId, device, name, activity }) => {
        // Shared by the tooltip and the spoken label. The key below joins member and device,
        // because one member can be present on two devices.
        const about = { name, device, activity: t(ACTIVITY[activity]) };
        return (
          <span
            key={`${memberId} ${device}`}
            className="person"
            data-activity={activity}
            role="img"
            title={t('servicePane.presence', about)}
            aria-label={t('servicePane.presenceLabel', about)}
          >
            {initials(name)}
          </span>
        );
      })}
      {others > 0 && (
        <span className="person" role="img" aria-label={t('servicePane.andMore', { count: others })}>
          +{others}
        </span>
      )}
    </div>
  );
}
