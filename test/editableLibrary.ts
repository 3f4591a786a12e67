/*
 * Builds a complete library in memory for tests, fills it with fixed records, and connects the
 * edits and their history to it. The small builders above it each make one valid record from an id
 * or title, with a parameter for what should differ. The order inside editableLibrary matters: the
 * records are stored before writes are watched and the history is made, so a test sees only what
 * its own edits do. A test can take contents() before and after an edit or an undo and compare the
 * two.
 */
import { systemClock } from '../src/main/base/clock.ts';
import { History } from '../src/main/library/edits/History.ts';
import { libraryEdits } from '../src/main/library/edits/libraryEdits.ts';
import { MediaRepo, type MediaRow } from '../src/main/library/media/MediaRepo.ts';
import { openDatabase } from '../src/main/library/openDatabase.ts';
import { MessageTemplatesRepo } from '../src/main/library/records/MessageTemplatesRepo.ts';
import { OutputsRepo } from '../src/main/library/records/OutputsRepo.ts';
import { PresentationsRepo } from '../src/main/library/records/PresentationsRepo.ts';
import { ServicesRepo } from '../src/main/library/records/ServicesRepo.ts';
import { SettingsRepo } from '../src/main/library/records/SettingsRepo.ts';
import { SongsRepo } from '../src/main/library/records/SongsRepo.ts';
import { StageLayoutsRepo } from '../src/main/library/records/StageLayoutsRepo.ts';
import { ThemesRepo } from '../src/main/library/records/ThemesRepo.ts';
import { watchWrites } from '../src/main/library/watchWrites.ts';
import { cleanItem } from '../src/shared/library/cleanItem.ts';
import { cleanSong } from '../src/shared/library/cleanSong.ts';
import { DEFAULT_MEDIA_SETTINGS } from '../src/shared/library/media.ts';
import { OUTPUT_DEFAULTS, type Output } from '../src/shared/library/outputs.ts';
import { cleanPresentation } from '../src/shared/library/presentations.ts';
import type { ServiceItem } from '../src/shared/library/serviceItems.ts';
import type { SongDraft } from '../src/shared/library/songs.ts';
import { DEFAULT_STAGE_LAYOUT } from '../src/shared/library/stageLayouts.ts';
import { DEFAULT_THEME_DEF } from '../src/shared/library/themes.ts';
import type { DisplayInfo } from '../src/shared/outputs/displays.ts';

/**
 * The display with the operator's window is also the primary one. All have the same bounds, so
 * only id and label tell two of them apart.
 */
export const display = (id: number, label: string, hasOperatorWindow: boolean): DisplayInfo => ({
  id,
  label,
  bounds: { x: 0, y: 0, width: 1920, height: 1080 },
  scaleFactor: 1,
  primary: hasOperatorWindow,
  hasOperatorWindow,
});

/**
 * What is given replaces the defaults whole: passing sections drops the "Verse" made from the
 * title.
 */
export const song = (title: string, given: object = {}): SongDraft =>
  cleanSong({ title, sections: [{ label: 'Verse', text: `${title}, how sweet` }], ...given });

/**
 * The id is set after cleaning, so the caller's id stands whatever cleanItem returns. Anything
 * given replaces the default header altogether and so has to name its own type.
 */
export const item = (id: string, given: object = { type: 'header', title: id }): ServiceItem => ({ ...cleanItem(given), id });

/**
 * Shared by all libraries in the process and not reset. Each row is dated a millisecond after the
 * one before, starting at 1970-01-01T00:00:00.000Z, so the order of import is certain without
 * waiting on a clock.
 */
let imported = 0;
export const mediaRow = (id: string, file_name = `${id}.png`): MediaRow => ({
  id,
  kind: 'image',
  path: `/media/${id}`,
  file_name,
  size_bytes: 1,
  sha256: null,
  width: null,
  height: null,
  duration_ms: null,
  thumbnail_path: null,
  settings: JSON.stringify(DEFAULT_MEDIA_SETTINGS),
  created_at: new Date(imported++).toISOString(),
});

/**
 * Ids come from randomUUID and differ from run to run, so a test can't expect fixed ones for the
 * slides.
 */
export const presentation = (title: string, given: object = {}) =>
  cleanPresentation({ title, slides: [{ notes: 'Wait' }, {}], ...given }, () => crypto.randomUUID());

