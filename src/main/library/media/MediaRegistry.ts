import { randomBytes } from 'node:crypto';
import { basename } from 'node:path';
import { readMediaUrl } from '../../../shared/library/mediaUrl.ts';
import { serveFile } from './serveFile.ts';

export interface MediaRegistryNeeds {
  /** The file of a library item, asked for at every request; null when there is no such item. */
  pathOf(id: string): string | null;
  thumbnailOf(id: string): string | null;
}

/** Finds the file behind every media address that a page shows. */
export class MediaRegistry {
  readonly #needs: MediaRegistryNeeds;
  /** Files outside the library, by token, for as long as the program runs. */
  readonly #outside = new Map<string, string>();
  /** While this computer follows another: the other one's media, for what is not here. */
  remote: ((url: string, range: string | null) => Promise<Response>) | null = null;

  constructor(needs: MediaRegistryNeeds) {
    this.#needs = needs;
  }

  async answer(url: string, range: string | null): Promise<Response> {
    const own = await serveFile(this.pathFor(url), range);
    if (own.status !== 404 || !this.remote) return own;
    const answer = await this.remote(url, range);
    if (answer.headers.has('Access-Control-Allow-Origin')) return answer;
    const open = new Response(answer.body, answer);
    open.headers.set('Access-Control-Allow-Origin', '*');
    return open;
  }

  pathFor(url: string): string | null {
    const { place, key = '' } = readMediaUrl(url) ?? {};
    if (place === 'lib') return this.#needs.pathOf(key);
    if (place === 'thumb') return this.#needs.thumbnailOf(key);
    return this.#outside.get(key) ?? null;
  }

  /** Lets pages read a file that the operator picked or dropped. */
  register(path: string): { mediaUrl: string; name: string } {
    const [known] = [...this.#outside].find(([, registered]) => registered === path) ?? [];
    const token = known ?? randomBytes(16).toString('hex');
    this.#outside.set(token, path);
    const name = basename(path);
    return { mediaUrl: `orv-media://file/${token}/${encodeURIComponent(name)}`, name };
  }

  /** Whether a layer may show this address. */
  isRegistered(url: string): boolean {
    return readMediaUrl(url)?.place !== 'thumb' && this.pathFor(url) !== null;
  }
}
