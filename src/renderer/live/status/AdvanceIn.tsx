import { formatCountdown } from '../../../shared/show/countdownText.ts';
import { useT } from '../../kit/useT.ts';
import { useTick } from '../thumbnails/useTick.ts';
import styles from './status.module.css';

/** How long it takes until Live moves on by itself; `at` is in ms since 1970. */
export function AdvanceIn({ at }: { at: number }) {
  const t = useT();
  useTick(true);
  return (
    <span className={styles.advance} title={t('live.advanceHint')}>
      {t('live.advanceIn', { time: formatCountdown(at, Date.now()).text })}
    </span>
  );
}
