import type { PictureTransform } from '../../../shared/outputs/pictureTransforms.ts';
import { align, fitTransform, originalSize, type Size } from '../../../shared/outputs/placePicture.ts';
import { AlignButtons } from '../../kit/design/AlignButtons.tsx';
import { announce } from '../../kit/speech/announce.ts';
import { useT } from '../../kit/useT.ts';
import styles from './PlacementEditor.module.css';

interface SizeToolsProps {
  /** Of the picture; null until it is loaded. */
  natural: Size | null;
  transform: PictureTransform | null;
  cropping: boolean;
  canReset: boolean;
  onCrop: (on: boolean) => void;
  /** Null puts the picture back to where it lies by itself. */
  onChange: (transform: PictureTransform | null) => void;
}

/** The usual sizes and places, by one press each. */
export function SizeTools({ natural, transform, cropping, canReset, onCrop, onChange }: SizeToolsProps) {
  const t = useT();
  const placed = natural && transform && { natural, transform };
  function crop() {
    onCrop(!cropping);
    announce(t(cropping ? 'pictureEditor.cropOff' : 'pictureEditor.cropOn'));
  }
  return (
    <fieldset className={styles.row} aria-label={t('pictureEditor.size')}>
      <button
        type="button"
        className="button"
        title={t('pictureEditor.fitHint')}
        disabled={!placed}
        onClick={() => placed && onChange(fitTransform(placed.natural, 'fit', placed.transform))}
      >
        {t('pictureEditor.fit')}
      </button>
      <button
        type="button"
        className="button"
        title={t('pictureEditor.fillHint')}
        disabled={!placed}
        onClick={() => placed && onChange(fitTransform(placed.natural, 'fill', placed.transform))}
      >
        {t('pictureEditor.fill')}
      </button>
      <button
        type="button"
        className="button"
        title={t('pictureEditor.cropHint')}
        aria-pressed={cropping}
        disabled={!placed}
        onClick={crop}
      >
        {t('pictureEditor.crop')}
      </button>
      <button
        type="button"
        className="button"
        title={t('pictureEditor.originalHint')}
        disabled={!placed}
        onClick={() => placed && onChange(originalSize(placed.natural, placed.transform))}
      >
        {t('pictureEditor.original')}
      </button>
      <button type="button" className="button" title={t('pictureEditor.resetHint')} disabled={!canReset} onClick={() => onChange(null)}>
        {t('pictureEditor.reset')}
      </button>
      <span className={styles.signs}>
        <AlignButtons disabled={!placed} onAlign={(to) => placed && onChange(align(placed.transform, to))} />
      </span>
    </fieldset>
  );
}
