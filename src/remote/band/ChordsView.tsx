/*
 * Shows a musician the chords of the live slide and of the one after it. Two shifts add up for
 * each chart: the one that belongs to the item in the shared state, and the one this phone has
 * chosen for that song. The buttons change only the second, which is kept outside this view and
 * comes back in through `transpose`.
 */
import type { ApiState } from '../../shared/remote/apiState.ts';
import { itemById, liveKey, nextKey } from '../../shared/remote/shownSong.ts';
import { itemShift } from '../../shared/remote/transpose.ts';
import { Badge } from '../kit/Badge.tsx';
import type { ScreenGiven } from '../screen/ScreenGiven.ts';
import { useT } from '../texts/remoteT.ts';
import { ChordChart } from './ChordChart.tsx';
import styles from './ChordsView.module.css';
import { TransposeButtons } from './TransposeButtons.tsx';

type Given = Pick<ScreenGiven, 'state' | 'transpose' | 'onTranspose'>;

/** The live slide and the next one, each in the key in which this phone's owner plays its song. */
export function ChordsView({ state, transpose, onTranspose }: Given) {
  const t = useT();
  const { live } = state;
  const song = liveKey(state);
  // A song that this phone has never moved has no entry, and counts as 0.
  const ownShift = (key: string | null) => (key === null ? 0 : (transpose[key] ?? 0));
  // If the item is shifted by 2 and this phone by -3, the chords move by -1. The next slide may
  // belong to another song, so the key is passed in and not taken from `song`.
  const shift = (key: string | null) => itemShift(itemById(state, key)) + ownShift(key);

  return (
    <>
      <header className={styles.head}>
        <div className={styles.names}>
          <h2 className="cut">{live?.title ?? t('common.nothingLive')}</h2>
          <p className={styles.marks}>
            <span className="cut" style={{ color: live?.slide?.color ?? undefined }}>
              {live?.slide?.label}
            </span>
            <BandKey state={state} />
          </p>
        </div>
        <TransposeButtons
          semitones={ownShift(song)}
          onChange={(semitones) => song !== null && onTranspose(song, semitones)}
          disabled={song === null}
          canReset
        />
      </header>
      {/* Another slide begins at its first line. */}
      <div key={`${song} ${live?.index}`} className={`scrolls ${styles.charts}`}>
        {live?.slide ? (
          <ChordChart text={live.slide.text} chords={live.slide.chords} semitones={shift(song)} maxSize={26} />
        ) : (
          <p className="quiet">{t('chords.nothingLive')}</p>
        )}
        {live?.next && (
          <div className={styles.next}>
            <h3 className="quiet">{live.next.label ? t('common.nextWithLabel', { label: live.next.label }) : t('common.next')}</h3>
            <ChordChart text={live.next.text} chords={live.next.chords} semitones={shift(nextKey(state))} maxSize={18} />
          </div>
        )}
      </div>
    </>
  );
}

/**
 * Tells the key of the live item from the shared state. The phone's own shift is not counted in.
 */
function BandKey({ state }: { state: ApiState }) {
  const t = useT();
  // With no live item both keys are undefined, and no badge appears.
  const { songKey: written, musicKey: key } = itemById(state, liveKey(state)) ?? {};
  if (!key) return null;
  return <Badge>{written && written !== key ? t('chords.keyWritten', { key, written }) : t('chords.key', { key })}</Badge>;
}
