/*
 * Starts the whole program for each test and drives it as the studio's page does. The tests make
 * operator calls, then compare the answers with the state that was pushed, with what a fresh
 * question returns, or with the files and database on disk. Most state is reached through calls;
 * where no call leads there, a test writes to the database through a second connection. Steps
 * within a test build on each other, so their order matters.
 */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { pro6, pro6Text, pro7, schedule } from '../../../test/foreignSongs.ts';
import { pptx, rels, SLIDE_RELS, xfrm } from '../../../test/pptx.ts';
import { startProgram, studioPage } from '../../../test/startProgram.ts';
import type { Orv } from '../../bridge/orv.ts';
import type { StateSnapshot } from '../../bridge/state.ts';
import { cleanItem } from '../../shared/library/cleanItem.ts';
import { openDatabase } from '../library/openDatabase.ts';
import { ServicesRepo } from '../library/records/ServicesRepo.ts';

/**
 * The blank line in the text matters: it splits the verse into two slides, which the slide count
 * and the resolved slides below rely on.
 */
const SONG = {
  title: 'Amazing Grace',
  author: 'John Newton',
  copyright: null,
  ccliNumber: null,
  themeId: null,
  sections: [{ label: 'Verse 1', type: 'verse' as const, text: 'Amazing grace, how sweet the sound\n\nthat saved a wretch like me' }],
  arrangement: [],
};
const item = { themeId: null, advanceEverySec: null };
const header = (title: string) => ({ ...item, type: 'header' as const, title });

/**
 * Each call gives a program of its own, so tests share no library. The state starts as a full
 * snapshot and is then kept up by pushes alone, which lets a test notice when a change was not
 * announced.
 */
async function openStudio() {
  const program = await startProgram();
  const orv = studioPage(program.desktop);
  let state = await orv.getState();
  // A push may hold just some of the fields; the others keep their last value.
  orv.onState((pushed) => {
    state = { ...state, ...pushed };
  });
  /** Writes files that an operator might choose. */
  const write = (names: Record<string, string | Uint8Array>) => {
    // The folder lies outside the library, so an import has to bring the files in. The paths come
    // back in the order of the names, and a name written twice is overwritten.
    const outside = join(program.folder, 'outside');
    mkdirSync(outside, { recursive: true });
    return Object.entries(names).map(([name, content]) => {
      writeFileSync(join(outside, name), content);
      return join(outside, name);
    });
  };
  // `state` and `titles` are functions because each push replaces the snapshot: a value taken out
  // once would go stale.
  return { ...program, orv, write, state: () => state, titles: () => titlesOf(state) };
}

/**
 * A single space counts as no text, so this item is refused as it stands. With a text put in, it
 * serves as a valid draft.
 */
const EMPTY_TEXT = { ...item, type: 'announcement' as const, title: '', text: ' ' };

const titlesOf = ({ service }: StateSnapshot) => service?.items.map(({ title }) => title);

