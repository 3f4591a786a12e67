import { mkdtempSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { Worker } from 'node:worker_threads';
import SQLite from 'better-sqlite3';
import { systemClock } from '../src/main/base/clock.ts';
import { WorkerThread } from '../src/main/base/WorkerThread.ts';
import { BibleLibrary } from '../src/main/scripture/BibleLibrary.ts';
import type { BibleSearcher } from '../src/main/scripture/BibleSearcher.ts';
import { BibleService } from '../src/main/scripture/BibleService.ts';
import type { BibleWriter } from '../src/main/scripture/BibleWriter.ts';
import { addTranslation, createTables } from '../src/main/scripture/bibleTables.ts';
import type { ParsedVerse } from '../src/main/scripture/files/parsedBible.ts';
import { InstalledBibles } from '../src/main/scripture/InstalledBibles.ts';
import { bookOf } from '../src/shared/scripture/books.ts';
import { smallBible } from '../test/smallBible.ts';
import { compare, once } from './compare.ts';

const built = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));
const thread = <T>(name: string) => new WorkerThread<T>(() => new Worker(built(`dist/main/${name}.js`)));

const folder = mkdtempSync(join(tmpdir(), 'orvella-'));
const bundled = built('resources/bibles/bibles.db');
const db = new SQLite(bundled, { readonly: true });
const versesOf = (id: string) =>
  db.prepare<[string], ParsedVerse>('SELECT book, chapter, verse, text FROM verses WHERE translation = ?').all(id);

searchOne();
await searchAll(25);
await importFile(80_000_000);
rmSync(folder, { recursive: true });

/** The plain way looks for the letters in every verse. */
function searchOne() {
  const library = new BibleLibrary(bundled);
  const scan = db.prepare("SELECT count(*) FROM verses WHERE translation = 'KJV' AND text LIKE ?");
  for (const typed of ['the', 't', 'god', 'for god so', 'shepherd']) {
    compare(
      `search "${typed}"`,
      () => library.search('KJV', typed),
      () => scan.get(`%${typed}%`),
    );
  }
}

async function searchAll(texts: number) {
  const file = join(folder, 'many.db');
  const many = new SQLite(file);
  createTables(many);
  for (let n = 0; n < texts; n++) {
    const verses = versesOf(['KJV', 'WEB', 'RV1909'][n % 3] ?? '');
    many.transaction(addTranslation)(many, `T${n}`, { ...smallBible(`T${n}`, []), verses });
  }
  const searcher = thread<BibleSearcher>('bibleSearch');
  const installed = new InstalledBibles({ file: join(folder, 'none.db'), clock: systemClock });
  const service = new BibleService({ bundled: new BibleLibrary(file), installed, catalogue: null, searcher });
  const scan = many.prepare('SELECT count(*) FROM verses WHERE text LIKE ?');
  for (const typed of ['shepherd', 'love one another', 'for god so', 'god', 'the']) {
    await once(
      `search "${typed}" in ${texts} texts`,
      () => service.searchAll(typed),
      () => scan.get(`%${typed}%`),
    );
  }
  searcher.stop();
}

/** The plain way reads the file and stores its verses, without a check or an index. */
async function importFile(bytes: number) {
  const file = join(folder, 'large.xml');
  const verses = versesOf('KJV');
  writeFileSync(file, zefania(verses, bytes));
  const plain = new SQLite(join(folder, 'plain.db'));
  plain.exec('CREATE TABLE verses (book, chapter, verse, text)');
  const add = plain.prepare('INSERT INTO verses VALUES (@book, @chapter, @verse, @text)');

  let peak = 0;
  const before = process.memoryUsage().rss;
  const watch = setInterval(() => {
    peak = Math.max(peak, process.memoryUsage().rss - before);
  }, 10);
  let n = 0;
  await once(
    `import ${Math.round(statSync(file).size / 1e6)} MB`,
    async () => {
      const writer = thread<BibleWriter>('bibleWrite');
      await writer.ask('readFile', file);
      await writer.ask('install', join(folder, 'installed.db'), `im:${n++}`, {
        ...{ origin: 'import', source: file, catalogueId: null, termsUrl: null },
      });
      writer.stop();
    },
    () => {
      readFileSync(file, 'utf8');
      plain.transaction(() => {
        for (const verse of verses) add.run(verse);
      })();
    },
  );
  clearInterval(watch);
  console.log(`  with ${Math.round(peak / 1e6)} MB of memory at most`);
}

/** As study editions are: every word tagged, and notes that make the file as long as it shall be. */
function zefania(verses: ParsedVerse[], bytes: number): string {
  const lines = verses.map(({ book, chapter, verse, text }) => {
    const words = text.replace(/\S+/g, '<gr str="1161">$&</gr>');
    const place = `<BIBLEBOOK bnumber="${bookOf(book).ordinal}"><CHAPTER cnumber="${chapter}"><VERS vnumber="${verse}">`;
    return `${place}${words}<NOTE></NOTE></VERS></CHAPTER></BIBLEBOOK>`;
  });
  const text = lines.join('\n');
  const note = 'Some manuscripts “read” otherwise. '.repeat((bytes - text.length) / verses.length / 39);
  const information = '<INFORMATION><title>Large</title><identifier>L</identifier><rights>Free</rights></INFORMATION>';
  return `<XMLBIBLE>${information}${text.replaceAll('<NOTE>', `<NOTE>${note}`)}</XMLBIBLE>`;
}
