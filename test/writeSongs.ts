import { openDatabase } from '../src/main/library/openDatabase.ts';
import { SongsRepo } from '../src/main/library/records/SongsRepo.ts';

// Writes songs until it is killed, and says of each when it is stored. Started by killedWriter.test.ts with the library's path.
const [file = ''] = process.argv.slice(1);
const songs = new SongsRepo(openDatabase(file).db);
for (let n = 0; ; n++) {
  const sections = ['Verse', 'Chorus'].map((label) => ({ label, type: 'other' as const, text: `${label} of ${n}\n`.repeat(50) }));
  const song = { title: `Song ${n}`, author: null, copyright: null, ccliNumber: null, themeId: null, sections, arrangement: [] };
  songs.put({ ...song, id: `${n}` });
  // An edit of an earlier one as well.
  songs.put({ ...song, id: `${n >> 1}`, title: `Song ${n >> 1} again` });
  console.log(n);
}