test('a service is planned, taken back to its start, done again, and found after a restart', async () => {
  const { folder, orv, quit, state, titles } = await openStudio();

  const refId = await orv.songs.save(SONG);
  await orv.services.create('Easter');
  const song = await orv.services.addItem({ ...item, type: 'song', refId });
  // Index 0 puts both headers before the song that is already there, in the order given.
  const [welcome, prayer] = await orv.services.addItems([header('Welcome'), header('Prayer')], 0);
  // What a call changed is there when it answers.
  expect(titles()).toEqual(['Welcome', 'Prayer', 'Amazing Grace']);
  await orv.services.moveItem(song, 1);
  await orv.services.duplicateItems([song]);
  // Four items are there by now, so index 4 is the end, counted before the moved ones are taken
  // out. They keep their order in the service, Welcome before Prayer, although Prayer is named
  // first.
  await orv.services.moveItems([prayer ?? '', welcome ?? ''], 4);
  expect(titles()).toEqual(['Amazing Grace', 'Amazing Grace', 'Welcome', 'Prayer']);
  // "9:30" comes back as "09:30" on the first item, which begins when the service does.
  await orv.services.update(state().service?.id ?? '', { startsAt: '9:30', notes: 'Lilies' });
  const planned = state();
  expect(planned).toMatchObject({
    history: { undoLabel: 'change Easter', redoLabel: null },
    service: {
      title: 'Easter',
      items: [{ title: 'Amazing Grace', subtitle: 'John Newton', slideCount: 2, startsAt: '09:30' }, {}, {}, {}],
    },
  });

  // After each undo the redo label names the step just taken back, so the eight labels run from
  // the newest call to the oldest. "add Amazing Grace" stands there twice: first for the item in
  // the service, last for the song in the library.
  const labels: unknown[] = [];
  while (await orv.history.undo()) labels.push(state().history.redoLabel);
  expect(labels).toEqual([
    'change Easter',
    'move 2 items',
    'duplicate Amazing Grace',
    'move Amazing Grace',
    'add 2 items',
    'add Amazing Grace',
    'new service Easter',
    'add Amazing Grace',
  ]);
  // What is left is the empty service that a new library starts with.
  expect(state()).toMatchObject({ services: [{ title: 'Sunday service' }], service: { title: 'Sunday service', items: [] } });
  expect(await orv.songs.list()).toEqual([]);

  // The loop needs no body: `redo` itself answers whether there was a step left.
  while (await orv.history.redo());
  expect(state().service).toEqual(planned.service);
  await quit();

  // The same folder is opened again, after the first program has quit. The service is read from
  // disk, while the steps to undo do not outlive the program.
  const again = await startProgram(undefined, folder);
  const found = await studioPage(again.desktop).getState();
  expect(found).toMatchObject({ service: planned.service, services: planned.services, history: { undoLabel: null } });
});

/**
 * Some rows pass `orv` through `Object()`, which drops its type, so that they can make calls the
 * types forbid.
 */
type Ask = (orv: Orv, state: StateSnapshot) => Promise<unknown>;

// Each row gives the test's name, the call and a part of the message expected. "constructor" is a
// name that every plain object inherits, so a careless lookup would take it for a setting.
// Renaming the service "gone" to a blank is refused for its title, which shows that the title is
// checked first. With one empty text among good items, the good ones must not be added either.
test.each<[string, Ask, string]>([
  ['a setting that is none', (orv) => Object(orv.settings).set('constructor'), 'Unknown setting'],
  ['a value that a setting cannot have', ({ settings }) => settings.set('remote.port', 80), 'Choose a port from 1024 to 65533'],
  ['a song that is gone', ({ songs }) => songs.get('gone'), 'That song is no longer in the library'],
  ['a presentation that is gone', ({ presentations }) => presentations.get('gone'), 'That presentation is no longer in the library'],
  ['a name for a file that is gone', ({ media }) => media.rename('gone', 'New'), 'That file is no longer in the library'],
  ['a dropped text', ({ media }) => media.registerDropped('/etc/hosts'), 'Drop an image or video file'],
  ['a dropped picture that is gone', ({ media }) => media.registerDropped('/gone.png'), 'That file is not available'],
  ['a service that is gone', ({ services }) => services.open('gone'), 'That service no longer exists'],
  ['a service without a title', ({ services }) => services.rename('gone', ' '), 'The service needs a title'],
  ['to delete the only service', ({ services }, { service }) => services.remove(service?.id ?? ''), 'This is the only service.'],
  ['an empty text among good items', ({ services }) => services.addItems([header('Good'), EMPTY_TEXT]), 'The announcement is empty'],
  ['an item that is gone', ({ services }) => services.setMusicKey('gone', 'G'), 'That item is no longer in the service'],
  ['a channel that is gone', ({ outputs }) => outputs.update('main', { channel: 'gone' }), 'That channel no longer exists.'],
  ['what the program cannot do', (orv) => Object(orv).store.list(), 'Unavailable'],
  ['a file without an address', ({ cloud }) => cloud.openAttachment('', ''), 'That attachment has no web address.'],
])('%s is refused, and nothing changes', async (_title, ask, refusal) => {
  const { orv, state } = await openStudio();
  const before = state();
  await expect(ask(orv, before)).rejects.toThrow(refusal);
  // The state is asked for anew, so a change that was made but not pushed would show as well.
  expect(await orv.getState()).toEqual(before);
});

