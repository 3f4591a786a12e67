/*
 * Routes each HTTP request to the API, to a page for HTTPS or to a file of the phone page. Within
 * the API, `/info` and pairing are open, and everything else needs the token that pairing gave
 * out. Pairing goes through the PIN guard and ends with a new client and its token. Actions are
 * handed to the runner, while state, layers, setlist, slides and media are read from what the
 * needs supply. Handlers may simply throw: `request` turns the error into a 400 in the caller's
 * language.
 */
import { readFile } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, posix } from 'node:path';
import { FILE_TYPES } from '../../desktop/fileTypes.ts';
import { passOn } from '../../desktop/passOn.ts';
import { sayError } from '../../i18n/said.ts';
import type { Translator } from '../../i18n/translator.ts';
import { partOf, type Raw } from '../../shared/library/cleaning.ts';
import { isAction } from '../../shared/remote/actions.ts';
import type { ApiSlide } from '../../shared/remote/apiState.ts';
import { type PairedClient, REMOTE_CLIENTS } from '../../shared/remote/clients.ts';
import { API_PREFIX, type LayersNow } from '../../shared/remote/remoteMessages.ts';
import type { Setlist } from '../../shared/remote/setlist.ts';
import type { Log } from '../base/log.ts';
import type { ClientsRepo } from './ClientsRepo.ts';
import type { ControlHub } from './ControlHub.ts';
import { callerOf } from './callerOf.ts';
import type { ActionRunner } from './makeActions.ts';
import type { PinGuard } from './PinGuard.ts';
import { tokenFrom } from './pairing.ts';
import { type RequestTarget, requestTarget } from './requestTarget.ts';

/**
 * In bytes, not characters: a body of exactly 65,536 still passes.
 */
const MAX_BODY = 64 * 1024;
const ENTRY = 'index.html';

export interface HttpApiNeeds {
  log: Pick<Log, 'info'>;
  hub: ControlHub;
  clients: ClientsRepo;
  guard: PinGuard;
  act: ActionRunner;
  /** Fails when the open service has no such item. */
  slides(itemId: string): Promise<ApiSlide[]>;
  setlist(): Setlist;
  layers(): LayersNow;
  /** A file of the library, or the part of it that the Range header asks for. */
  media(url: string, range: string | null): Promise<Response>;
  /** The built phone page. */
  remoteFolder: string;
  /** Further pages by their path, for those who come over HTTPS. */
  pages: ReadonlyMap<string, (t: Translator) => string>;
  replyT(acceptLanguage: string | undefined): Translator;
  /** A device was paired. */
  onPaired(): void;
  /** A device is not paired any more: what it has open ends. */
  onRemoved(): void;
}

interface Asked extends RequestTarget {
  request: IncomingMessage;
  response: ServerResponse;
  t: Translator;
}

/** Answers what phones, control apps and following computers ask over HTTP. */
export class HttpApi {
  readonly #needs: HttpApiNeeds;

  constructor(needs: HttpApiNeeds) {
    this.#needs = needs;
  }

  /** Never fails. */
  async request(request: IncomingMessage, response: ServerResponse, { secure }: { secure: boolean }): Promise<void> {
    // Made before the `try`, so that the `catch` can word its refusal with it.
    const t = this.#needs.replyT(request.headers['accept-language']);
    // Browser apps from anywhere may call, because every call shows its token.
    response.setHeader('Access-Control-Allow-Origin', '*');
    response.setHeader('Access-Control-Allow-Headers', 'Authorization, Content-Type, Range');
    response.setHeader('Access-Control-Allow-Methods', 'GET, POST, OPTIONS');
    try {
      await this.#answer({ request, response, t, ...requestTarget(request) }, secure);
    } catch (error) {
      // Once an answer has begun, as with media that breaks off halfway, no JSON can follow it.
      // Cutting the connection shows the receiver that it is incomplete.
      if (response.headersSent) response.destroy();
      else refuse(response, 400, sayError(error, t));
    }
  }

