/*
 * Serves one paired device over its WebSocket. It tells the show's state at once and after each
 * change, and answers requests with a result that carries their id. Captions and layers are sent
 * only to a device that has asked for them. The token is checked again for each readable message,
 * so a removed device is closed at its next request at the latest. What is pushed after a change
 * goes through the backlog, and requests wait for room in it, so a slow reader does not pile up
 * answers.
 */
import type { Duplex } from 'node:stream';
import type { WebSocket } from 'ws';
import { failure, sayError } from '../../i18n/said.ts';
import type { Translator } from '../../i18n/translator.ts';
import { partOf, type Raw } from '../../shared/library/cleaning.ts';
import type { CaptionLanguage, CaptionLine } from '../../shared/listening/captions.ts';
import { isAction } from '../../shared/remote/actions.ts';
import type { ApiSlide } from '../../shared/remote/apiState.ts';
import type { PairedClient } from '../../shared/remote/clients.ts';
import { type LayersNow, type ReadingLanguage, type RemoteMessage, UNPAIRED } from '../../shared/remote/remoteMessages.ts';
import type { Setlist } from '../../shared/remote/setlist.ts';
import type { Clock } from '../base/clock.ts';
import { jsonRecord } from '../base/jsonRecord.ts';
import type { Log } from '../base/log.ts';
import { Backlog } from './Backlog.ts';
import type { ClientsRepo } from './ClientsRepo.ts';
import type { ControlHub } from './ControlHub.ts';
import { callerOf } from './callerOf.ts';
import type { ActionRunner } from './makeActions.ts';

/**
 * What a socket asks of the rest of the program. The functions are called anew for each request or
 * change, so answers follow the service that is open and the languages that are offered at that
 * moment.
 */
export interface DeviceSocketNeeds {
  clock: Clock;
  log: Pick<Log, 'inBackground'>;
  hub: ControlHub;
  clients: ClientsRepo;
  act: ActionRunner;
  /** Fails when the open service has no such item. */
  slides(itemId: string): Promise<ApiSlide[]>;
  setlist(): Setlist;
  layers(): LayersNow;
  /** Those heard last, the oldest first. */
  recentCaptions(): CaptionLine[];
  /** What captions are translated into now. */
  captionLanguages(): readonly CaptionLanguage[];
  replyT(acceptLanguage: string | undefined): Translator;
}

/** The socket of one paired device. */
export class DeviceSocket {
  readonly #needs: DeviceSocketNeeds;
  readonly #socket: WebSocket;
  readonly #token: string;
  readonly #backlog: Backlog;
  /**
   * Run when the socket closes. Whatever subscribes later must be added here, or the hub would go
   * on calling a socket that is gone.
   */
  readonly #unsubscribe: (() => void)[];
  #reads: ReadingLanguage | null = null;
  /** As they were sent last, to a device that follows this computer. */
  #layers: string | null = null;

