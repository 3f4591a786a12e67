/*
 * Fills a folder with a small church library and opens the repositories and Bibles over it. The
 * constants hold raw records keyed by the ids they will be stored under, and these ids tie them
 * together: service items point at songs, media and presentations, and themes point at media.
 * openChurch passes most of them through the program's own clean functions, stores them, and hands
 * back the open parts with one close function. Tests name these titles, ids and slide counts, so a
 * change here can reach far.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Clock } from '../src/main/base/clock.ts';
import { MediaRepo } from '../src/main/library/media/MediaRepo.ts';
import { openDatabase } from '../src/main/library/openDatabase.ts';
import { PresentationsRepo } from '../src/main/library/records/PresentationsRepo.ts';
import { ServicesRepo } from '../src/main/library/records/ServicesRepo.ts';
import { SettingsRepo } from '../src/main/library/records/SettingsRepo.ts';
import { SongsRepo } from '../src/main/library/records/SongsRepo.ts';
import { ThemesRepo } from '../src/main/library/records/ThemesRepo.ts';
import { BibleLibrary } from '../src/main/scripture/BibleLibrary.ts';
import { BibleSearcher } from '../src/main/scripture/BibleSearcher.ts';
import { BibleService } from '../src/main/scripture/BibleService.ts';
import { InstalledBibles } from '../src/main/scripture/InstalledBibles.ts';
import { cleanItem } from '../src/shared/library/cleanItem.ts';
import { cleanSong } from '../src/shared/library/cleanSong.ts';
import { cleanTheme } from '../src/shared/library/cleanTheme.ts';
import { DEFAULT_LOWER_THIRD_STYLE } from '../src/shared/library/lowerThirds.ts';
import { cleanPresentation } from '../src/shared/library/presentations.ts';
import { inThisThread } from './inThisThread.ts';

/**
 * A blank line in a text starts a new slide, and the slide counts that tests wait for follow from
 * that. Amazing Grace plays Verse 1, Verse 2, Verse 1 with two slides each, so it shows as “1 of
 * 6”. À toi la gloire has no arrangement and two sections without a blank line, which gives “1 of
 * 2”. Chords and translation break at the same places as the text they belong to.
 */
const SONGS = {
  grace: {
    title: 'Amazing Grace',
    author: 'John Newton',
    ccliNumber: '22025',
    arrangement: ['Verse 1', 'Verse 2', 'Verse 1'],
    sections: [
      {
        label: 'Verse 1',
        type: 'verse',
        text: 'Amazing grace, how sweet the sound\nThat saved a wretch like me\n\nI once was lost, but now am found\nWas blind, but now I see',
        chords:
          '[G]Amazing grace, how [C]sweet the [G]sound\nThat saved a wretch like [D]me\n\nI [G]once was lost, but [C]now am [G]found\nWas [Em]blind, but [D]now I [G]see',
        translation:
          'Gracia admirable, qué dulce el sonido\nQue salvó a un perdido como yo\n\nPerdido estaba, y fui hallado\nEra ciego, y ahora veo',
      },
      {
        label: 'Verse 2',
        type: 'verse',
        text: '’Twas grace that taught my heart to fear\nAnd grace my fears relieved\n\nHow precious did that grace appear\nThe hour I first believed',
      },
    ],
  },
  santo: {
    title: 'Santo, santo, santo',
    author: 'Juan B. Cabrera',
    sections: [
      {
        label: 'Estrofa 1',
        type: 'verse',
        text: '¡Santo, santo, santo! Señor omnipotente\nSiempre el labio mío loores te dará\n¡Santo, santo, santo! Te adoro reverente\nDios en tres personas, bendita Trinidad',
      },
    ],
  },
  gloire: {
    title: 'À toi la gloire',
    author: 'Edmond Budry',
    sections: [
      {
        label: 'Refrain',
        type: 'chorus',
        text: 'À toi la gloire, ô Ressuscité !\nÀ toi la victoire pour l’éternité !',
      },
      {
        label: 'Strophe 1',
        type: 'verse',
        text: 'Brillant de lumière, l’ange est descendu\nIl roule la pierre du tombeau vaincu',
      },
    ],
  },
  castelo: {
    title: 'Castelo forte',
    author: 'Jacob Eduardo von Hafe',
    sections: [
      {
        label: 'Estrofe 1',
        type: 'verse',
        text: 'Castelo forte é nosso Deus\nEspada e bom escudo\nCom seu poder defende os seus\nEm todo transe agudo',
      },
    ],
  },
};

