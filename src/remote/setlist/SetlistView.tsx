/*
 * Switches between the list of songs and the chart of the one that was tapped. The shift for each
 * song is looked up by its `itemId` and is 0 until this phone moves it.
 */
import { useState } from 'react';
import { useWithEachState } from '../kit/useWithEachState.ts';
import type { ScreenGiven } from '../screen/ScreenGiven.ts';
import { useT } from '../texts/remoteT.ts';
import { SetlistRow } from './SetlistRow.tsx';
import styles from './SetlistView.module.css';
import { SongChart } from './SongChart.tsx';

type Given = Pick<ScreenGiven, 'state' | 'remote' | 'transpose' | 'onTranspose'>;

/** The songs of the service, each with its whole chart. */
export function SetlistView({ state, remote, transpose, onTranspose }: Given) {
  const t = useT();
  // Holds the id, not the song, so an open chart follows a newer setlist. If the song has gone
  // from it, the search below finds nothing and the list returns.
  const [chosen, setChosen] = useState<string | null>(null);
  const songs = useWithEachState(state, remote.setlist)?.songs;
  const song = songs?.find(({ itemId }) => itemId === chosen);

  if (song) {
    return (
      <SongChart
        song={song}
        state={state}
        remote={remote}
        semitones={transpose[song.itemId] ?? 0}
        onTranspose={(semitones) => onTranspose(song.itemId, semitones)}
        onBack={() => setChosen(null)}
      />
    );
  }
  // Missing songs read as still loading, an empty array as an empty setlist.
  if (!songs || songs.length === 0) return <p className={styles.none}>{t(songs ? 'setlist.empty' : 'setlist.loading')}</p>;
  return (
    <ol className={`scrolls ${styles.songs}`}>
      {songs.map((listed, index) => (
        <SetlistRow key={listed.itemId} number={index + 1} song={listed} state={state} onOpen={() => setChosen(listed.itemId)} />
      ))}
    </ol>
  );
}