test('a step that cannot be undone is no longer offered', async () => {
  const { folder, orv, state } = await openStudio();
  await orv.songs.save(SONG);
  const { db } = openDatabase(join(folder, 'library/orvella.db'));
  // A trigger is stored in the database file, so it also binds the program's own connection.
  // Undoing the save has to delete the song, and that now fails.
  db.exec("CREATE TRIGGER full BEFORE DELETE ON songs BEGIN SELECT raise(ABORT, 'The disk is full'); END");
  db.close();
  await expect(orv.history.undo()).rejects.toThrow('The disk is full');
  // The failed step is dropped instead of being offered again, and it does not turn into a step to
  // redo.
  expect(state().history).toEqual({ undoLabel: null, redoLabel: null });
});

test('a campus may change the items of its copy, but not the service itself', async () => {
  const { folder, orv, state } = await openStudio();
  const { db } = openDatabase(join(folder, 'library/orvella.db'));
  onTestFinished(() => void db.close());
  const services = new ServicesRepo(db);
  const welcome = { ...cleanItem({ ...header('Welcome'), masterItemId: 'first' }), id: 'welcome' };
  // The copy is written straight into the database, with its campus and its master, and becomes
  // the current service through `open`.
  services.put({ id: 'copy', title: 'Sunday', scheduledFor: null, campusId: 'north', masterId: 'master' });
  services.setItems('copy', [welcome]);
  await orv.services.open('copy');

  await expect(orv.services.update('copy', { notes: 'Ours' })).rejects.toThrow('A campus copy’s title, date and notes follow');
  // The caller names another master item, but the link stored with the item stays "first". The
  // change marks the item as overridden.
  await orv.services.updateItem({ ...welcome, ...header('Hello'), masterItemId: 'another' });
  expect(state().service?.items).toMatchObject([{ title: 'Hello', plan: { masterItemId: 'first', overridden: true } }]);
});

test('the band plays a song in the key of this service', async () => {
  const { orv, state } = await openStudio();
  const id = await orv.services.addItem({ ...item, type: 'song', refId: await orv.songs.save(SONG) });
  // Answers the key as the state shows it after the call, not as it was sent.
  const keys = async (key: string | null) => {
    await orv.services.setMusicKey(id, key);
    return state().service?.items[0]?.plan.musicKey;
  };
  // Spaces around a key are cut off, and an empty one takes the key away. The elements are awaited
  // in turn, so the second call starts after the first has answered.
  expect([await keys(' F#m '), await keys('')]).toEqual(['F#m', null]);
  await expect(keys('H')).rejects.toThrow('A key is a note such as G, Bb or F#m');
});

test('files come into the library, are named, shown and taken out again', async () => {
  const { folder, log, orv, desktop, state, write } = await openStudio();
  // Answers the file dialog that `import` opens when it is given no paths.
  desktop.answers.paths.push(write({ 'Sun.png': '12345', 'notes.txt': '', 'rain.mp4': '123' }));

  const [sun, rain] = await orv.media.import();
  if (!sun || !rain) throw new Error('Nothing was imported');
  // Among good files a bad one is skipped and logged. Where no file is good, as in the next
  // import, the call itself fails.
  expect(readFileSync(log.file, 'utf8')).toContain('WARN  Media import skipped: notes.txt is not an image, video or audio file');
  expect(state().history.undoLabel).toBe('import 2 files');
  await expect(orv.media.import(write({ 'notes.txt': '' }))).rejects.toThrow('notes.txt is not an image, video or audio file');
  // An empty list is not the same as no list: it imports nothing.
  expect(await orv.media.import([])).toEqual([]);

  // The slash cannot stay in a file name and is dropped, and the ending ".png" is kept: "Opening
  // Intro.png".
  await orv.media.rename(sun.id, 'Opening / Intro');
  await orv.media.probed(sun.id, { width: 640, height: 480, durationMs: null, thumbnail: new Uint8Array(3) });
  expect(await orv.media.list('intro', 'image')).toMatchObject([{ fileName: 'Opening Intro.png', width: 640, missing: false }]);
  await orv.settings.set('production.logoMediaId', sun.id);
  await orv.services.addItem({ ...item, type: 'media', refId: rain.id, overrides: {} });
  // The item in the service is the video, and the logo is the picture.
  const used = { items: 1, services: ['Sunday service'], themes: 0, presentations: 0, logo: true };
  expect(await orv.media.usage([sun.id, rain.id])).toEqual(used);

  // Removing the record leaves the service item in place, shown as missing. The file stays on disk
  // until the cleanup, as an orphan of 3 bytes, the length of "123".
  await orv.media.removeMany([rain.id]);
  expect(state().service?.items).toMatchObject([{ missing: true }]);
  const { orphans, unused } = await orv.cleanup.scan();
  expect([orphans.map(({ sizeBytes }) => sizeBytes), unused]).toEqual([[3], []]);
  // The picture is named for removal too, but it is the logo and therefore in use. Just the orphan
  // goes, so the count is 1 and the size 3 bytes.
  expect(
    await orv.cleanup.remove(
      orphans.map(({ path }) => path),
      [sun.id],
    ),
  ).toEqual({ removed: 1, bytes: 3 });
  // The file is moved to a trash folder named after the day, which is 1970-01-01 by the clock of
  // the test.
  expect(readdirSync(join(folder, 'library/media-trash/1970-01-01'))).toHaveLength(1);
});

