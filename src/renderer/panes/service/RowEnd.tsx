/*
 * Renders what follows the words of a row, for headings and other items alike: when it plays by
 * itself, who holds it, its tie to a master service, its menu, its length and whether it is live.
 * Each part but the menu appears only when the row's data calls for it. The result is a fragment,
 * so the parts become direct children of the caller's row.
 */
import { Icon } from '../../kit/look/Icon.tsx';
import { MenuButton } from '../../kit/menus/MenuButton.tsx';
import { lockText } from '../../kit/rights.ts';
import { whenText } from '../../kit/times.ts';
import { useT } from '../../kit/useT.ts';
import { actionsName, minutes } from '../rowWords.ts';
import styles from './ServiceRow.module.css';
import type { ServiceRowProps } from './ServiceRowProps.ts';

type RowEndProps = Pick<ServiceRowProps, 'view' | 'chosen' | 'scheduledAt' | 'live' | 'menuFor' | 'tabIndex'>;

/** What stands at the right of a row: badges, its length and its menu. */
export function RowEnd({ view, chosen, scheduledAt, live, menuFor, tabIndex }: RowEndProps) {
  const t = useT();
  const { title, plan, lockedBy } = view;
  // Names the menu button. While somebody holds the row, the tooltip gives the lock text instead,
  // but the label stays this one.
  const name = actionsName(t, title, chosen);

  // The schedule is compared with undefined, so a time of 0 would still count as one. The length
  // goes by truthiness, so both null and 0 seconds show nothing. The menu's entries are passed as
  // a function, not built with each render of the row.
  return (
    <>
      {scheduledAt !== undefined && (
        <span className={`badge ${styles.badge}`} title={t('automation.badge', { when: whenText(scheduledAt, t) })}>
          <Icon name="clock" />
          <span className={styles.time}>{new Date(scheduledAt).toLocaleTimeString(t.locale, { hour: '2-digit', minute: '2-digit' })}</span>
        </span>
      )}
      {lockedBy && (
        <span
          className={`badge ${styles.badge}`}
          role="img"
          style={{ '--tone': 'var(--warning)' }}
          title={t('studio.beingEditedTryAgain', { who: lockedBy.name })}
          aria-label={lockText(lockedBy)}
        >
          <Icon name="lock" />
          <span className="cut">{lockedBy.name}</span>
        </span>
      )}
      {plan.masterItemId !== null && <CampusBadge overridden={plan.overridden} />}
      <span className={`actions ${styles.actions}`}>
        <MenuButton label={name} title={lockedBy ? lockText(lockedBy) : name} entries={() => menuFor(view)} tabIndex={tabIndex} />
      </span>
      {plan.durationSec ? <span className={`aside ${styles.length}`}>{minutes(t, plan.durationSec)}</span> : null}
      {live && <span className="badge on-air">{t('servicePane.liveBadge')}</span>}
    </>
  );
}

/** Of a row that came from the master service. */
function CampusBadge({ overridden }: { overridden: boolean }) {
  // An overridden copy gets the warning tone and says that it was changed here; otherwise the
  // badge only tells that the row comes from the master.
  const t = useT();
  return (
    <span className={styles.campus}>
      <span
        className="badge"
        style={overridden ? { '--tone': 'var(--warning)' } : undefined}
        title={t(overridden ? 'servicePane.changedHereHint' : 'servicePane.fromMasterHint')}
      >
        {t(overridden ? 'servicePane.changedHere' : 'servicePane.fromMaster')}
      </span>
    </span>
  );
}
