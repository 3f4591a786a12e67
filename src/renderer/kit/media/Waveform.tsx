import { useMemo } from 'react';
import { libraryBaseUrl, useWaveform } from './mediaFacts.ts';
import styles from './Waveform.module.css';

interface WaveformProps {
  /** From 0 to 100; undefined until they are known, null for a file without sound. */
  bars: readonly number[] | null | undefined;
  /** How much of the file has been played, from 0 to 1. */
  progress?: number;
  /** The part of the file that is in use, from 0 to 1. */
  span?: { from: number; to: number };
}

/** How loud a film or a sound is, from its beginning to its end. It is as high and as wide as its place. */
export function Waveform({ bars, progress, span = { from: 0, to: 1 } }: WaveformProps) {
  const outline = useMemo(() => outlineOf(bars ?? []), [bars]);
  const state = bars === undefined ? 'loading' : bars === null ? 'silent' : 'ready';
  const at = { '--from': percent(span.from), '--to': percent(span.to), '--played': percent(progress ?? 0) };
  const shape = (className?: string) => (
    <svg aria-hidden="true" className={className} viewBox={`0 -100 ${bars?.length || 1} 200`} preserveAspectRatio="none">
      <path d={outline} />
    </svg>
  );
  return (
    <div className={styles.wave} style={at} data-wave={state}>
      <div className={styles.columns}>
        {shape()}
        {progress !== undefined && shape(styles.played)}
      </div>
      {progress !== undefined && <i className={styles.head} />}
    </div>
  );
}

/** The same for a film or a sound of the library whose file is there. */
export const RowWave = ({ mediaId }: { mediaId: string }) => <Waveform bars={useWaveform(libraryBaseUrl(mediaId))} />;

const percent = (fraction: number): string => `${fraction * 100}%`;

/** Each bar one unit wide and as far up as down. */
const outlineOf = (bars: readonly number[]): string => bars.map((bar, at) => `M${at} ${-bar}h1v${2 * bar}h-1z`).join('');