test('songs of every format come in from the files that the operator chose, as one step, and a broken file is told', async () => {
  const { orv, desktop, state, write } = await openStudio();
  await orv.settings.set('appearance.language', 'fr');
  const slides = { 'Verse 1': ['Señor'], Chorus: ['Santo'] };
  // Both "Chords.pro" and "Seven.pro" end in ".pro" but hold different formats, so the content has
  // to tell them apart.
  desktop.answers.paths.push(
    write({
      'Text.txt': 'Santo\n\nSeñor',
      'Chords.pro': '{soc}\n[G]Amazing [D]grace\n{eoc}\n{chorus}',
      'Lyrics.xml': `<song><properties/><lyrics><verse name="c"><lines>Santo<br/>Señor</lines></verse></lyrics></song>`,
      'Sunday.ewsx': schedule({ title: 'First', slides: [['Chorus', 'Santo']] }, { title: 'Second', slides: [['Chorus', 'Señor']] }),
      'Six.pro6': pro6({ groups: { Chorus: [pro6Text('Santo')] } }),
      'Seven.pro': pro7({ name: 'Seven', groups: slides, arrangements: { Long: ['Chorus', 'Verse 1', 'Chorus'] } }),
      'Broken.xml': '<song>',
    }),
  );

  const { items, warnings, ids } = await orv.songs.import();
  // Seven files give seven songs: the broken one gives none, and the schedule holds two. The ids
  // follow the same order, so `ids[1]` is "Chords" and `ids[6]` is "Seven".
  expect(items.map(({ title }) => title)).toEqual(['Text', 'Chords', 'Lyrics', 'First', 'Second', 'Six', 'Seven']);
  expect(items[0]).not.toHaveProperty('themeId');
  expect(warnings).toEqual(['Broken.xml\u00a0: ce n’est pas un fichier de chant qu’Orvella sait lire']);
  // The lyrics are kept without chords, and the line with its chords is stored beside them.
  expect((await orv.songs.get(ids[1] ?? '')).sections).toMatchObject([{ text: 'Amazing grace', chords: '[G]Amazing [D]grace' }]);
  expect(await orv.songs.get(ids[6] ?? '')).toMatchObject({
    sections: [{ text: 'Señor' }, { label: 'Chorus' }],
    arrangement: ['Chorus', 'Verse 1', 'Chorus'],
  });
  expect(state().history.undoLabel).toBe('importation de 7 chants');
  // One undo takes back all seven songs.
  await orv.history.undo();
  expect(await orv.songs.list()).toEqual([]);
  // No paths are waiting for the dialog any more, so the import ends empty without an error.
  expect(await orv.songs.import()).toEqual({ items: [], warnings: [], ids: [] });
});

