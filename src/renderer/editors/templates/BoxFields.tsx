/*
 * Shows four number boxes for the place and size of one part, and reports a whole new box for each
 * number changed.
 */
import type { TemplateBox } from '../../../shared/library/templates.ts';
import { useT } from '../../kit/useT.ts';
import { NumberBox } from './NumberBox.tsx';
import styles from './TemplateDesigner.module.css';

/**
 * The least width and height, 8, match LEAST in DesignCanvas, so typing and dragging stop at the
 * same size. The sides are literal types, which lets them index the box.
 */
const NUMBERS = [
  { side: 'x', label: 'designer.xOf', least: -1920, most: 2880 },
  { side: 'y', label: 'designer.yOf', least: -1080, most: 1620 },
  { side: 'w', label: 'designer.wOf', least: 8, most: 3840 },
  { side: 'h', label: 'designer.hOf', least: 8, most: 2160 },
] as const;

interface BoxFieldsProps {
  /** Of the part that has the box. */
  name: string;
  box: TemplateBox;
  /**
   * Gets a copy with one side replaced; the box passed in is not altered.
   */
  onChange: (box: TemplateBox) => void;
}

export function BoxFields({ name, box, onChange }: BoxFieldsProps) {
  const t = useT();
  return (
    <div className={styles.box}>
      <span>{t('designer.position')}</span>
      {NUMBERS.map(({ side, label, least, most }) => (
        <NumberBox
          key={side}
          label={t(label, { name })}
          value={box[side]}
          least={least}
          most={most}
          onChange={(value) => onChange({ ...box, [side]: value })}
        />
      ))}
    </div>
  );
}
