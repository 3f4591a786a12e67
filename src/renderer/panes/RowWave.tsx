import { useEffect, useState } from 'react';
import { libraryBaseUrl, waveformOf } from '../shell/mediaFacts.ts';
import styles from './RowWave.module.css';

const BARS = 80;
const HEIGHT = 8;

/** How loud a film or a sound is from its beginning to its end. */
export function RowWave({ mediaId }: { mediaId: string }) {
  const [bars, setBars] = useState<number[] | null>(null);
  useEffect(() => {
    let wanted = true;
    void waveformOf(libraryBaseUrl(mediaId)).then((measured) => wanted && setBars(measured));
    return () => {
      wanted = false;
    };
  }, [mediaId]);

  return (
    <svg className={styles.wave} viewBox={`0 0 ${BARS} ${HEIGHT}`} preserveAspectRatio="none" aria-hidden="true">
      <path d={pathOf(bars ?? [])} vectorEffect="non-scaling-stroke" />
    </svg>
  );
}

/** A flat line where there is nothing to hear. */
function pathOf(bars: readonly number[]): string {
  return Array.from({ length: BARS }, (_, place) => {
    const from = Math.floor((place / BARS) * bars.length);
    const loudest = Math.max(0, ...bars.slice(from, Math.floor(((place + 1) / BARS) * bars.length)));
    const height = Math.max(0.5, (loudest / 100) * HEIGHT);
    return `M${place + 0.5} ${(HEIGHT - height) / 2}v${height}`;
  }).join('');
}
