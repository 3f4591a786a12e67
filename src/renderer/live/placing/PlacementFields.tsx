/*
 * Shows a transform as numbers and turns what is typed into a new one. Each field reports a whole
 * transform with one part replaced, under a key of its own, so that the digits of one number
 * belong together while two fields stay apart. Width and height take a detour that remembers where
 * the typing began. The fields for the cut edges appear only while cropping.
 */
import { useRef } from 'react';
import type { PlainKey } from '../../../i18n/keys.ts';
import { roundTo } from '../../../shared/library/cleaning.ts';
import { MIN_FRAME, type PictureTransform } from '../../../shared/outputs/pictureTransforms.ts';
import { cropEdges, type Size, setSize } from '../../../shared/outputs/placePicture.ts';
import { Check } from '../../kit/fields/Check.tsx';
import { NumberField } from '../../kit/fields/NumberField.tsx';
import { Slider } from '../../kit/fields/Slider.tsx';
import { percentText } from '../../kit/texts.ts';
import { useT } from '../../kit/useT.ts';
import styles from './PlacementEditor.module.css';

interface PlacementFieldsProps {
  transform: PictureTransform;
  cropping: boolean;
  /** Changes with the same key belong together. */
  onChange: (transform: PictureTransform, key?: string) => void;
}

/**
 * Degrees to either side. More is cut off, not turned on: 200 becomes 180, not -160.
 */
const MOST_TURNED = 180;
/**
 * Percent that one side may lose, so that no single side can take the whole picture.
 */
const MOST_CUT = 99;

/**
 * The names are also the keys of the cut below; as const keeps them exact enough to look it up by
 * them.
 */
const SIDES = [
  ['left', 'pictureEditor.crop_left'],
  ['top', 'pictureEditor.crop_top'],
  ['right', 'pictureEditor.crop_right'],
  ['bottom', 'pictureEditor.crop_bottom'],
] as const;

/** The same in numbers, as exactly as somebody wants it. */
export function PlacementFields({ transform, cropping, onChange }: PlacementFieldsProps) {
  const t = useT();
  const { x, y, w, h, crop, rotation, opacity, lockAspect } = transform;
  const resize = useTypedSize(transform, onChange);
  // The crop is kept as a corner and a size in parts of the whole, the fields want what each side
  // loses. With x at 0.1 and w at 0.7 the left loses 0.1 and the right 1 - 0.1 - 0.7 = 0.2, shown
  // as 20 %. A change hands back all four, with the typed one divided by 100.
  const cut = { left: crop.x, top: crop.y, right: 1 - crop.x - crop.w, bottom: 1 - crop.y - crop.h };
  // The slider moves in whole percents: 0.456 shows as 46, and choosing a value stores it as a
  // hundredth of that number.
  const percent = Math.round(opacity * 100);
  return (
    <>
      <div className={styles.numbers}>
        <Measure label="pictureEditor.x" value={x} unit="px" onChange={(typed) => onChange({ ...transform, x: typed }, 'x')} />
        <Measure label="pictureEditor.y" value={y} unit="px" onChange={(typed) => onChange({ ...transform, y: typed }, 'y')} />
        <Measure label="pictureEditor.w" value={w} unit="px" min={MIN_FRAME} onChange={(typed) => resize({ w: typed }, 'w')} />
        <Measure label="pictureEditor.h" value={h} unit="px" min={MIN_FRAME} onChange={(typed) => resize({ h: typed }, 'h')} />
        <Check checked={lockAspect} onChange={(lock) => onChange({ ...transform, lockAspect: lock })}>
          {t('pictureEditor.lock')}
        </Check>
        <Measure
          label="pictureEditor.rotation"
          value={rotation}
          unit="°"
          min={-MOST_TURNED}
          max={MOST_TURNED}
          onChange={(typed) => onChange({ ...transform, rotation: within(typed, -MOST_TURNED, MOST_TURNED) }, 'rotation')}
        />
        <div className={styles.opacity}>
          <span>{t('pictureEditor.opacity')}</span>
          <Slider
            label={t('pictureEditor.opacity')}
            value={percent}
            most={100}
            text={percentText(percent, 100, t)}
            onChange={(chosen) => onChange({ ...transform, opacity: chosen / 100 }, 'opacity')}
          />
          <span>{percentText(percent, 100, t)}</span>
        </div>
      </div>
      {cropping && (
        <fieldset className={styles.numbers} aria-label={t('pictureEditor.cropEdges')}>
          <span className="hint">{t('pictureEditor.cropEdges')}</span>
          {SIDES.map(([side, label]) => (
            <Measure
              key={side}
              label={label}
              value={cut[side] * 100}
              unit="%"
              min={0}
              max={MOST_CUT}
              step={0.5}
              onChange={(typed) => onChange(cropEdges(transform, { ...cut, [side]: within(typed, 0, MOST_CUT) / 100 }), `crop-${side}`)}
            />
          ))}
        </fieldset>
      )}
    </>
  );
}

/** "1" on the way to "1920" makes the picture tiny: each number that is typed counts from where it was before the first, or it would lose its shape. */
function useTypedSize(transform: PictureTransform, onChange: PlacementFieldsProps['onChange']) {
  const typed = useRef({ from: transform, made: transform });
  return (size: Partial<Size>, key: string) => {
    // Compares the objects themselves, not their numbers. If the transform is still the one made
    // here, the typing goes on and counts from the old start; a drag, an undo or another field has
    // made a different object, and the count begins anew from that. It relies on the owner handing
    // back the very object it was given.
    const from = typed.current.made === transform ? typed.current.from : transform;
    const made = setSize(from, size);
    // Stored before the change is reported, so the render that follows finds it. The start is
    // carried along: from a width of 800, the steps 1, 16, 160 and 1600 are each worked out from
    // 800.
    typed.current = { from, made };
    onChange(made, key);
  };
}

interface MeasureProps {
  label: PlainKey;
  value: number;
  unit: string;
  /**
   * These limits go to the field only and are not checked here. Whoever needs a firm limit applies
   * it in onChange, as the rotation and the cut edges do.
   */
  min?: number;
  max?: number;
  step?: number;
  onChange: (value: number) => void;
}

/**
 * Two decimals are a matter of the text: the value behind it stays exact until somebody types.
 */
function Measure({ label, value, unit, min, max, step = 1, onChange }: MeasureProps) {
  const t = useT();
  function take(typed: string) {
    const number = Number(typed);
    // What is no number yet, such as a lone minus sign, changes nothing. An empty text would be 0,
    // as Number reads it.
    if (Number.isFinite(number)) onChange(number);
  }
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the field is the control
    <label className={styles.measure}>
      <span>{t(label)}</span>
      <NumberField aria-label={t(label)} min={min} max={max} step={step} value={String(roundTo(value, 2))} onChange={take} />
      <span data-i18n-skip>{unit}</span>
    </label>
  );
}

/**
 * Moves a value outside the range to the nearer end. The smaller limit has to come first, else the
 * result is max for any value.
 */
const within = (value: number, min: number, max: number): number => Math.min(max, Math.max(min, value));
