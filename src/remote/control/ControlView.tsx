/*
 * Lays out the operator's page: a scrolling column of cards, and beneath it the two step buttons,
 * which stay in reach outside the scrolling part. State flows down into the cards, and presses go
 * out through `remote.act`, whose effect is seen once a new state comes in. The clock `now` goes
 * to the countdown alone, so its ticks give the other cards no new props; the service list relies
 * on this to skip drawing.
 */
import type { ApiState } from '../../shared/remote/apiState.ts';
import { RemoteIcon } from '../kit/RemoteIcon.tsx';
import type { Remote } from '../screen/remote.ts';
import { useT } from '../texts/remoteT.ts';
import styles from './ControlView.module.css';
import { CountdownCard } from './CountdownCard.tsx';
import { LiveCard } from './LiveCard.tsx';
import { MessageCard } from './MessageCard.tsx';
import { PreviewCard } from './PreviewCard.tsx';
import { ScreenToggles } from './ScreenToggles.tsx';
import { ServiceList } from './ServiceList.tsx';

/** Runs the service. No button changes what stands here: that is always what the computer last said. */
export function ControlView({ state, remote, now }: { state: ApiState; remote: Remote; now: number }) {
  const t = useT();
  return (
    <>
      <div className={`scrolls ${styles.cards}`}>
        <LiveCard state={state} />
        <PreviewCard preview={state.preview} remote={remote} />
        <ScreenToggles state={state} remote={remote} />
        <CountdownCard timers={state.timers} remote={remote} now={now} />
        <ServiceList state={state} remote={remote} />
        <MessageCard message={state.production.message} remote={remote} />
      </div>
      <div className={styles.steps}>
        <button type="button" className="button" onClick={() => remote.act('previous')}>
          <RemoteIcon name="previous" />
          <span>{t('control.previous')}</span>
        </button>
        <button type="button" className="button primary" onClick={() => remote.act('next')}>
          <span>{t('common.next')}</span>
          <RemoteIcon name="next" />
        </button>
      </div>
    </>
  );
}
