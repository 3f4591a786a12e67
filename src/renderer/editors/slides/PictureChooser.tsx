import { useLayoutEffect, useRef } from 'react';
import type { MediaItem } from '../../../shared/library/media.ts';
import { FileGrid } from '../../kit/media/FileGrid.tsx';
import { useCan } from '../../kit/rights.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import styles from './Toolbar.module.css';

interface PictureChooserProps {
  /** Of the library; those without their file cannot be shown. */
  pictures: readonly MediaItem[];
  onChoose: (picture: MediaItem) => void;
}

/** Opens under the tools. It stays open while files are brought in, and they come into it. */
export function PictureChooser({ pictures, onChoose }: PictureChooserProps) {
  const t = useT();
  const mayAdd = useCan('library.create', 'media');
  const { busy, once } = useOnce();
  const present = pictures.filter(({ missing }) => !missing);
  const panel = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => panel.current?.querySelector('button')?.focus(), []);
  return (
    <div ref={panel} className={`menu ${styles.chooser}`} role="dialog" aria-label={t('slideEditor.chooseImage')}>
      {present.length > 0 ? (
        <div className={styles.pictures}>
          <FileGrid label={t('slideEditor.chooseImage')} files={present} onChoose={(picture) => picture && onChoose(picture)} />
        </div>
      ) : (
        <p>{t('slideEditor.noImages')}</p>
      )}
      <button
        type="button"
        className="button"
        disabled={!mayAdd.ok}
        title={mayAdd.why}
        aria-busy={busy}
        onClick={() => once(() => orv.media.import())}
      >
        {t('slideEditor.importImages')}
      </button>
    </div>
  );
}