export const output = (id: string, given: Partial<Output> = {}): Output => ({
  ...OUTPUT_DEFAULTS,
  id,
  name: id,
  kind: 'audience',
  displayId: null,
  displayLabel: null,
  mode: 'window',
  enabled: true,
  position: 0,
  ...given,
});

/** A small library with some of everything that can be edited, and all that edits it. */
export function editableLibrary() {
  // Each call opens a database of its own, so one test's edits don't reach another's.
  const { db } = openDatabase(':memory:');
  const repos = {
    songs: new SongsRepo(db),
    themes: new ThemesRepo(db),
    media: new MediaRepo({ db, folder: '/media', clock: systemClock, onFilesMoved() {} }),
    presentations: new PresentationsRepo(db),
    templates: new MessageTemplatesRepo(db),
    stageLayouts: new StageLayoutsRepo(db),
    services: new ServicesRepo(db),
    outputs: new OutputsRepo(db),
    settings: new SettingsRepo({ db, secret: () => null, keepSecret: () => {} }),
  };
  const { songs, themes, media, presentations, templates, stageLayouts, services, outputs, settings } = repos;

  // Ids are the same as the names or titles, so tests can refer to records by readable words. Only
  // Dark is the default theme, and the songs below use Bright instead.
  for (const name of ['Dark', 'Bright', 'Amber']) themes.put({ id: name, name, isDefault: name === 'Dark', def: DEFAULT_THEME_DEF });
  for (const title of ['Grace', 'Holy']) songs.put({ ...song(title, { themeId: 'Bright' }), id: title });
  for (const id of ['a', 'b', 'c']) media.insert(mediaRow(id));
  presentations.put({ ...presentation('Sermon'), id: 'Sermon', source: 'pptx' });
  for (const name of ['Nursery', 'Car']) templates.put({ id: name, name, template: `${name} {n}`, style: 'banner', targets: 'all' });
  for (const name of ['Band', 'Choir']) stageLayouts.put({ id: name, name, def: DEFAULT_STAGE_LAYOUT });
  for (const title of ['Sunday', 'Easter']) services.put({ id: title, title, scheduledFor: null });
  // B points to the song Grace and C to the medium a, both stored above; A, D and E are plain
  // headers. C also carries a master item and an override.
  services.setItems('Sunday', [
    item('A'),
    item('B', { type: 'song', refId: 'Grace', musicKey: 'G' }),
    item('C', { type: 'media', refId: 'a', masterItemId: 'M', overridden: true }),
    item('D'),
    item('E'),
  ]);
  services.setItems('Easter', [item('X'), item('Y')]);
  outputs.insert(output('Hall'));
  outputs.insert(output('Stage', { kind: 'stage', stageLayoutId: 'Band', position: 1 }));
  // The service that is open at the start; openService below writes the same setting.
  settings.set('show.serviceId', 'Sunday');

  /** What the operator sees of it. Edits write the time as well, and undo does not turn that back. */
  const contents = () => {
    // The lists serve only for their ids here, and each record is fetched whole. With updatedAt
    // set to null, an edit that was undone compares equal to the state before it.
    const whole = <Saved>(get: (id: string) => Saved | null, listed: readonly { id: string }[]) =>
      listed.map(({ id }) => ({ ...get(id), updatedAt: null }));
    return {
      songs: whole((id) => songs.get(id), songs.list()),
      themes: themes.list(),
      media: media.list().map(({ id }) => media.row(id)),
      presentations: whole((id) => presentations.get(id), presentations.list()),
      templates: templates.list(),
      stageLayouts: stageLayouts.list(),
      services: services.list().map(({ id }) => ({ ...services.get(id), items: services.items(id) })),
      outputs: outputs.list(),
      settings: settings.all(),
    };
  };

  // A set, so records written several times are named once. A test can clear it between two edits.
  const written = new Set<string>();
  watchWrites(db, (records) => written.add(records));
  // An object and not a bare number, because it is returned: the caller sees the count go up,
  // where a number would stay at 0.
  const steps = { done: 0 };
  const history = new History({ db, onChange: () => steps.done++ });
  const displays = [display(1, 'Booth', true), display(2, 'Projector', false)];
  // Given null, it opens the first service in the list, or stores null when there is none left.
  const openService = (id: string | null) => settings.set('show.serviceId', id ?? services.list()[0]?.id ?? null);
  const library = libraryEdits({ ...repos, history, displays: () => displays, openService });
  return { ...repos, contents, written, steps, history, displays, library };
}

export type EditableLibrary = ReturnType<typeof editableLibrary>;
