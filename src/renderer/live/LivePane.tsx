import { Pane } from '../shell/Pane.tsx';
import { useStudio } from '../shell/studio.ts';
import { useT } from '../shell/useT.ts';
import styles from './LivePane.module.css';
import { MonitorView } from './MonitorView.tsx';

/** What people see now; `large` where the layout is made around it. */
export function LivePane({ large }: { large: boolean }) {
  const t = useT();
  const layers = useStudio(({ state }) => state?.layers);
  const seen = useStudio(({ state }) => Object.values(state?.outputStatus ?? {}).some((output) => output.open));
  const title = useStudio(({ show }) => show?.live?.item.title);
  if (!layers) return null;

  const live = Object.values(layers).some((content) => content !== null);
  const text = layers.slide?.kind === 'text' ? layers.slide.text : title;
  return (
    <Pane label={t('live.label')}>
      <header>
        <span className={live ? `dot runs ${styles.onAir}` : 'dot'} />
        <h2>{t('live.label')}</h2>
        <span className="what cut">{live ? text : t('live.nothingLive')}</span>
      </header>
      <div className={styles.stage}>
        <div className={`${styles.monitor} ${large ? styles.large : ''}`}>
          <MonitorView layers={layers} label={t('live.output')} />
        </div>
        {!seen && (
          <p className={`trouble ${styles.note}`}>
            <span className="sign" aria-hidden="true">
              !
            </span>
            {t('live.nobodySees')}
          </p>
        )}
        {seen && !live && <p className={`${styles.note} ${styles.hint}`}>{t('live.typeFirst', { key: 'Enter' })}</p>}
      </div>
    </Pane>
  );
}
