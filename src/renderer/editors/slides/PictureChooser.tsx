import { useLayoutEffect, useRef } from 'react';
import type { MediaItem } from '../../../shared/library/media.ts';
import { FileGrid } from '../../kit/media/FileGrid.tsx';
import { useCan } from '../../kit/rights.ts';
import { useLatest } from '../../kit/useLatest.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import styles from './Toolbar.module.css';

interface PictureChooserProps {
  /** Of the library; those without their file cannot be shown. */
  pictures: readonly MediaItem[];
  onChoose: (picture: MediaItem) => void;
  /** The operator has gone on to something else than it and the tools. */
  onLeave: () => void;
}

/** Opens under the tools. It stays open while files are brought in, and they come into it. */
export function PictureChooser({ pictures, onChoose, onLeave }: PictureChooserProps) {
  const t = useT();
  const mayAdd = useCan('library.create', 'media');
  const { busy, once } = useOnce();
  const present = pictures.filter(({ missing }) => !missing);
  const panel = useRef<HTMLDivElement>(null);
  const leave = useLatest(onLeave);
  useLayoutEffect(() => {
    panel.current?.querySelector('button')?.focus();
    // Not when the focus leaves: whatever goes from the page at that moment keeps it from arriving elsewhere.
    const arrive = ({ target }: FocusEvent) => {
      if (target instanceof Node && !panel.current?.parentElement?.contains(target)) leave();
    };
    document.addEventListener('focusin', arrive);
    return () => document.removeEventListener('focusin', arrive);
  }, [leave]);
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
