/*
 * Offers buttons that fit, fill, crop, reset and align the picture, or show it in its original
 * size. It keeps no state: each placing button works out a whole new transform from the present
 * one and hands it to the owner, and cropping is only switched here. Until both the size of the
 * picture and its transform are known, all of them but the reset are disabled.
 */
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
  /**
   * Whether there is a place to take away. It is false where the picture already lies by itself or
   * an output follows the shared place.
   */
  canReset: boolean;
  onCrop: (on: boolean) => void;
  /** Null puts the picture back to where it lies by itself. */
  onChange: (transform: PictureTransform | null) => void;
}

/** The usual sizes and places, by one press each. */
export function SizeTools({ natural, transform, cropping, canReset, onCrop, onChange }: SizeToolsProps) {
  const t = useT();
  // Both or nothing, so that one check is enough for the buttons below.
  const placed = natural && transform && { natural, transform };
  /** For a button that places it: nothing can be said of a picture that is not loaded. */
  const places = (place: (natural: Size, transform: PictureTransform) => PictureTransform) => ({
    disabled: !placed,
    // The transform goes in along with the natural size, so a function can start from how the
    // picture is placed now.
    onClick: () => placed && onChange(place(placed.natural, placed.transform)),
  });
  function crop() {
    onCrop(!cropping);
    // In this call cropping still has the value from before the press, so true means that it has
    // just been switched off.
    announce(t(cropping ? 'pictureEditor.cropOff' : 'pictureEditor.cropOn'));
  }
  const button = { type: 'button', className: 'button' } as const;
  return (
    <fieldset className={styles.row} aria-label={t('pictureEditor.size')}>
      <button {...button} title={t('pictureEditor.fitHint')} {...places((size, now) => fitTransform(size, 'fit', now))}>
        {t('pictureEditor.fit')}
      </button>
      <button {...button} title={t('pictureEditor.fillHint')} {...places((size, now) => fitTransform(size, 'fill', now))}>
        {t('pictureEditor.fill')}
      </button>
      <button {...button} title={t('pictureEditor.cropHint')} aria-pressed={cropping} disabled={!placed} onClick={crop}>
        {t('pictureEditor.crop')}
      </button>
      <button {...button} title={t('pictureEditor.originalHint')} {...places(originalSize)}>
        {t('pictureEditor.original')}
      </button>
      <button {...button} title={t('pictureEditor.resetHint')} disabled={!canReset} onClick={() => onChange(null)}>
        {t('pictureEditor.reset')}
      </button>
      <span className={styles.signs}>
        <AlignButtons disabled={!placed} onAlign={(to) => placed && onChange(align(placed.transform, to))} />
      </span>
    </fieldset>
  );
}
