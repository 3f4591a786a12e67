/*
 * Shows one song with its sections, its recording and two separate choices of key. The band's key
 * is sent to the computer with `set-key` and changes here only when `state` or `song` brings it
 * back, while this phone's own shift goes up through `onTranspose` and moves nobody else's chart.
 */
import type { ApiState } from '../../shared/remote/apiState.ts';
import type { SetlistSong } from '../../shared/remote/setlist.ts';
import { itemShift } from '../../shared/remote/transpose.ts';
import { ChordChart } from '../band/ChordChart.tsx';
import { TransposeButtons } from '../band/TransposeButtons.tsx';
import { RemoteIcon } from '../kit/RemoteIcon.tsx';
import type { Remote } from '../screen/remote.ts';
import { useT } from '../texts/remoteT.ts';
import { BandKeyChoice } from './BandKeyChoice.tsx';
import { bandKeys } from './bandKeys.ts';
import styles from './SongChart.module.css';

interface Given {
  song: SetlistSong;
  state: ApiState;
  remote: Remote;
  /** By which this phone moves it, beside the band's key. */
  semitones: number;
  onTranspose(semitones: number): void;
  onBack(): void;
}

export function SongChart({ song, state, remote, semitones, onTranspose, onBack }: Given) {
  const t = useT();
  const { title, audioRef, sections, itemId } = song;
  const keys = bandKeys(state, song);
  const { songKey, musicKey } = keys;
  // The band's shift and the phone's add up. Written in G and planned in A, with 2 from itemShift
  // and -1 on this phone, the chart moves by 1. TransposeButtons gets the phone's part alone, so
  // it stands at 0 while the phone follows the band.
  const shift = itemShift(keys) + semitones;

  // Without a written key the band's choice is left out, as BandKeyChoice needs one to compare
  // with; the phone's own buttons remain. Choosing the written key sends null, which takes the
  // planned one back.
  return (
    <>
      <header className={styles.head}>
        <button type="button" className="button bare" aria-label={t('setlist.back')} onClick={onBack}>
          <RemoteIcon name="previous" />
        </button>
        <div className={styles.names}>
          <h2 className="cut">{title}</h2>
          {songKey && musicKey && songKey !== musicKey && <p className="quiet">{t('setlist.writtenIn', { key: songKey })}</p>}
        </div>
      </header>
      <div className={`scrolls ${styles.chart}`}>
        <div className={styles.keys}>
          {songKey && <BandKeyChoice written={songKey} chosen={musicKey} onChoose={(key) => remote.act('set-key', { itemId, key })} />}
          <div>
            <span className="quiet">{t('setlist.thisPhoneOnly')}</span>
            <TransposeButtons semitones={semitones} onChange={onTranspose} />
          </div>
        </div>
        {audioRef && (
          <div className={styles.recording}>
            <p className="quiet cut">{audioRef.name}</p>
            {/* biome-ignore lint/a11y/useMediaCaption: the words stand beneath it */}
            <audio controls preload="none" src={audioRef.url} />
          </div>
        )}
        {sections.map(({ label, text, chords }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a section may be sung several times
          <section key={index} className={styles.section}>
            <h3 className="quiet">{label}</h3>
            <ChordChart text={text} chords={chords} semitones={shift} maxSize={20} />
          </section>
        ))}
      </div>
    </>
  );
}
