import { useStudio } from './studio.ts';
import styles from './TitleBar.module.css';
import { useT } from './useT.ts';

export function TitleBar() {
  const t = useT();
  return (
    // biome-ignore lint/a11y/useAriaPropsSupportedByRole: the page's banner may have a name
    <header className={`bar ${styles.bar}`} aria-label={t('titleBar.label')}>
      <span className={styles.mark} aria-hidden="true">
        O
      </span>
      <h1>Orvella</h1>
      <Outputs />
    </header>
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
