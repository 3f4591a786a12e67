/*
 * Renders a strip of notices about the open service: somebody holds the order, the service is a
 * campus copy of a master, or it can be pushed to the campuses. The studio state and the given
 * holder decide which appear, and with none of them nothing is rendered. A push starts from the
 * button, which checks the right to do so and reports the outcome as a notice.
 */
import type { LockHolder } from '../../../shared/library/itemDescriptions.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { holderName, useCan } from '../../kit/rights.ts';
import { notify, useStudio } from '../../kit/studio.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import styles from './CampusBar.module.css';
import { useCampusName } from './useCampusName.ts';

/** Who is changing the order, and how the service hangs together with those of the campuses. */
export function CampusBar({ holder }: { holder: LockHolder | null }) {
  const t = useT();
  const campus = useCampusName();
  // A copy needs both a campus and a master, while a service that can be pushed has a campusId of
  // exactly null. So the two never show together, and with no service open both are false.
  const isCopy = useStudio(({ state }) => Boolean(state?.service?.campusId && state.service.masterId));
  const hasCopies = useStudio(
    ({ state }) => state?.service?.campusId === null && state.cloud.mode !== 'local' && state.cloud.campuses.length > 0,
  );
  if (!holder && !isCopy && !hasCopies) return null;
  const reordering = holder && t('servicePane.reordering', { who: holderName(holder) });
  return (
    <div className={styles.bar}>
      {reordering && (
        <span className={styles.lock} title={reordering}>
          <Icon name="lock" />
          <span className="cut">{reordering}</span>
        </span>
      )}
      {isCopy && <span className="cut">{campus === null ? t('servicePane.aCampusCopy') : t('servicePane.campusCopy', { campus })}</span>}
      {hasCopies && <PushButton />}
    </div>
  );
}

function PushButton() {
  const t = useT();
  const { ok, why } = useCan('service.push', 'service');
  const serviceId = useStudio(({ state }) => state?.service?.id ?? '');
  const { busy: pushing, once } = useOnce();

  const push = () =>
    once(async () => {
      // The number of campuses becomes `count`, and whatever else the answer holds reaches the
      // text under its own names. A rejected push leaves here, before the notice.
      const { campuses: count, ...items } = await orv.cloud.pushToCampuses(serviceId);
      notify(t('servicePane.pushed', { count, ...items }));
    });

  return (
    <button
      type="button"
      className="button small"
      disabled={!ok || pushing}
      aria-busy={pushing}
      title={why ?? t('servicePane.pushHint')}
      onClick={push}
    >
      {pushing && <i className="busy-mark" />}
      {t(pushing ? 'servicePane.pushing' : 'servicePane.push')}
    </button>
  );
}
