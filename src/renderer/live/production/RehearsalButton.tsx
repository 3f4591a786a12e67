/*
 * Shows whether the show is in rehearsal and asks for the opposite of what was last drawn. The
 * click changes nothing here by itself: the button turns when the studio's state does.
 */
import { COMMANDS } from '../../../shared/app/commands.ts';
import { firstClick } from '../../kit/firstClick.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import styles from './ProductionBar.module.css';

export function RehearsalButton() {
  const t = useT();
  // Until there is a state, it counts as not rehearsing.
  const on = useStudio(({ state }) => state?.rehearsal ?? false);
  return (
    <button
      type="button"
      className={`button large quiet ${styles.rehearsal}`}
      aria-pressed={on}
      title={t(on ? 'production.rehearsingHint' : 'production.rehearseHint', { key: COMMANDS.rehearsal.keys[0] })}
      onClick={firstClick(() => act(() => orv.show.rehearsal(!on)))}
    >
      <span className={styles.words} data-words={`${t('production.rehearse')}\n${t('production.rehearsing')}`}>
        {t(on ? 'production.rehearsing' : 'production.rehearse')}
      </span>
    </button>
  );
}