test('PowerPoint files come in with their pictures, each as one step, and what is wrong is told', async () => {
  const { orv, state, write } = await openStudio();
  const pictures = `${inSlide('logo')}${inSlide('drawing')}`;
  // The keys are the relationship ids that the pictures on the slide refer to.
  const media = { logo: ['image', '../media/logo.png'], drawing: ['image', '../media/drawing.svg'] };
  const deck = pptx({
    slides: [pictures],
    parts: {
      'ppt/media/logo.png': '12345',
      'ppt/media/drawing.svg': '<svg/>',
      'ppt/slides/_rels/slide1.xml.rels': rels({ ...SLIDE_RELS, ...media }),
    },
  });
  const empty = pptx({ slides: [] });
  // "PK" is how a ZIP file begins, and nothing follows it here, so the file has the right start
  // but cannot be opened.
  const files = write({ 'Easter.pptx': deck, 'Lent.ppt': '', 'Empty.pptx': empty, 'Broken.pptx': 'PK' });

  const { items, ids, warnings } = await orv.presentations.importPptx(files);
  expect(items).toEqual(ids);
  expect(warnings).toEqual([
    'drawing.svg was skipped: not an image, video or audio file',
    'Lent.ppt: Only .pptx files can be imported; save older .ppt files as .pptx first',
    'Empty.pptx: The presentation has no slides that could be imported.',
    'Broken.pptx: "Broken.pptx" could not be opened: the file is damaged or is not a PowerPoint (.pptx) file.',
  ]);
  const [logo] = await orv.media.list();
  const imported = await orv.presentations.get(ids[0] ?? '');
  // One element remains on the slide: the skipped drawing leaves no empty picture behind.
  expect(imported).toMatchObject({ title: 'Easter', source: 'pptx', themeId: null, slides: [{ elements: [{ mediaId: logo?.id }] }] });
  expect(logo).toMatchObject({ fileName: 'logo.png', sizeBytes: 5, missing: false });

  expect(state().history.undoLabel).toBe('import Easter');
  // The pictures belong to the same step as their presentation, so one undo takes out both.
  await orv.history.undo();
  expect([await orv.presentations.list(), await orv.media.list()]).toEqual([[], []]);
  // Without the good file nothing can be imported, and the problems are thrown instead of being
  // answered as warnings.
  await expect(orv.presentations.importPptx(files.slice(1))).rejects.toThrow('Lent.ppt: Only .pptx files can be imported');
  expect(await orv.presentations.importPptx()).toEqual({ items: [], ids: [], warnings: [] });
});

/**
 * May stand below the test that uses it, since tests run after the whole file has been loaded.
 */
const inSlide = (id: string) => `<p:pic><p:blipFill><a:blip r:embed="${id}"/></p:blipFill><p:spPr>${xfrm(1, 1, 2, 1)}</p:spPr></p:pic>`;

test('pasted lyrics are split up to their 50,000th character, and nothing is stored', async () => {
  const { orv } = await openStudio();
  // The last "Chorus" lies beyond the limit and is never read, so no arrangement comes of it.
  const song = await orv.songs.split(`Chorus\nSanto\n\nVerse 1\n${'a'.repeat(60_000)}\n\nChorus`, ' Santo ');
  expect(song).toMatchObject({ title: 'Santo', sections: [{ label: 'Chorus', text: 'Santo' }, { label: 'Verse 1' }], arrangement: [] });
  // The lines before the long verse take 22 of the 50,000 characters, which leaves 49,978 for its
  // text.
  expect(song.sections[1]?.text).toHaveLength(50_000 - 'Chorus\nSanto\n\nVerse 1\n'.length);
  expect(await orv.songs.list()).toEqual([]);
});

test('the operator hears how many were left out of what he has chosen', async () => {
  const { orv, write } = await openStudio();
  const heard: string[] = [];
  orv.onWarning((text) => heard.push(text));
  const more = (count: number) => `${count} more were left out: 500 at most are taken at a time.`;

  expect(await orv.services.addItems(Array.from({ length: 502 }, () => header('Welcome')))).toHaveLength(500);
  // `splice(0)` also empties the list, so that each check sees just the warnings since the last
  // one.
  expect(heard.splice(0)).toEqual([more(2)]);
  // 800 paths are given: 500 are taken and 300 left out. The real file has to come first to be
  // among those taken.
  const files = [...write({ 'Sun.png': '' }), ...Array(799).fill('gone.png')];
  expect(await orv.media.import(files)).toHaveLength(1);
  expect(heard.splice(0)).toEqual([more(300)]);
  const { warnings } = await orv.songs.import([...write({ 'Santo.txt': 'Santo' }), ...Array(1000).fill('gone.txt')]);
  // Songs have a higher limit, and 1,001 paths are one too many. This is told at the end of the
  // answer's warnings and not through `onWarning`, as the last check confirms.
  expect(warnings.at(-1)).toBe('1 more was left out: 1,000 at most are taken at a time.');

  const sections = Array.from({ length: 130 }, (_, n) => ({ label: `Verse ${n}`, type: 'verse' as const, text: `${n}` }));
  expect((await orv.songs.get(await orv.songs.save({ ...SONG, sections }))).sections).toHaveLength(100);
  expect(heard).toEqual(['"Amazing Grace": 30 sections were left out. A song has 100 at most.']);
});

