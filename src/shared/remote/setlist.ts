/*
 * Builds the song list for the band by joining three sources: the service gives the order, the
 * library the words and chords, the plan the key and audio for this occasion. Items that are no
 * song, or whose song is not found, drop out, so positions in the result do not match those in the
 * service.
 */
import { songKeyOf } from '../library/musicKeys.ts';
import type { ItemPlan } from '../library/serviceItems.ts';
import { playOrder, type SongSection } from '../library/songs.ts';
import type { DescribedItem } from './apiState.ts';

/** The songs of the open service, for the phones of the band. */
export interface Setlist {
  serviceId: string | null;
  songs: SetlistSong[];
}

export interface SetlistSong {
  itemId: string;
  title: string;
  author: string | null;
  /**
   * Worked out from all sections as written, before the arrangement is applied.
   */
  songKey: string | null;
  musicKey: string | null;
  audioRef: ItemPlan['audioRef'];
  /** As they are sung. */
  sections: { label: string; text: string; chords: string | null }[];
}

export interface SetlistSources {
  serviceId: string | null;
  items: readonly Pick<DescribedItem, 'item'>[];
  /** Null when it is no longer in the library. */
  song(id: string): { title: string; author: string | null; sections: SongSection[]; arrangement: string[] } | null;
  /**
   * Asked by the id of the service item, not of the song, so a song that occurs twice can have two
   * plans.
   */
  plan(itemId: string): ItemPlan;
}

export function buildSetlist({ serviceId, items, song, plan }: SetlistSources): Setlist {
  const songs = items.flatMap(({ item }): SetlistSong[] => {
    const found = item.type === 'song' ? song(item.refId ?? '') : null;
    if (!found) return [];
    const { musicKey, audioRef } = plan(item.id);
    const sections = playOrder(found).map(({ label, text, chords }) => ({ label, text, chords: chords ?? null }));
    return [
      { itemId: item.id, title: found.title, author: found.author, songKey: songKeyOf(found.sections), musicKey, audioRef, sections },
    ];
  });
  return { serviceId, songs };
}
