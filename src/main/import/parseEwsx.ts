import SQLite, { type Database } from 'better-sqlite3';
import { failure, mainT, type SaidError } from '../../i18n/said.ts';
import { assembleSections } from '../../shared/import/assembleSections.ts';
import { canonicalLabel, parseLabelLine } from '../../shared/import/labels.ts';
import { type LyricBlock, normalizeLyrics, textToBlocks } from '../../shared/import/lyricBlocks.ts';
import type { SongDraft } from '../../shared/library/songs.ts';
import { readZip } from '../base/readZip.ts';
import { rtfToText } from './rtfToText.ts';
import type { SongImport } from './songImport.ts';

type Row = Record<string, unknown>;

/** What an element is called that holds the words of a song. */
const SONG_ELEMENT = 'CONTENT_SONG';

interface SongSlide {
  /** Empty for a slide without one. */
  title: string;
  text: string;
}

/** The songs of a schedule of EasyWorship 6 or 7. */
export async function parseEwsx(bytes: Buffer, fileName: string): Promise<SongImport> {
  const db = openImage(await findDatabase(bytes, fileName), failure('importMain.ewsxDamaged', { name: fileName }));
  try {
    return readSchedule(db, fileName);
  } finally {
    db.close();
  }
}

async function findDatabase(bytes: Buffer, name: string): Promise<Buffer> {
  const files = await readZip(bytes, (path) => /(^|\/)main\.db$/i.test(path)).catch(() => {
    throw failure('importMain.ewsxNotZip', { name });
  });
  const [[, database] = []] = [...files].sort(([a], [b]) => a.length - b.length);
  if (!database) throw failure('importMain.ewsxNoDb', { name });
  return database;
}

function openImage(image: Buffer, damaged: SaidError): Database {
  // Where the other program kept a log beside the database, bytes 18 and 19 say 2, and it could be opened from a disk only.
  for (const place of [18, 19]) if (image[place] === 2) image[place] = 1;
  try {
    const db = new SQLite(image);
    db.pragma('trusted_schema = OFF');
    // Ids may be longer than a number can tell exactly.
    db.defaultSafeIntegers();
    db.prepare('SELECT count(*) FROM sqlite_master').get();
    return db;
  } catch {
    throw damaged;
  }
}

function readSchedule(db: Database, name: string): SongImport {
  const t = mainT();
  const rows = (sql: string) => db.prepare<[], Row>(sql).all();
  const named = (list: Row[]) => new Set(list.map((row) => textOf(row.name).toLowerCase()));
  const tables = named(rows("SELECT name FROM sqlite_master WHERE type = 'table'"));
  for (const table of ['presentation', 'slide', 'element', 'resource_text']) {
    if (!tables.has(table)) throw failure('importMain.ewsxNoTable', { name, table });
  }

  /** Each table is read once and whole, as it may have no index. Columns that it may lack are asked for only when it has them. */
  function inOrder(table: string, needed: string, optional: readonly string[] = [], where = ''): Row[] {
    const columns = named(rows(`PRAGMA table_info(${table})`));
    const read = [needed, ...optional.filter((column) => columns.has(column))].join(', ');
    return rows(`SELECT ${read} FROM ${table} ${where} ORDER BY ${columns.has('order_index') ? 'order_index, ' : ''}rowid`);
  }

  const rtfOf = new Map(rows('SELECT resource_id, rtf FROM resource_text').map((row) => [textOf(row.resource_id), row.rtf]));
  const elements = inOrder('element', 'slide_id, foreground_resource_id', [], `WHERE element_uid = '${SONG_ELEMENT}'`);
  const elementsOf = groupedBy('slide_id', elements);
  const slidesOf = groupedBy('presentation_id', inOrder('slide', 'rowid AS id, presentation_id', ['title']));

  function songSlide({ id, title }: Row): SongSlide[] {
    const words = elementsOf.get(textOf(id))?.map((element) => wordsOf(rtfOf.get(textOf(element.foreground_resource_id))));
    return words ? [{ title: textOf(title), text: normalizeLyrics(words.join('\n')) }] : [];
  }

  const items: SongDraft[] = [];
  const warnings: string[] = [];
  const about = ['title', 'author', 'copyright', 'administrator', 'reference_number'];
  for (const presentation of inOrder('presentation', 'rowid AS id', about)) {
    const slides = (slidesOf.get(textOf(presentation.id)) ?? []).flatMap(songSlide);
    // A Bible passage or a film.
    if (slides.length === 0) continue;
    const title = textOf(presentation.title) || t('names.song', { n: items.length + 1 });
    const written = slides.filter(({ text }) => text);
    if (written.length === 0) {
      warnings.push(t('importMain.ewsxNoWords', { name: title }));
      continue;
    }
    const { sections, arrangement } = assembleSections(slidesToBlocks(written));
    items.push({
      title,
      author: textOf(presentation.author) || null,
      copyright: textOf(presentation.copyright) || textOf(presentation.administrator) || null,
      ccliNumber: textOf(presentation.reference_number) || null,
      themeId: null,
      sections,
      arrangement,
    });
  }
  if (items.length === 0) warnings.push(t('importMain.noSongs', { name }));
  return { items, warnings };
}

function groupedBy(column: string, rows: readonly Row[]): Map<string, Row[]> {
  const groups = new Map<string, Row[]>();
  for (const row of rows) {
    const key = textOf(row[column]);
    const group = groups.get(key);
    if (group) group.push(row);
    else groups.set(key, [row]);
  }
  return groups;
}

const textOf = (value: unknown): string => (Buffer.isBuffer(value) ? value.toString() : String(value ?? '')).trim();

const wordsOf = (rtf: unknown): string => rtfToText(Buffer.isBuffer(rtf) ? rtf : String(rtf ?? ''));

/** Slides one after the other with the same title are pages of one section, but those with the same words are sung again. */
export function slidesToBlocks(slides: readonly SongSlide[]): LyricBlock[] {
  const blocks: LyricBlock[] = [];
  /** Of the slide before; null when it had no title. */
  let wordsBefore: string | null = null;
  for (const { title, text } of slides) {
    if (!title) {
      const [first = '', ...lines] = text.split('\n');
      const label = parseLabelLine(first);
      const untitled = label && lines.length > 0 ? [{ label, text: lines.join('\n') }] : textToBlocks(text);
      for (const block of untitled) blocks.push(block);
      wordsBefore = null;
      continue;
    }
    const label = canonicalLabel(title);
    const last = blocks.at(-1);
    const isNextPage = last?.label === label && wordsBefore !== null && wordsBefore !== text;
    if (isNextPage) last.text += `\n\n${text}`;
    else blocks.push({ label, text });
    wordsBefore = text;
  }
  return blocks;
}