/**
 * The mediaId values are ids that openChurch gives to its fixture files. The key lake is thus both
 * a theme and a picture; which one is meant depends on the field that names it.
 */
const THEMES = {
  lake: { name: 'Lake', def: { background: { kind: 'image', mediaId: 'lake' } } },
  band: { name: 'Band', def: { background: { kind: 'color', color: '#00000000' }, layout: { kind: 'lyrics' } } },
  verses: { name: 'Verses', def: { footer: { show: 'all' }, background: { kind: 'video', mediaId: 'film' } } },
};

/**
 * Boxes share their left edge and size and differ in height on the slide. On the second sermon
 * slide they reach from 200 to 500 and from 600 to 900, so text and picture do not overlap.
 */
const box = (y: number) => ({ x: 160, y, w: 1600, h: 300 });
/**
 * The slides have fixed ids so that tests can name them. Just the second has a background of its
 * own, and it uses two pictures at once: dawn behind and lake as an element.
 */
const SERMON = {
  title: 'The road to Gaza',
  slides: [
    { id: 'sermon-1', elements: [{ type: 'text', text: 'The road to Gaza', box: box(400) }], notes: 'Welcome the guests' },
    {
      id: 'sermon-2',
      elements: [
        { type: 'text', text: 'What hinders me?', box: box(200) },
        { type: 'image', mediaId: 'lake', box: box(600) },
      ],
      background: { kind: 'image', mediaId: 'dawn' },
    },
  ],
};

/**
 * verse(8, 36) gives { book: 'ACT', chapter: 8, verse: 36 }. The passage in the service runs from
 * there to verse 38, three verses by number.
 */
const verse = (chapter: number, number: number) => ({ book: 'ACT', chapter, verse: number });
/**
 * The keys become the item ids and their order is the order of the service. An item id such as
 * grace may equal the id of the song it shows, but refId is what makes the link. themeId gives the
 * one song a theme of its own; the other song leaves it out.
 */
const SERVICE = {
  welcome: { type: 'header', title: 'Welcome' },
  soon: { type: 'countdown', countdown: { mode: 'for', seconds: 300, label: 'We begin soon', fullscreen: false, music: ['bell'] } },
  grace: { type: 'song', refId: 'grace', themeId: 'lake' },
  notices: { type: 'announcement', title: 'Notices', text: 'Lunch after the service\n\nYouth group on Friday at seven' },
  gloire: { type: 'song', refId: 'gloire' },
  sermon: { type: 'header', title: 'Sermon' },
  speaker: { type: 'lowerThird', lowerThird: { id: 'speaker', line1: 'Ana Souza', line2: 'Guest speaker' } },
  // One of the two translations leaves out a verse.
  passage: {
    type: 'scripture',
    translation: 'KJV',
    secondTranslation: 'WEB',
    passage: { start: verse(8, 36), end: verse(8, 38) },
  },
  slides: { type: 'presentation', refId: 'sermon' },
  baptism: { type: 'media', refId: 'film', overrides: { playMode: 'once' } },
  picture: { type: 'media', refId: 'dawn' },
  chime: { type: 'media', refId: 'bell' },
  // A name that leads to this computer: where nobody answers, the page says so at once, and no test asks the network.
  giving: { type: 'web', url: 'https://www.example.localhost/give' },
};