  /** `stream` is what the socket speaks through. */
  constructor(needs: DeviceSocketNeeds, socket: WebSocket, { token, stream }: { token: string; stream: Duplex }) {
    const { log, hub } = needs;
    this.#needs = needs;
    this.#socket = socket;
    this.#token = token;
    this.#backlog = new Backlog(stream);
    this.#unsubscribe = [hub.subscribe(() => this.#backlog.tell(this.#tellState))];
    // Requests are not chained: a quick one may be answered while a slow one still runs. The id
    // tells the device which answer is whose.
    socket.on('message', (data) => log.inBackground('Answering a device', this.#take(String(data))));
    socket.on('close', () => {
      for (const stop of this.#unsubscribe) stop();
    });
    this.#tellState();
  }

  /** The language of its captions; null while it reads none. */
  get reads(): ReadingLanguage | null {
    return this.#reads;
  }

  /** A line that was heard, heard better or translated. */
  sendCaption(caption: CaptionLine): void {
    if (this.#reads === null) return;
    // Lines that are not final go out in English, and so do final ones whose translation is not
    // there yet. For a reader of `es`, a final "Grace" without translations is sent as `en`; once
    // `translations.es` is filled, the next call sends that text as `es`.
    const translation = caption.final && this.#reads !== 'en' ? caption.translations[this.#reads] : undefined;
    const [language, text] = translation === undefined ? (['en', caption.text] as const) : [this.#reads, translation];
    this.#send({ type: 'caption', caption, language, text });
  }

  /** At once when its device is not paired any more. */
  endIfRemoved(): void {
    // The check closes the socket itself when it finds no client, so its answer is not needed
    // here.
    this.#client();
  }

  end(): void {
    // Without a closing handshake, which a device that has gone silent would not answer. The close
    // event still comes and ends the subscriptions.
    this.#socket.terminate();
  }

  #client(): PairedClient | null {
    const client = this.#needs.clients.check(this.#token);
    // The code tells a following computer that trying again is of no use.
    if (!client) this.#socket.close(UNPAIRED, 'Removed in Settings');
    return client;
  }

  async #take(text: string): Promise<void> {
    // Whoever asks without reading the answers waits, and does not ask on meanwhile.
    this.#socket.pause();
    await this.#backlog.room();
    this.#socket.resume();

    const message = jsonRecord(text);
    if (!message) return this.#send({ type: 'result', ok: false, error: 'Messages must be JSON' });
    // Checked after the wait for room, since the device may have been removed meanwhile.
    const client = this.#client();
    if (!client) return;

    // Without a text as id the field is left out of the answer altogether.
    const id = typeof message.id === 'string' ? { id: message.id.slice(0, 64) } : {};
    // The time is this computer's, from which a follower works out how far the two clocks are
    // apart.
    if (message.type === 'ping') return this.#send({ type: 'pong', ...id, now: this.#needs.clock.now() });
    // Gets no result: the layers that come are the answer.
    if (message.type === 'follow') return this.#follow();
    try {
      // Inside the try, so that an error thrown at once and a promise that fails both become a
      // result with `ok: false`.
      const data = await this.#answer(message, client);
      this.#send({ type: 'result', ...id, ok: true, data });
    } catch (error) {
      const t = this.#needs.replyT(typeof message.lang === 'string' ? message.lang.slice(0, 35) : undefined);
      return this.#send({ type: 'result', ...id, ok: false, error: sayError(error, t) });
    }
    // After the result, so the device knows its language was taken before lines arrive. With null
    // as language `sendCaption` drops them all.
    if (message.type === 'captions') for (const caption of this.#needs.recentCaptions()) this.sendCaption(caption);
  }

  #answer({ type, action, args, itemId, language }: Raw, client: PairedClient): unknown {
    const { act, slides, setlist } = this.#needs;
    switch (type) {
      case 'action':
        if (!isAction(action)) throw new Error(`Unknown action "${action}"`);
        return act(callerOf(client), action, partOf(args));
      case 'slides':
        return slides(String(itemId));
      case 'setlist':
        return setlist();
      case 'captions':
        // When the language is refused this throws before the assignment, and the device goes on
        // reading what it read before.
        this.#reads = this.#cleanLanguage(language);
        return undefined;
      default:
        throw new Error('Unknown message type');
    }
  }

  #cleanLanguage(language: unknown): ReadingLanguage | null {
    // Null ends the captions. A request that names no language is not the same and fails below.
    if (language === null || language === 'en') return language;
    const offered = this.#needs.captionLanguages().find((code) => code === language);
    if (!offered) throw failure('remoteApi.captionsLanguage');
    return offered;
  }

  #follow(): void {
    // The first telling fills `#layers`, which makes it the mark of a follower too. A second
    // request would otherwise subscribe twice.
    if (this.#layers !== null) return;
    this.#tellLayers();
    this.#unsubscribe.push(this.#needs.hub.subscribe(() => this.#backlog.tell(this.#tellLayers)));
  }

  readonly #tellLayers = () => {
    const layers = this.#needs.layers();
    const text = JSON.stringify(layers);
    // The hub also calls for changes that leave the layers alone, such as a new preview. The time
    // of sending stays out of the compared text, as with it no two would be equal.
    if (text === this.#layers) return;
    this.#layers = text;
    this.#send({ type: 'layers', ...layers, sentAt: this.#needs.clock.now() });
  };

  /**
   * The state is JSON already and is set in as it is, which spares making it into text again for
   * each device.
   */
  readonly #tellState = () => this.#write(`{"type":"state","state":${this.#needs.hub.state()}}`);

  #send(message: RemoteMessage): void {
    this.#write(JSON.stringify(message));
  }

  #write(text: string): void {
    // An answer may be ready only after the device has left; it is then dropped.
    if (this.#socket.readyState === this.#socket.OPEN) this.#socket.send(text);
  }
}
