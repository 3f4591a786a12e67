/*
 * Shows what waits in the preview and sends it live. The button is disabled while the preview is
 * empty; the action names no item, so what goes live is the computer's to say.
 */
import type { ApiPosition } from '../../shared/remote/apiState.ts';
import { RemoteIcon } from '../kit/RemoteIcon.tsx';
import type { Remote } from '../screen/remote.ts';
import { useT } from '../texts/remoteT.ts';
import styles from './PreviewCard.module.css';

export function PreviewCard({ preview, remote }: { preview: ApiPosition | null; remote: Remote }) {
  const t = useT();
  return (
    <section className={`card ${styles.preview}`} aria-label={t('control.preview')}>
      <div className={styles.words}>
        <h2 className="quiet">{t('control.preview')}</h2>
        <p className={styles.name}>{preview ? nameOf(preview) : t('control.previewEmpty')}</p>
      </div>
      <button type="button" className="button" disabled={!preview} onClick={() => remote.act('go-live')}>
        <RemoteIcon name="live" />
        <span>{t('control.goLive')}</span>
      </button>
    </section>
  );
}

/**
 * The label is added only if it tells more: "Welcome" with slide "Verse 1" gives "Welcome · Verse
 * 1", but a slide also labelled "Welcome", or without a label, gives "Welcome".
 */
const nameOf = ({ title, slide }: ApiPosition): string => (slide?.label && slide.label !== title ? `${title} · ${slide.label}` : title);
