import { failure, mainT } from '../../../i18n/said.ts';
import { readZip } from '../../base/readZip.ts';
import { isCompoundFile } from '../detectFormat.ts';
import { attr, children, parseXml, type XmlNode } from '../xml.ts';

/** What an old Office file holds when it only wraps one with a password. */
const PROTECTED = ['EncryptedPackage', 'EncryptionInfo'].map((name) => Buffer.from(name, 'utf16le'));
const XML_PART = /\.(?:xml|rels)$/i;

/** Far more than any presentation holds, and less than ends the program: files of an archive may unpack to a thousand times their size. */
export const MAX_UNPACKED_BYTES = 1024 * 1024 * 1024;

export interface Relationship {
  id: string;
  /** An address that ends with the kind: `…/slideLayout`. */
  type: string;
  /** The target is no part of the package: a web page, or a file on the computer of whoever made the slides. */
  external: boolean;
  /** The path of a part, as the archive writes it. */
  target: string;
}

/** A PowerPoint file: parts in XML that name each other, and pictures and films, which stay packed until `unpack`. */
export class PptxPackage {
  /** The name of the file, for the operator who hears what is wrong with it. */
  readonly #name: string;
  readonly #archive: Uint8Array;
  readonly #sizes: ReadonlyMap<string, number>;
  readonly #texts: ReadonlyMap<string, Buffer>;
  /** How the archive writes a path, by the path in small letters. */
  readonly #names: ReadonlyMap<string, string>;
  readonly #parsed = new Map<string, XmlNode | null>();
  readonly #rels = new Map<string, Relationship[]>();

  private constructor(name: string, archive: Uint8Array, sizes: ReadonlyMap<string, number>, texts: ReadonlyMap<string, Buffer>) {
    this.#name = name;
    this.#archive = archive;
    this.#sizes = sizes;
    this.#texts = texts;
    this.#names = new Map([...sizes.keys()].map((name) => [name.toLowerCase(), name]));
  }

  static async open(bytes: Uint8Array, name: string): Promise<PptxPackage> {
    const file = Buffer.from(bytes.buffer, bytes.byteOffset, bytes.byteLength);
    if (isCompoundFile(file)) {
      throw failure(PROTECTED.some((stream) => file.includes(stream)) ? 'importMain.pptxEncrypted' : 'importMain.pptxOld', { name });
    }
    if (file.toString('latin1', 0, 2) !== 'PK') throw failure('importMain.pptxNot', { name });

    const sizes = new Map<string, number>();
    let unpacked = 0;
    const texts = await readZip(file, (path, size) => {
      sizes.set(path, size);
      if (!XML_PART.test(path)) return false;
      unpacked += size;
      if (unpacked > MAX_UNPACKED_BYTES) throw new Error('The XML parts are too large to be read');
      return true;
    }).catch(() => {
      throw failure('importMain.pptxDamaged', { name });
    });
    return new PptxPackage(name, file, sizes, texts);
  }

  /** Where the presentation itself stands; a file of another Office program fails. */
  presentationPath(): string {
    const name = this.#name;
    const path = this.relOfType('', 'officeDocument')?.target ?? this.resolveName('ppt/presentation.xml');
    if (this.xml(path)?.name === 'p:presentation') return path;
    if (path.startsWith('word/')) throw failure('importMain.pptxIsWord', { name });
    if (path.startsWith('xl/')) throw failure('importMain.pptxIsExcel', { name });
    throw failure('importMain.pptxZipNot', { name });
  }

  /** Unpacked; null when there is no such part. */
  sizeOf(path: string): number | null {
    return this.#sizes.get(this.resolveName(path)) ?? null;
  }

  /** The outermost element of a part; null when there is no such part. */
  xml(path: string): XmlNode | null {
    const name = this.resolveName(path);
    const known = this.#parsed.get(name);
    if (known !== undefined) return known;
    const root = this.#parse(name);
    this.#parsed.set(name, root);
    return root;
  }

  /** In the order of the file. The empty path is the package itself. */
  rels(partPath: string): Relationship[] {
    const known = this.#rels.get(partPath);
    if (known) return known;
    const rels = this.#readRels(partPath);
    this.#rels.set(partPath, rels);
    return rels;
  }

  rel(partPath: string, id: string | null): Relationship | null {
    return this.rels(partPath).find((rel) => id && rel.id === id) ?? null;
  }

  relOfType(partPath: string, kind: string): Relationship | null {
    return this.rels(partPath).find(({ type }) => type.endsWith(`/${kind}`)) ?? null;
  }

  /** Some programs write the names of parts here in small and there in large letters. */
  resolveName(path: string): string {
    return this.#names.get(path.toLowerCase()) ?? path;
  }

  /** The contents of pictures and films, by their paths as the archive writes them. */
  unpack(paths: ReadonlySet<string>): Promise<Map<string, Buffer<ArrayBuffer>>> {
    return readZip(this.#archive, (path) => paths.has(path)).catch(() => {
      throw failure('importMain.pptxDamaged', { name: this.#name });
    });
  }

  #parse(name: string): XmlNode | null {
    const bytes = this.#texts.get(name);
    if (!bytes) return null;
    try {
      return parseXml(bytes.toString());
    } catch {
      throw new Error(mainT()('importMain.pptxPartDamaged', { part: name }));
    }
  }

  #readRels(partPath: string): Relationship[] {
    const folder = partPath.slice(0, partPath.lastIndexOf('/') + 1);
    return children(this.#relsPart(`${folder}_rels/${partPath.slice(folder.length)}.rels`), 'Relationship').map((rel) => {
      const external = attr(rel, 'TargetMode') === 'External';
      const target = attr(rel, 'Target') ?? '';
      return {
        id: attr(rel, 'Id') ?? '',
        type: attr(rel, 'Type') ?? '',
        external,
        target: external ? target : this.resolveName(resolvePath(folder, target)),
      };
    });
  }

  /** A part whose relationships cannot be read has none. */
  #relsPart(path: string): XmlNode | null {
    try {
      return this.xml(path);
    } catch {
      return null;
    }
  }
}

/** The path of a part that another one, in `folder`, names. */
export function resolvePath(folder: string, target: string): string {
  const written = decoded(target);
  const kept: string[] = [];
  for (const step of (written.startsWith('/') ? written : folder + written).split('/')) {
    if (step === '..') kept.pop();
    else if (step !== '' && step !== '.') kept.push(step);
  }
  return kept.join('/');
}

function decoded(target: string): string {
  try {
    return decodeURIComponent(target);
  } catch {
    return target;
  }
}
