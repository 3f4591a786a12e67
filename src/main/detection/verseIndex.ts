import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { failure } from '../../i18n/said.ts';
import { partOf } from '../../shared/library/cleaning.ts';
import { EMBEDDING_DIM } from './Embedder.ts';

const FORMAT = 1;

/** The meaning of every verse in each of some translations, and the words that they hold. Each array is a file of its own. */
export interface VerseIndex {
  /** Their names; a row tells its translation by the place in this list. */
  translations: readonly string[];
  /** One row after the other: the components of its vector, to be multiplied with its scale. */
  vectors: Int8Array;
  scales: Float32Array;
  /** Of each row: its translation in the top 8 bits, the key of its verse in the others. */
  refs: Uint32Array;
  /** The keys of all verses. */
  verses: Uint32Array;
  /** As `contentWords` gives them. */
  lexicon: readonly string[];
  /** Where the verses of each word begin in `lexiconVerses`; at last, its length. */
  lexiconOffsets: Uint32Array;
  /** Places in `verses`. */
  lexiconVerses: Uint16Array;
}

const FILES = {
  vectors: 'vectors.i8',
  scales: 'scales.f32',
  refs: 'refs.u32',
  verses: 'verses.u32',
  lexicon: 'lexicon.json',
  lexiconOffsets: 'lexicon-offsets.u32',
  lexiconVerses: 'lexicon-verses.u16',
} as const;

export async function readVerseIndex(dir: string): Promise<VerseIndex> {
  const manifest = await readManifest(dir);
  const [vectors, scales, refs, verses, lexicon, lexiconOffsets, lexiconVerses] = await Promise.all([
    readNumbers(join(dir, FILES.vectors), Int8Array),
    readNumbers(join(dir, FILES.scales), Float32Array),
    readNumbers(join(dir, FILES.refs), Uint32Array),
    readNumbers(join(dir, FILES.verses), Uint32Array),
    readFile(join(dir, FILES.lexicon), 'utf8').then((text): string[] => JSON.parse(text)),
    readNumbers(join(dir, FILES.lexiconOffsets), Uint32Array),
    readNumbers(join(dir, FILES.lexiconVerses), Uint16Array),
  ]);
  const { rows } = manifest;
  const isWhole =
    vectors.length === Number(rows) * EMBEDDING_DIM &&
    scales.length === rows &&
    refs.length === rows &&
    verses.length === manifest.verses &&
    lexiconOffsets.length === lexicon.length + 1 &&
    lexiconOffsets.at(-1) === lexiconVerses.length;
  if (!isWhole) throw failure('aiMain.indexIncomplete', { dir });
  const translations = Array.isArray(manifest.translations) ? manifest.translations.map(String) : [];
  return { translations, vectors, scales, refs, verses, lexicon, lexiconOffsets, lexiconVerses };
}

export async function writeVerseIndex(dir: string, index: VerseIndex): Promise<void> {
  const { translations, lexicon, refs, verses } = index;
  const manifest = { format: FORMAT, dim: EMBEDDING_DIM, rows: refs.length, verses: verses.length, translations };
  await mkdir(dir, { recursive: true });
  await Promise.all([
    writeFile(join(dir, 'manifest.json'), `${JSON.stringify(manifest, null, 2)}\n`),
    writeFile(join(dir, FILES.lexicon), JSON.stringify(lexicon)),
    ...(['vectors', 'scales', 'refs', 'verses', 'lexiconOffsets', 'lexiconVerses'] as const).map((part) =>
      writeFile(join(dir, FILES[part]), index[part]),
    ),
  ]);
}

async function readManifest(dir: string): Promise<Record<string, unknown>> {
  let manifest: Record<string, unknown>;
  try {
    manifest = partOf(JSON.parse(await readFile(join(dir, 'manifest.json'), 'utf8')));
  } catch {
    throw failure('aiMain.indexMissing', { dir });
  }
  if (manifest.format !== FORMAT || manifest.dim !== EMBEDDING_DIM) throw failure('aiMain.indexOtherVersion', { dir });
  return manifest;
}

interface Numbers<Kind> {
  readonly BYTES_PER_ELEMENT: number;
  new (buffer: ArrayBuffer): Kind;
}

async function readNumbers<Kind>(file: string, kind: Numbers<Kind>): Promise<Kind> {
  const bytes = await readFile(file);
  if (bytes.length % kind.BYTES_PER_ELEMENT !== 0) throw failure('aiMain.indexDamaged', { file });
  // A copy of its own begins where such numbers may begin.
  return new kind(new Uint8Array(bytes).buffer);
}
