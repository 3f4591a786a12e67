/*
 * Draws a slider over the waveform and turns pointer and keys into times in the file. A drag moves
 * just a local place: take begins it, each move updates it, and release hands the last one to
 * onSeek. Keys call onSeek at once.
 */
import { type KeyboardEvent, type PointerEvent, useState } from 'react';
import type { videoSpan } from '../../../shared/show/videoPosition.ts';
import { useWaveform } from '../../kit/media/mediaFacts.ts';
import { Waveform } from '../../kit/media/Waveform.tsx';
import { useT } from '../../kit/useT.ts';
import { clockTime } from '../clockTime.ts';
import styles from './VideoControls.module.css';

/** What an arrow key moves. */
const STEP_S = 5;

interface SeekBarProps {
  mediaUrl: string;
  /** All in seconds. Nothing can be moved while the duration is not a number. */
  duration: number;
  span: ReturnType<typeof videoSpan>;
  at: number;
  /** Answers when the video is there, or has stayed. */
  onSeek: (at: number) => void | Promise<void>;
}

/** Where a video is: the whole file from left to right, with its sound. */
export function SeekBar({ mediaUrl, duration, span: { inS, endS }, at, onSeek }: SeekBarProps) {
  const t = useT();
  const bars = useWaveform(mediaUrl);
  const [dragged, setDragged] = useState<number | null>(null);
  // NaN, zero and Infinity all count as unknown, since placeOf and the waveform calculate with the
  // duration.
  const known = duration > 0 && Number.isFinite(duration);
  const shown = dragged ?? at;
  const [time, total] = [clockTime(shown), clockTime(endS)];

  // Counts along the whole file, then keeps to the span: 50 px into a bar of 200 px with 120 s is
  // 30 s, but 40 s when inS is 40.
  function placeOf({ clientX, currentTarget }: PointerEvent): number {
    const { left, width } = currentTarget.getBoundingClientRect();
    return Math.max(inS, Math.min(((clientX - left) / width) * duration, endS));
  }
  function take(event: PointerEvent) {
    if (!known || event.button !== 0) return;
    // Captured, the pointer keeps sending its events here when it leaves the bar. isHeld asks for
    // this same capture, so moves without a press do nothing.
    event.currentTarget.setPointerCapture(event.pointerId);
    setDragged(placeOf(event));
  }
  const isHeld = ({ currentTarget, pointerId }: PointerEvent) => currentTarget.hasPointerCapture(pointerId);
  async function release(event: PointerEvent) {
    if (!isHeld(event)) return;
    // The dragged place stays until the seek is done, or the bar would jump back to the old time
    // for a moment.
    await onSeek(placeOf(event));
    setDragged(null);
  }
  function press(event: KeyboardEvent) {
    const places: Record<string, number> = { ArrowLeft: shown - STEP_S, ArrowRight: shown + STEP_S, Home: inS, End: endS };
    const place = places[event.key];
    if (!known || place === undefined) return;
    // Other keys have returned above and keep their usual effect; these neither scroll the page
    // nor reach handlers further up.
    event.preventDefault();
    event.stopPropagation();
    onSeek(place);
  }

  return (
    <>
      <div
        role="slider"
        tabIndex={0}
        className={styles.seek}
        aria-label={t('live.videoPosition')}
        aria-valuemin={Math.round(inS)}
        aria-valuemax={Math.round(known ? endS : inS)}
        aria-valuenow={Math.round(shown)}
        aria-valuetext={t('live.videoTime', { time, total })}
        aria-disabled={!known}
        onPointerDown={take}
        onPointerMove={(event) => isHeld(event) && setDragged(placeOf(event))}
        onPointerUp={release}
        onPointerCancel={() => setDragged(null)}
        onKeyDown={press}
      >
        <Waveform bars={bars} {...(known && { progress: shown / duration, span: { from: inS / duration, to: endS / duration } })} />
      </div>
      <span className={styles.time}>
        {time} / {total}
      </span>
    </>
  );
}
