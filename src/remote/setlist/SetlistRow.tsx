/*
 * Draws one song of the setlist as a button that opens it, with a badge while it is live and an
 * icon when it has a recording. Its keys come through bandKeys, so the state goes before the
 * setlist's own copy.
 */
import type { ApiState } from '../../shared/remote/apiState.ts';
import type { SetlistSong } from '../../shared/remote/setlist.ts';
import { RemoteIcon } from '../kit/RemoteIcon.tsx';
import { useT } from '../texts/remoteT.ts';
import { bandKeys } from './bandKeys.ts';
import styles from './SetlistRow.module.css';

interface Given {
  /** From 1. */
  number: number;
  song: SetlistSong;
  state: ApiState;
  onOpen(): void;
}

export function SetlistRow({ number, song, state, onOpen }: Given) {
  const t = useT();
  const { songKey, musicKey } = bandKeys(state, song);
  // The planned key goes before the written one: G with a planned A shows A, marked as changed,
  // while G alone shows G without the mark.
  const key = musicKey ?? songKey;
  const isChanged = songKey !== null && musicKey !== null && songKey !== musicKey;
  return (
    <li>
      <button type="button" className={styles.song} onClick={onOpen}>
        <span className={styles.number}>{number}</span>
        <span className={styles.names}>
          <span className={styles.title}>
            {song.title} {state.live?.itemId === song.itemId && <span className={styles.live}>{t('setlist.liveBadge')}</span>}
          </span>
          {song.author && <span className="quiet cut">{song.author}</span>}
        </span>
        {song.audioRef && <RemoteIcon name="audio" className={styles.recording} />}
        {key && <span className={`${styles.key} ${isChanged ? styles.changed : ''}`}>{key}</span>}
      </button>
    </li>
  );
}
