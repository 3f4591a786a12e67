import type { PlainKey } from '../../i18n/keys.ts';
import type { Settings } from '../../shared/library/settings.ts';
import { radioKeys } from './radioKeys.ts';
import { act, useStudio } from './studio.ts';
import styles from './TitleBar.module.css';
import { useT } from './useT.ts';

export function TitleBar() {
  const t = useT();
  return (
    // biome-ignore lint/a11y/useAriaPropsSupportedByRole: the page's banner may have a name
    <header className={`bar ${styles.bar}`} data-pane tabIndex={-1} aria-label={t('titleBar.label')}>
      <span className={styles.mark} aria-hidden="true">
        O
      </span>
      <h1 className="wide">Orvella</h1>
      <LayoutSwitch />
      <Outputs />
    </header>
  );
}

const LAYOUTS: readonly { value: Settings['workspace.layout']; label: PlainKey; hint: PlainKey }[] = [
  { value: 'classic', label: 'titleBar.layoutClassic', hint: 'titleBar.layoutClassicHint' },
  { value: 'focus', label: 'titleBar.layoutFocus', hint: 'titleBar.layoutFocusHint' },
  { value: 'contiguous', label: 'titleBar.layoutContiguous', hint: 'titleBar.layoutContiguousHint' },
];

function LayoutSwitch() {
  const t = useT();
  const layout = useStudio(({ state }) => state?.settings['workspace.layout']);
  const choose = (value: Settings['workspace.layout']) => act(() => orv.settings.set('workspace.layout', value));
  const values = LAYOUTS.map(({ value }) => value);
  if (!layout) return null;

  return (
    <div
      className={`choice ${styles.layouts}`}
      role="radiogroup"
      aria-label={t('titleBar.layout')}
      onKeyDown={(event) => radioKeys(event, values, layout, choose)}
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

function Outputs() {
  const t = useT();
  const outputs = useStudio(({ state }) => state?.outputs);
  const status = useStudio(({ state }) => state?.outputStatus);
  if (!outputs || !status) return null;

  return (
    <ul className={`sideways ${styles.outputs}`} aria-label={t('titleBar.outputs')}>
      {outputs.map(({ id, name }) => {
        const onAir = status[id]?.open ?? false;
        return (
          <li key={id} data-on-air={onAir} title={onAir ? undefined : t('common.off')}>
            <span className="dot" />
            <span className="cut">{name}</span>
            {onAir && <span className="badge">{t('titleBar.onAir')}</span>}
          </li>
        );
      })}
    </ul>
  );
}