  #answer(asked: Asked, secure: boolean): Promise<void> | void {
    const { request, response, path, t } = asked;
    // Browsers send this preflight without the token, so it has to be answered before the token is
    // asked for.
    if (request.method === 'OPTIONS') return void response.writeHead(204).end();
    // Method and path become one key: GET on `/api/v1/state` is looked up as `GET /state`.
    if (path.startsWith(`${API_PREFIX}/`)) return this.#api(asked, `${request.method} ${path.slice(API_PREFIX.length)}`);
    // Over plain HTTP such a path is treated as one of the phone page's own.
    const page = secure ? this.#needs.pages.get(path) : undefined;
    if (!page) return this.#static(asked);
    response.setHeader('Cache-Control', 'no-store');
    response.setHeader('Content-Type', 'text/html; charset=utf-8');
    response.end(page(t));
  }

  async #api(asked: Asked, call: string): Promise<void> {
    const { request, response, query, t } = asked;
    const { clients, hub, slides, setlist, layers, media, act, onRemoved } = this.#needs;
    if (call === 'GET /info') return json(response, 200, { name: 'Orvella', api: 1, pairing: true });
    if (call === 'POST /pair') return this.#pair(asked);

    // Stands before all further routing, so a caller without a valid token cannot tell a known
    // path from an unknown one.
    const client = clients.check(tokenFrom(request, query));
    if (!client) return refuse(response, 401, t('remoteApi.pairFirst'));
    switch (call) {
      case 'POST /unpair':
        // The client goes first, so that it is off the list by the time `onRemoved` runs.
        clients.remove(client.id);
        onRemoved();
        return json(response, 200, { ok: true });
      case 'GET /state':
        // The hub gives JSON text already; `json` would turn it into a quoted string.
        return sendJson(response, 200, hub.state());
      case 'GET /layers':
        return json(response, 200, layers().layers);
      case 'GET /setlist':
        return json(response, 200, setlist());
      case 'GET /media':
        return passOn(await media(query.get('url') ?? '', request.headers.range ?? null), response);
    }

    const [, itemId] = /^GET \/items\/([^/]+)\/slides$/.exec(call) ?? [];
    // The id is decoded after the match, so an escaped slash stays inside it: `a%2Fb` is the item
    // `a/b`. A broken escape throws and ends as a 400.
    if (itemId !== undefined) return json(response, 200, await slides(decodeURIComponent(itemId)));
    const [, action] = /^POST \/actions\/([a-z-]+)$/.exec(call) ?? [];
    if (action === undefined) return refuse(response, 404, 'Not found');
    if (!isAction(action)) return refuse(response, 404, `Unknown action "${action}"`);
    // The body is read only for a paired client and a known action. Waiting for `act` matters:
    // success is reported only after it, and its failure becomes the 400.
    await act(callerOf(client), action, await readJson(request));
    json(response, 200, { ok: true });
  }

  async #pair({ request, response, t }: Asked): Promise<void> {
    const { clients, guard, log, onPaired } = this.#needs;
    // Comes from the connection and not from a header, which its sender could fill in freely to be
    // counted under another address.
    const address = request.socket.remoteAddress ?? '?';
    const tooMany = () => refuse(response, 429, t('remoteApi.tooManyPins'));
    // Spares reading the body. It does not replace the test in `check`: while this body arrives,
    // other requests can use up the tries that are left.
    if (guard.isBlocked(address)) return tooMany();

    const { pin, name, client: word } = await readJson(request);
    // A PIN that is sent as a number reads as empty and counts as a wrong one.
    const found = guard.check(address, typeof pin === 'string' ? pin.trim() : '');
    if (found === 'blocked') return tooMany();
    if (found === 'wrong') return refuse(response, 403, t('remoteApi.wrongPin'));

    // Any other word, or none, makes it a `device`, which the log calls a control app.
    const kind: PairedClient['kind'] = REMOTE_CLIENTS.some((remote) => remote === word) ? 'remote' : 'device';
    const { client, token } = clients.pair(name, kind);
    log.info(`Paired a ${kind === 'remote' ? 'remote' : 'control app'}: ${client.name} from ${address}`);
    onPaired();
    json(response, 200, { token });
  }

  /** A file of the phone page. Every other path is one of its own routes. */
  async #static({ request, response, path }: Asked): Promise<void> {
    if (request.method !== 'GET' && request.method !== 'HEAD') return refuse(response, 405, 'Method not allowed');
    // A backslash leads out of the folder on Windows, also when it was escaped.
    const file = posix.normalize(`./${decodeURIComponent(path).replaceAll('\\', '/')}`);
    // Decoding and normalising have to come before this test: `/..%5Cx` has become `../x` by now
    // and is refused. A name that only begins with two dots, such as `..x`, passes.
    if (/^\.\.(\/|$)/.test(file)) return refuse(response, 404, 'Not found');

    // Whatever cannot be read, a missing file as well as a folder, gives null and leads to the
    // entry page.
    const read = (name: string) => readFile(join(this.#needs.remoteFolder, name)).catch(() => null);
    // The entry page is not read as content even when asked for by name, or it would be sent as a
    // file to keep for a year.
    const content = file === ENTRY ? null : await read(file);
    const entry = content ? null : await read(ENTRY);
    if (!content && !entry) {
      response.setHeader('Content-Type', 'text/plain; charset=utf-8');
      response.statusCode = 404;
      return void response.end('The phone remote has not been built');
    }
    response.setHeader('X-Content-Type-Options', 'nosniff');
    // Every load of the page asks for its newest version; what it consists of is kept.
    response.setHeader('Cache-Control', entry ? 'no-cache' : 'public, max-age=31536000, immutable');
    // The type follows the file that is sent: a route like `/stage` has no extension, but gets
    // that of the entry page.
    response.setHeader('Content-Type', FILE_TYPES[extname(entry ? ENTRY : file)] ?? 'application/octet-stream');
    response.end(content ?? entry);
  }
}

/** A body that is no record reads as an empty one. What is too long is still taken in, for its sender to hear of it. */
function readJson(request: IncomingMessage): Promise<Raw> {
  // A promise settles once. After a body was refused as too long, what later pieces and the end
  // still call has no effect.
  return new Promise((done, fail) => {
    const pieces: Buffer[] = [];
    let size = 0;
    request.on('data', (piece: Buffer) => {
      size += piece.length;
      if (size <= MAX_BODY) pieces.push(piece);
      else fail(new Error('Request too large'));
    });
    request.on('error', fail);
    request.on('end', () => {
      try {
        // No body at all counts as an empty record, so actions without arguments need none. The
        // pieces are joined before they are decoded, because a character may be split between two
        // of them.
        done(size === 0 ? {} : partOf(JSON.parse(Buffer.concat(pieces).toString())));
      } catch (error) {
        fail(error);
      }
    });
  });
}

const refuse = (response: ServerResponse, status: number, error: string): void => json(response, status, { ok: false, error });

const json = (response: ServerResponse, status: number, body: unknown): void => sendJson(response, status, JSON.stringify(body));

/**
 * Adds to the headers that `request` has set already, so refusals too can be read by browser apps
 * from other origins.
 */
function sendJson(response: ServerResponse, status: number, text: string): void {
  response.setHeader('Content-Type', 'application/json');
  response.setHeader('Cache-Control', 'no-store');
  response.statusCode = status;
  response.end(text);
}
