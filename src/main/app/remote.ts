/*
 * Ties the server for phones and control apps to the rest of the program. The server gets an
 * object of functions that read the show, the library and the settings when they are called, and
 * it reports its own changes back by publishing the remote slice. The studio sees that slice
 * through remoteState and acts on it through remoteAnswers. Whether the server runs, and on which
 * port, follows from the settings alone.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { renderSVG } from 'uqr';
import type { RemoteCalls } from '../../bridge/calls/remote.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { RemoteState } from '../../bridge/state/remote.ts';
import type { Slices } from '../../bridge/state.ts';
import { failure } from '../../i18n/said.ts';
import type { Translator } from '../../i18n/translator.ts';
import { itemPlan } from '../../shared/library/serviceItems.ts';
import { type ApiSlide, apiSlide } from '../../shared/remote/apiState.ts';
import { CAST_SOCKET, UNPAIRED } from '../../shared/remote/remoteMessages.ts';
import { buildSetlist, type Setlist } from '../../shared/remote/setlist.ts';
import { serveFile } from '../library/media/serveFile.ts';
import type { ApiServerNeeds } from '../remote/ApiServer.ts';
import { ControlHub } from '../remote/ControlHub.ts';
import { newPin } from '../remote/pairing.ts';
import { type Certificate, tls } from '../remote/tls.ts';
import { givenText } from './given.ts';
import type { Parts } from './parts.ts';
import { serviceId, serviceItems } from './services.ts';

/**
 * Both the page that is served and the link shown in the studio are made from this path, so they
 * change together.
 */
const CAST_PATH = '/cast';

export function apiServerNeeds(parts: Parts): ApiServerNeeds {
  const { clock, log, application, folder, clients, showFeed, layers, language, mediaRegistry, settings, publish } = parts;
  // The promise is kept rather than its result, so calls that arrive while the certificate is
  // still being prepared share one run. An outcome of null is kept too.
  let certificate: Promise<Certificate | null> | null = null;
  return {
    clock,
    log,
    clients,
    host: '0.0.0.0',
    hub: new ControlHub(showFeed),
    act: parts.act,
    // Read at each call, so a PIN changed in the settings is the one the next call gets.
    pin: () => settings.get('remote.pin'),
    certificate() {
      certificate ??= tls(join(folder, 'remote', 'tls.json'), log);
      return certificate;
    },
    slides: (itemId) => slidesOf(parts, itemId),
    setlist: keptSetlist(parts),
    layers: () => layers.now(),
    // What another computer shows is not passed on while this one follows it.
    media: (url, range) => serveFile(mediaRegistry.pathFor(url), range),
    remoteFolder: join(application, 'dist/remote'),
    pages: new Map([[CAST_PATH, (t) => castPage(parts, t)]]),
    sockets: new Map([
      [
        CAST_SOCKET,
        (socket, client) => {
          // A socket that comes without a client is closed with the code for unpaired devices and
          // never reaches the casts.
          if (client) parts.casts.castConnection(socket);
          else socket.close(UNPAIRED, 'Pair this device first');
        },
      ],
    ]),
    // The ai part is reached through parts at the time of the call, so it need not be there yet
    // when this object is built.
    recentCaptions: () => parts.ai.recentCaptions(),
    captionLanguages: () => showFeed.get().captions.languages,
    replyT: (acceptLanguage) => language.replyT(acceptLanguage),
    onChange: () => publish('remote'),
  };
}

/** In the language of its reader. */
const castPage = ({ application }: Parts, { locale }: Translator): string =>
  readFileSync(join(application, 'dist/cast/index.html'), 'utf8').replace('lang="en"', `lang="${locale}"`);

/**
 * Looks the item up in the service as it is now. An id that is no longer there fails with
 * errors.itemGone instead of giving an empty list, which would look like an item without slides.
 */
async function slidesOf(parts: Parts, itemId: string): Promise<ApiSlide[]> {
  const item = serviceItems(parts).find(({ id }) => id === itemId);
  if (!item) throw failure('errors.itemGone');
  const { slides } = await parts.resolver.resolve(item);
  return slides.map(apiSlide);
}

/** Built at most once between two changes of the show: after each one every phone of the band asks for it. */
function keptSetlist(parts: Parts): () => Setlist {
  let kept: { seq: number; setlist: Setlist } | null = null;
  return () => {
    const { seq } = parts.showFeed.get();
    // The seq of the show tells whether the kept list still holds: with 7 kept and 7 in the feed
    // the same object is returned, at 8 it is built again. On the first call nothing is kept, and
    // undefined differs from any seq.
    if (kept?.seq !== seq) kept = { seq, setlist: setlist(parts) };
    return kept.setlist;
  };
}

const setlist = (parts: Parts): Setlist =>
  buildSetlist({
    serviceId: serviceId(parts),
    items: serviceItems(parts).map((item) => ({ item })),
    song: (id) => parts.songs.get(id),
    // An item without a plan of its own gets the one made from an empty object, so buildSetlist
    // need not deal with a missing plan.
    plan: (itemId) => parts.services.plan(itemId) ?? itemPlan({}),
  });

/** At the start and after every change of the library. */
export function applyRemote({ settings, apiServer, log }: Parts): void {
  // A port of null means that the remote control is off, so this one path serves for turning it
  // on, turning it off and moving it to another port.
  const port = settings.get('remote.enabled') ? settings.get('remote.port') : null;
  log.inBackground('Starting the remote control', apiServer.apply(port));
}

/** So that nobody gets in before the operator has seen the PIN. */
export function makePin({ settings }: Parts): void {
  if (settings.get('remote.pin') === '') settings.set('remote.pin', newPin());
}

export const remoteState = ({ settings, apiServer, clients }: Parts): Slices<Pick<RemoteState, 'remote'>> => ({
  remote: () => {
    const status = apiServer.status();
    // Undefined while the server has no address, and then there is no QR code. Of several
    // addresses only the first goes into the code.
    const [address] = status.addresses;
    const secure = apiServer.secureAddress();
    // What follows the spread wins over fields of the same name in the status, so the port shown
    // is the one in the settings.
    return {
      ...status,
      port: settings.get('remote.port'),
      qrSvg: address === undefined ? null : renderSVG(address, { border: 1, ecc: 'M' }),
      clients: clients.list(),
      castUrl: secure && new URL(CAST_PATH, secure).href,
    };
  },
});

export const remoteAnswers = (parts: Parts): Answers<Pick<RemoteCalls, 'remote.newPin' | 'remote.removeClient'>> => ({
  'remote.newPin': () => parts.settings.set('remote.pin', newPin()),
  'remote.removeClient': (id) => {
    // The order counts: disconnectRevoked is given no id, so it depends on the client having been
    // removed before.
    parts.clients.remove(givenText(id));
    parts.apiServer.disconnectRevoked();
  },
});
