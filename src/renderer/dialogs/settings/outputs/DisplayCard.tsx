/*
 * Shows one display as a list item: its name, badges for its role, its size and scale, and the
 * outputs sent to it. It only reads the studio state and changes nothing.
 */
import type { DisplayInfo } from '../../../../shared/outputs/displays.ts';
import { useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import styles from './OutputsPanel.module.css';

export function DisplayCard({ display }: { display: DisplayInfo }) {
  const t = useT();
  const { id, label, bounds, scaleFactor, primary, hasOperatorWindow } = display;
  // Outputs that are switched off are left out. The names become one string, which compares equal
  // while they stay the same; it is empty when there are none, and then the arrow is not drawn
  // either.
  const shows = useStudio(({ state }) => {
    const here = state?.outputs.filter(({ enabled, displayId }) => enabled && displayId === id) ?? [];
    return here.map(({ name }) => name).join(', ');
  });
  return (
    <li className={styles.display}>
      <p>
        <b className="cut" data-i18n-skip>
          {label}
        </b>
        {primary && <span className="badge">{t('outputs.primary')}</span>}
        {hasOperatorWindow && <span className="badge">{t('outputs.studioHere')}</span>}
      </p>
      <p className="hint">
        {bounds.width}×{bounds.height} · {scaleFactor.toLocaleString(t.locale, { style: 'percent' })}
        {shows && ` → ${shows}`}
      </p>
    </li>
  );
}