test('a preference holds at once, and only some are steps to undo', async () => {
  const { orv, state } = await openStudio();
  await orv.services.addItem(header('Welcome'));
  await orv.show.preview({ draft: { ...EMPTY_TEXT, text: 'Lunch' } });
  await orv.settings.set('clock.format', '24h');
  await orv.settings.set('appearance.language', 'fr');
  expect(state()).toMatchObject({ settings: { 'clock.format': '24h' } });
  // The language was changed after the draft went to Preview, so what is already shown is put into
  // the new language.
  expect((await orv.getShow()).preview?.item.subtitle).toBe('Annonce');
  // The language was set last, yet the undo reaches past it to the clock format. The next step,
  // made while the program spoke English, is now named in French.
  await orv.history.undo();
  expect(state()).toMatchObject({
    settings: { 'clock.format': '12h', 'appearance.language': 'fr' },
    history: { undoLabel: 'ajout de «\u00a0Welcome\u00a0»' },
  });
});

test('one search looks through the whole library', async () => {
  const { orv } = await openStudio();
  await orv.songs.save(SONG);
  await orv.presentations.save({ title: 'Grace in Romans', themeId: null, slides: [] });
  await orv.services.create('Grâce Sunday');
  // Spaces around the query are cut off, and neither case nor accents count: "grace" also finds
  // "Grâce".
  expect(await orv.search(' grace ')).toMatchObject({
    query: 'grace',
    songs: [{ title: 'Amazing Grace', firstLine: 'Amazing grace, how sweet the sound' }],
    scripture: { translation: 'KJV' },
    presentations: [{ title: 'Grace in Romans' }],
    services: [{ title: 'Grâce Sunday' }],
    media: [],
  });
  // A blank query finds no songs, rather than the whole library.
  expect((await orv.search(' ')).songs).toEqual([]);
});

test('a theme that is being designed shows in Preview, and on Live when the operator wants it', async () => {
  const { orv, state } = await openStudio();
  const serviceItemId = await orv.services.addItem({ ...item, type: 'song', refId: await orv.songs.save(SONG) });
  // The same slide goes to Live and to Preview, so any difference in colour below comes from the
  // theme.
  await orv.show.liveAt(serviceItemId, 0);
  await orv.show.preview({ serviceItemId }, 0);
  const [theme] = state().themes;
  if (!theme) throw new Error('There is no theme');
  const coloured = (color: string) => ({ ...theme.def, background: { kind: 'color' as const, color } });
  // Answers the background colours of Preview and Live, in that order.
  const shown = async () => {
    const { preview, live } = await orv.getShow();
    return [preview, live].map((position) => Object(position?.item.slides[0]?.layers.background).color);
  };

  // A draft reaches Preview alone.
  await orv.themes.draft(theme.id, coloured('#111111'));
  expect(await shown()).toEqual(['#111111', '#0d0c18']);
  // The theme is saved, but `holdLive` keeps the old colour on Live until `applyToLive` is called.
  await orv.themes.save({ ...theme, def: coloured('#222222') }, { holdLive: true });
  expect(await shown()).toEqual(['#222222', '#0d0c18']);
  await orv.themes.applyToLive();
  expect(await shown()).toEqual(['#222222', '#222222']);
  expect((await orv.services.resolveAll()).map(({ slides }) => slides.map(({ text }) => text))).toEqual([
    ['Amazing grace, how sweet the sound', 'that saved a wretch like me'],
  ]);
});
