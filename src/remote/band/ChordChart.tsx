import { memo, useLayoutEffect, useMemo, useRef } from 'react';
import { type ChartLine, parseChart } from '../../shared/remote/chordCharts.ts';
import { transposeChart } from '../../shared/remote/transpose.ts';
import { whenSized } from '../kit/whenSized.ts';
import styles from './ChordChart.module.css';
import { chartSize } from './chartSize.ts';

interface Given {
  text: string;
  /** The same words with the chords in brackets. */
  chords: string | null;
  semitones: number;
  /** In pixels. */
  maxSize: number;
}

/** Words with their chords above them, each line whole. Words without chords are written as usual. */
export const ChordChart = memo(function ChordChart({ text, chords, semitones, maxSize }: Given) {
  const lines = useMemo(() => parseChart(transposeChart(chords ?? '', semitones)), [chords, semitones]);
  const ruler = useRef<HTMLDivElement>(null);
  const chart = useRef<HTMLDivElement>(null);

  useLayoutEffect(() => {
    const [measured, written] = [ruler.current, chart.current];
    if (!measured || !written) return;
    return whenSized(measured, () => {
      written.style.fontSize = `${chartSize(measured.clientWidth, lines, maxSize)}px`;
    });
  }, [lines, maxSize]);

  if (!chords) {
    return (
      <p dir="auto" className={styles.words} style={{ fontSize: maxSize }}>
        {text}
      </p>
    );
  }
  return (
    <div>
      <div ref={ruler} />
      <div ref={chart} className={styles.chart}>
        {lines.map((line, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a line is known by its place alone
          <Line key={index} line={line} />
        ))}
      </div>
    </div>
  );
});

function Line({ line }: { line: ChartLine }) {
  if (line.kind === 'comment') return <p className={styles.comment}>{line.text}</p>;
  return (
    <div className={styles.line}>
      {line.chords && <p className={styles.chords}>{line.chords}</p>}
      <p>{line.lyrics || '\u00a0'}</p>
    </div>
  );
}
