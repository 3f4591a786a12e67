import type { ApiState } from '../../shared/remote/apiState.ts';
import type { SetlistSong } from '../../shared/remote/setlist.ts';
import { itemById } from '../../shared/remote/shownSong.ts';

/** The key in which a song is written and the one that the band plans. The state is newer than the setlist, also where it has none. */
export function bandKeys(state: Pick<ApiState, 'service'>, song: SetlistSong): Pick<SetlistSong, 'songKey' | 'musicKey'> {
  const { songKey = null, musicKey = null } = itemById(state, song.itemId) ?? song;
  return { songKey, musicKey };
}
