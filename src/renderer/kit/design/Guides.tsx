import { CANVAS } from '../../../shared/outputs/placePicture.ts';
import type { SnapGuide } from '../../../shared/show/snap.ts';
import styles from './Guides.module.css';

/** The lines that what is dragged has snapped to, across the element that shows the slide. */
export const Guides = ({ guides }: { guides: readonly SnapGuide[] }) =>
  guides.map(({ axis, at }) => (
    <span
      key={axis}
      data-guide={axis}
      className={styles.guide}
      style={axis === 'x' ? { left: `${(at / CANVAS.w) * 100}%` } : { top: `${(at / CANVAS.h) * 100}%` }}
    />
  ));
