import type { PlainKey } from '../../../i18n/keys.ts';
import type { Settings } from '../../../shared/library/settings.ts';
import { radioKeys } from '../../kit/lists/radioKeys.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import styles from './LayoutSwitch.module.css';

type Layout = Settings['workspace.layout'];

const LAYOUTS: readonly { value: Layout; label: PlainKey; hint: PlainKey }[] = [
  { value: 'classic', label: 'titleBar.layoutClassic', hint: 'titleBar.layoutClassicHint' },
  { value: 'focus', label: 'titleBar.layoutFocus', hint: 'titleBar.layoutFocusHint' },
  { value: 'contiguous', label: 'titleBar.layoutContiguous', hint: 'titleBar.layoutContiguousHint' },
];
const VALUES = LAYOUTS.map(({ value }) => value);

export function LayoutSwitch() {
  const t = useT();
  const layout = useStudio(({ state }) => state?.settings['workspace.layout']) ?? 'classic';
  const choose = (value: Layout) => act(() => orv.settings.set('workspace.layout', value));

  return (
    <div
      className={`choice ${styles.layouts}`}
      role="radiogroup"
      aria-label={t('titleBar.layout')}
      onKeyDown={(event) => radioKeys(event, VALUES, layout, choose)}
    >
      {LAYOUTS.map(({ value, label, hint }) => (
        // biome-ignore lint/a11y/useSemanticElements: the group moves its own focus
        <button
          key={value}
          type="button"
          role="radio"
          aria-checked={value === layout}
          tabIndex={value === layout ? 0 : -1}
          title={t(hint)}
          onClick={() => choose(value)}
        >
          {t(label)}
        </button>
      ))}
    </div>
  );
}
