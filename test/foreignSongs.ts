import SQLite from 'better-sqlite3';
import { type Message, wire } from './wire.ts';
import { zip } from './zip.ts';

/** Words as other programs store them, with a line each. */
export const rtf = (text: string): string => {
  const letters = text.replace(/[^\n -~]/g, (letter) => `\\u${letter.charCodeAt(0)}?`);
  return `{\\rtf1\\ansi\\ansicpg1252{\\fonttbl\\f0 Arial;}\\f0 ${letters.replace(/\n/g, '\\par ')}}`;
};

export interface ScheduleEntry {
  title?: string | null;
  author?: string;
  copyright?: string;
  administrator?: string;
  reference_number?: string;
  /** By the title of each. Null for one that holds a picture. */
  slides: [title: string | null, words: string | null][];
}

/** The database of an EasyWorship schedule, with only what the program reads. */
export function scheduleDatabase(entries: readonly ScheduleEntry[]): Buffer {
  const db = new SQLite(':memory:');
  db.exec(`
    CREATE TABLE presentation (title, author, copyright, administrator, reference_number, order_index);
    CREATE TABLE slide (presentation_id, title);
    CREATE TABLE element (slide_id, element_uid, foreground_resource_id, order_index);
    CREATE TABLE resource_text (resource_id, rtf);
  `);
  const insert = (table: string, ...values: unknown[]) =>
    db.prepare(`INSERT INTO ${table} VALUES (${values.map(() => '?')})`).run(values.map((value) => value ?? null)).lastInsertRowid;
  // The last entry is the first row.
  for (const [place, { title, author, copyright, administrator, reference_number, slides }] of [...entries.entries()].reverse()) {
    const entry = insert('presentation', title, author, copyright, administrator, reference_number, place);
    for (const [name, words] of slides) {
      const slide = insert('slide', entry, name);
      const resource = `${place}/${slide}`;
      insert('resource_text', resource, words === null ? null : rtf(words));
      insert('element', slide, words === null ? 'CONTENT_MEDIA' : 'CONTENT_SONG', resource, 1);
    }
  }
  const image = db.serialize();
  db.close();
  return image;
}

export const schedule = (...entries: ScheduleEntry[]): Buffer => zip({ 'main.db': scheduleDatabase(entries) });

const id = (text: string): Message => ({ 1: text });

/** One slide of ProPresenter 7. */
export const cue = (name: string, text: string): Message => ({
  1: id(name),
  10: { 23: { 2: { 1: { 1: { 1: { 13: { 5: rtf(text) } } } } } } },
});

interface Pro7 {
  name?: string;
  /** The slides of each group, by its name. */
  groups: Record<string, string[]>;
  /** The names of the groups in their order, by its own name. */
  arrangements?: Record<string, string[]>;
  selected?: string;
  ccli?: Message;
}

/** A document of ProPresenter 7. */
export function pro7({ name = 'Grace', groups, arrangements = {}, selected = '', ccli = {} }: Pro7): Buffer {
  const cueGroups = Object.entries(groups);
  return wire({
    3: name,
    10: id(selected),
    11: Object.entries(arrangements).map(([each, order]) => ({ 1: id(each), 2: each, 3: order.map((group) => id(group.toLowerCase())) })),
    12: cueGroups.map(([group, slides]) => ({ 1: { 1: id(group), 2: group }, 2: slides.map((_, place) => id(`${group}-${place}`)) })),
    13: cueGroups.flatMap(([group, slides]) => slides.map((text, place) => cue(`${group}-${place}`, text))),
    14: ccli,
  });
}

interface Pro6 {
  attributes?: string;
  /** The elements of each slide, by the name of the group. */
  groups: Record<string, string[]>;
  arrangements?: string;
}

/** A document of ProPresenter 6, whose texts are XML of their own. */
export function pro6({ attributes = '', groups, arrangements = '' }: Pro6): string {
  const written = Object.entries(groups).map(
    ([name, slides]) =>
      `<RVSlideGrouping name="${name}" uuid="${name}"><array rvXMLIvarName="slides">${slides
        .map((elements) => `<RVDisplaySlide><array rvXMLIvarName="displayElements">${elements}</array></RVDisplaySlide>`)
        .join('')}</array></RVSlideGrouping>`,
  );
  return `<?xml version="1.0"?>\n<RVPresentationDocument ${attributes}>
    <array rvXMLIvarName="groups">${written.join('')}</array>${arrangements}</RVPresentationDocument>`;
}

/** A text on a slide of ProPresenter 6. */
export const pro6Text = (text: string, kind = 'RTFData'): string =>
  `<RVTextElement><NSString rvXMLIvarName="${kind}">${Buffer.from(kind === 'RTFData' ? rtf(text) : text).toString('base64')}</NSString></RVTextElement>`;
