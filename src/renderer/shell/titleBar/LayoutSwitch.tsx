/*
 * Lets the operator choose the layout of the workspace from a group of radio buttons. The choice
 * is not kept here: it is written to the settings, and the one shown comes from the studio state.
 * A choice that could not be saved therefore leaves the old layout marked, and act shows the
 * error.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { Settings } from '../../../shared/library/settings.ts';
import { Radios } from '../../kit/fields/Radios.tsx';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import styles from './LayoutSwitch.module.css';

type Layout = Settings['workspace.layout'];

/**
 * Holds translation keys rather than texts, since no translator is at hand outside a component.
 */
const LAYOUTS: readonly { value: Layout; label: PlainKey; hint: PlainKey }[] = [
  { value: 'classic', label: 'titleBar.layoutClassic', hint: 'titleBar.layoutClassicHint' },
  { value: 'focus', label: 'titleBar.layoutFocus', hint: 'titleBar.layoutFocusHint' },
  { value: 'contiguous', label: 'titleBar.layoutContiguous', hint: 'titleBar.layoutContiguousHint' },
];

export function LayoutSwitch() {
  const t = useT();
  // Classic is shown until the first state has been pushed.
  const layout = useStudio(({ state }) => state?.settings['workspace.layout']) ?? 'classic';
  return (
    <div className={styles.layouts}>
      <Radios
        label={t('titleBar.layout')}
        value={layout}
        options={LAYOUTS}
        onChange={(value) => act(() => orv.settings.set('workspace.layout', value))}
      />
    </div>
  );
}