/**
 * Resolves a path from the folder above test, whatever folder the tests are run from.
 */
const file = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));

/** The items of its Sunday, in order. */
export const ITEM_IDS: readonly string[] = Object.keys(SERVICE);
/** Without the headings. */
export const SHOWN_ITEMS = Object.entries(SERVICE).flatMap(([id, { type }]) => (type === 'header' ? [] : id));

/** A church with songs in four languages, and a Sunday service with an item of each type. All of it lies in that folder. */
export async function openChurch(folder: string, clock: Clock) {
  // The repositories below share this one connection, so closing it ends the use of them all.
  const { db } = openDatabase(join(folder, 'library/orvella.db'));
  // Secrets are neither found nor kept here: reading gives null and keeping does nothing.
  const settings = new SettingsRepo({ db, secret: () => null, keepSecret() {} });
  const songs = new SongsRepo(db);
  const themes = new ThemesRepo(db);
  const presentations = new PresentationsRepo(db);
  const media = new MediaRepo({ db, folder: join(folder, 'library/media'), clock, onFilesMoved() {} });
  const services = new ServicesRepo(db);

  // writeIn puts the bytes into the media folder and gives the record to insert. The id comes last
  // in the object so that the fixed one wins, because themes, slides and service items refer to
  // these four ids.
  for (const [id, name] of Object.entries({ dawn: 'dawn.jpg', lake: 'lake.jpg', film: 'redThenBlue.webm', bell: 'bell.ogg' })) {
    media.insert({ ...(await media.writeIn(name, readFileSync(file(`test/fixtures/${name}`)))), id });
  }
  // This is the one theme marked as default; those of THEMES are stored with isDefault false.
  themes.put({ ...cleanTheme({ name: 'Orvella' }), id: 'usual', isDefault: true });
  for (const [id, theme] of Object.entries(THEMES)) themes.put({ ...cleanTheme(theme), id, isDefault: false });
  // Scripture gets its theme by id, so the value has to be a key of THEMES.
  settings.set('templates.scripture', 'verses');
  settings.set('lowerThirds.saved', [{ id: 'speaker', line1: 'Ana Souza', line2: 'Guest speaker', style: DEFAULT_LOWER_THIRD_STYLE }]);
  // Names an entry of the list saved just above; the two ids have to stay the same.
  settings.set('lowerThirds.selectedId', 'speaker');
  for (const [id, song] of Object.entries(SONGS)) songs.put({ ...cleanSong(song), id });
  // The id maker is handed in for parts that come without an id. The presentation's own id and
  // source follow the spread, so nothing from the cleaned record can replace them.
  presentations.put({ ...cleanPresentation(SERMON, () => crypto.randomUUID()), id: 'sermon', source: 'editor' });
  services.put({ id: 'sunday', title: 'Sunday', scheduledFor: '2026-06-14', startsAt: '10:00' });
  // The whole list is set in one call. As with the songs, the id is added after cleaning, so it is
  // the key of SERVICE that gets stored.
  services.setItems(
    'sunday',
    Object.entries(SERVICE).map(([id, item]) => ({ ...cleanItem(item), id })),
  );
  // Makes this service the one the show has open, so a studio started on the folder comes up with
  // its items.
  settings.set('show.serviceId', 'sunday');

  // The bundled Bibles are read from the project's resources and not from the given folder. Those
  // that are installed get a database inside the folder.
  const bundled = new BibleLibrary(file('resources/bibles/bibles.db'));
  const installed = new InstalledBibles({ file: join(folder, 'bibles/installed.db'), clock });
  const bibles = new BibleService({ bundled, installed, catalogue: null, searcher: inThisThread(new BibleSearcher()) });
  // Three databases are open by now. Whoever called openChurch has to call this when done with
  // them.
  const close = () => {
    db.close();
    bundled.close();
    installed.closeReader();
  };
  return { close, clock, settings, songs, themes, presentations, media, services, installed, bibles };
}
