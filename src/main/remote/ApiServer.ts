import { createServer as createHttp, type Server as HttpServer, type IncomingMessage } from 'node:http';
import { createServer as createHttps, type Server as HttpsServer } from 'node:https';
import { createServer as createTcp, type Server, type Socket } from 'node:net';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import { failure } from '../../i18n/said.ts';
import type { CaptionLanguage, CaptionLine } from '../../shared/listening/captions.ts';
import type { PairedClient } from '../../shared/remote/clients.ts';
import { API_PREFIX, UNPAIRED } from '../../shared/remote/remoteMessages.ts';
import type { RemoteStatus } from '../../shared/remote/status.ts';
import type { Log } from '../base/log.ts';
import { reasonOf } from '../base/reasonOf.ts';
import { type Ticket, Tickets } from '../base/Tickets.ts';
import { ControlLine, type ControlLineNeeds } from './ControlLine.ts';
import { DeviceSocket, type DeviceSocketNeeds } from './DeviceSocket.ts';
import { HttpApi, type HttpApiNeeds } from './HttpApi.ts';
import { keepHeartbeat } from './keepHeartbeat.ts';
import { lanAddresses } from './lanAddresses.ts';
import { PinGuard } from './PinGuard.ts';
import { requestTarget } from './requestTarget.ts';
import type { Certificate } from './tls.ts';

const MAX_MESSAGE = 256 * 1024;
/**
 * Unanswered ones of one connection. Browsers ask again at the end of an answer, a moment before it is closed here; thousands of requests in
 * one packet would hold up the show.
 */
const MOST_REQUESTS = 3;
/** Longer than a device in the house needs to say goodbye. */
const GOES_WITHIN_MS = 1000;
const LISTEN_PROBLEMS: { readonly [code: string]: 'errors.remotePortInUse' | 'errors.remotePortReserved' } = {
  EADDRINUSE: 'errors.remotePortInUse',
  EACCES: 'errors.remotePortReserved',
};

type AnyServer = HttpServer | HttpsServer | Server;

/** Takes a socket on a path of its own; `client` is null for a stranger, whom it sends away. */
export type SocketRoute = (socket: WebSocket, client: PairedClient | null, request: IncomingMessage) => void;

export interface ApiServerNeeds
  extends Omit<HttpApiNeeds, 'guard' | 'onPaired' | 'onRemoved'>,
    DeviceSocketNeeds,
    Omit<ControlLineNeeds, 'guard'> {
  log: Log;
  /** The address to listen on. */
  host: string;
  /** The one that devices pair with; empty when there is none. */
  pin(): string;
  /** Asked for at every start. Without one there is no HTTPS. */
  certificate(): Promise<Certificate | null>;
  /** Further sockets by their path. They end with the pairing of their device, but not with the server. */
  sockets: ReadonlyMap<string, SocketRoute>;
  /** After each change of the status or of the paired devices. */
  onChange(): void;
}

/** Through it phones, control apps and following computers reach the show: by HTTP, by HTTPS on the next port and by lines on the third. */
export class ApiServer {
  readonly #needs: ApiServerNeeds;
  readonly #guard: PinGuard;
  readonly #http: HttpApi;
  readonly #upgrades = new WebSocketServer({
    noServer: true,
    clientTracking: false,
    perMessageDeflate: false,
    maxPayload: MAX_MESSAGE,
    // Thousands of messages that come at once do not hold up the show.
    allowSynchronousEvents: false,
  });
  readonly #starts = new Tickets();
  readonly #devices = new Set<DeviceSocket>();
  readonly #lines = new Set<ControlLine>();
  /** The further sockets of paired devices, each with its token. */
  readonly #routed = new Map<WebSocket, string>();
  #servers: AnyServer[] = [];
  #isRunning = false;
  #isSecure = false;
  #port: number | null = null;
  #error: string | null = null;

  constructor(needs: ApiServerNeeds) {
    this.#needs = needs;
    this.#guard = new PinGuard(needs);
    this.#http = new HttpApi({
      ...needs,
      guard: this.#guard,
      onPaired: () => needs.onChange(),
      onRemoved: () => this.disconnectRevoked(),
    });
  }

  /** Brings it to that port, or off. One that failed is not tried again before the operator has chosen something else. */
  async apply(port: number | null): Promise<void> {
    if (port === this.#port) return;
    this.#port = port;
    this.stop();
    if (port !== null) await this.#start(port);
    this.#needs.onChange();
  }

  /** Ends every connection. The ports are free when this returns. */
  stop(): void {
    this.#starts.take();
    this.#error = null;
    for (const connection of [...this.#devices, ...this.#lines]) connection.end();
    for (const server of this.#servers) close(server);
    this.#servers = [];
    this.#isRunning = false;
    this.#isSecure = false;
  }

  status(): Pick<RemoteStatus, 'running' | 'error' | 'addresses' | 'connected'> {
    const running = this.#isRunning;
    const addresses = running ? lanAddresses().map((address) => `http://${address}:${this.#port}/`) : [];
    return { running, error: this.#error, addresses, connected: this.#devices.size + this.#lines.size };
  }

  /** Where other devices find its pages over HTTPS; null without a certificate or a network. */
  secureAddress(): string | null {
    const [address] = lanAddresses();
    return this.#isRunning && this.#isSecure && address !== undefined ? `https://${address}:${(this.#port ?? 0) + 1}/` : null;
  }

  /** Ends what devices have open that are not paired any more. */
  disconnectRevoked(): void {
    for (const connection of [...this.#devices, ...this.#lines]) connection.endIfRemoved();
    const { clients, clock } = this.#needs;
    for (const [socket, token] of this.#routed) {
      if (clients.check(token)) continue;
      socket.close(UNPAIRED, 'Removed in Settings');
      clock.after(GOES_WITHIN_MS, () => socket.terminate());
    }
    this.#needs.onChange();
  }

  /** A line that was heard, heard better or translated. */
  sendCaption(line: CaptionLine): void {
    for (const device of this.#devices) device.sendCaption(line);
  }

  /** The languages that captions are read in, but for English. */
  captionListeners(): Set<CaptionLanguage> {
    return new Set([...this.#devices].map(({ reads }) => reads).filter((language) => language !== null && language !== 'en'));
  }

  async #start(port: number): Promise<void> {
    const { log, certificate } = this.#needs;
    const isWanted = this.#starts.take();
    try {
      await this.#listen(this.#answering(createHttp(), { secure: false }), port, isWanted);
      const own = await certificate();
      if (own) await this.#listen(this.#answering(createHttps(own), { secure: true }), port + 1, isWanted);
      await this.#listen(
        createTcp({ allowHalfOpen: true }, (socket) => this.#takeLine(socket)),
        port + 2,
        isWanted,
      );
      if (!isWanted()) return;
      this.#isRunning = true;
      this.#isSecure = own !== null;
      log.info(`Control API on ports ${port} (HTTP), ${port + 1} (HTTPS), ${port + 2} (TCP)`);
    } catch (error) {
      if (!isWanted()) return;
      this.stop();
      this.#error = reasonOf(error);
      log.error(`Control API could not start: ${this.#error}`);
    }
  }

  /** Fails when it cannot. Nothing happens when something else is wanted by then. */
  async #listen(server: AnyServer, port: number, isWanted: Ticket): Promise<void> {
    if (!isWanted()) return;
    await new Promise<void>((listening, fail) => {
      // Those that come later are of single connections.
      server.on('error', (error: NodeJS.ErrnoException) => {
        const problem = error.code && LISTEN_PROBLEMS[error.code];
        fail(problem ? failure(problem, { port: String(port) }) : error);
      });
      server.listen(port, this.#needs.host, listening);
    });
    if (isWanted()) this.#servers.push(server);
    else close(server);
  }

  #answering(server: HttpServer | HttpsServer, way: { secure: boolean }): AnyServer {
    const watch = (socket: Socket) => {
      // Phones leave at any moment, also between a request for a socket and its answer. The connection closes by itself.
      socket.on('error', () => {});
      // It was still agreeing on its keys when the server ended.
      if (!server.listening) socket.destroy();
    };
    server.on('connection', watch);
    server.on('secureConnection', watch);
    const waiting = new WeakMap<Socket, number>();
    const count = (socket: Socket, more: 1 | -1) => {
      const all = (waiting.get(socket) ?? 0) + more;
      waiting.set(socket, all);
      return all;
    };
    server.on('request', (request, response) => {
      const { socket } = request;
      if (count(socket, 1) > MOST_REQUESTS) return void socket.destroy();
      response.on('close', () => count(socket, -1));
      void this.#http.request(request, response, way);
    });
    server.on('upgrade', (request, stream, head) => {
      if (request.headers.upgrade?.toLowerCase() === 'websocket') this.#upgrade(request, stream, head);
      else {
        // Some control apps offer to go on in HTTP/2. Without the offer, the same request is answered as any other.
        stream.unshift(withoutOffer(request, head));
        server.emit(way.secure ? 'secureConnection' : 'connection', stream);
      }
    });
    return server;
  }

  #upgrade(request: IncomingMessage, stream: Duplex, head: Buffer): void {
    const { path, query } = requestTarget(request);
    const route = this.#needs.sockets.get(path);
    if (!route && path !== `${API_PREFIX}/ws`) return void stream.destroy();
    const token = query.get('token') ?? '';
    const client = this.#needs.clients.check(token);
    if (!route && !client) {
      return void stream.end('HTTP/1.1 401 Unauthorized\r\nConnection: close\r\n\r\n', () => stream.destroy());
    }
    this.#upgrades.handleUpgrade(request, stream, head, (socket) => {
      // It closes by itself, and says why when it can.
      socket.on('error', () => {});
      keepHeartbeat(socket, this.#needs.clock);
      if (!route) return this.#takeDevice(socket, new DeviceSocket(this.#needs, socket, { token, stream }));
      if (client) {
        this.#routed.set(socket, token);
        // It has just been seen.
        this.#needs.onChange();
        socket.on('close', () => this.#routed.delete(socket));
      }
      route(socket, client, request);
    });
  }

  #takeDevice(socket: WebSocket, device: DeviceSocket): void {
    this.#devices.add(device);
    this.#needs.onChange();
    socket.on('close', () => {
      this.#devices.delete(device);
      this.#needs.onChange();
    });
  }

  #takeLine(socket: Socket): void {
    const line = new ControlLine({ ...this.#needs, guard: this.#guard }, socket);
    this.#lines.add(line);
    this.#needs.onChange();
    socket.on('close', () => {
      this.#lines.delete(line);
      this.#needs.onChange();
    });
  }
}

function close(server: AnyServer): void {
  server.close();
  if ('closeAllConnections' in server) server.closeAllConnections();
}

function withoutOffer({ method, url, rawHeaders }: IncomingMessage, body: Buffer): Buffer {
  const lines = [`${method} ${url} HTTP/1.1`];
  for (let place = 0; place < rawHeaders.length; place += 2) {
    const [name = '', value] = rawHeaders.slice(place, place + 2);
    if (!/^(connection|upgrade|http2-settings)$/i.test(name)) lines.push(`${name}: ${value}`);
  }
  return Buffer.concat([Buffer.from(`${lines.join('\r\n')}\r\n\r\n`, 'latin1'), body]);
}
