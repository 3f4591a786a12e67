import type { RehearsalCalls } from '../../bridge/calls/rehearsal.ts';
import type { ShowCalls } from '../../bridge/calls/show.ts';
import type { Answers } from '../../bridge/calls.ts';
import { later } from '../../i18n/said.ts';
import { cleanItem } from '../../shared/library/cleanItem.ts';
import type { ItemDraft } from '../../shared/library/serviceItems.ts';
import { cleanCountdownControl, cleanCountdownStep } from '../../shared/show/countdown.ts';
import { logoSlide } from '../../shared/show/logoSlide.ts';
import { cleanMessage } from '../../shared/show/messages.ts';
import { cleanPicturePlacement } from '../../shared/show/picturePlacement.ts';
import { cleanTarget } from '../../shared/show/showTarget.ts';
import { describeItem } from '../library/records/describeItem.ts';
import { presentFiles } from '../show/mediaContents.ts';
import type { ResolverNeeds } from '../show/Resolver.ts';
import type { ShowEngineNeeds } from '../show/ShowEngine.ts';
import { refuse } from './absentCalls.ts';
import { pushOutputs } from './outputPages.ts';
import type { Parts } from './parts.ts';
import { changedHere, serviceId, serviceItems } from './services.ts';

export const resolverNeeds = ({ clock, songs, presentations, media, themes, bibles, settings }: Parts): ResolverNeeds => ({
  clock,
  songs,
  presentations,
  media,
  themes,
  bibles,
  templateFor: (kind) => settings.get(`templates.${kind}`),
});

export function showNeeds(parts: Parts): ShowEngineNeeds {
  const { clock, log, resolver, layers, media, outputs, settings } = parts;
  return {
    clock,
    log,
    resolver,
    layers,
    // When the program quits, the library may be closed before the last timer has run.
    serviceItems: () => (parts.db.open ? serviceItems(parts) : []),
    overrideThemes: () => {
      const ids = outputs.list().map(({ enabled, themeId }) => (enabled ? themeId : null));
      return [...ids, settings.get('broadcast.lowerThirdThemeId')].filter((id) => id !== null);
    },
    logo: () => {
      const picture = presentFiles(media)(settings.get('production.logoMediaId'));
      return { kind: 'slide', slide: logoSlide(picture?.kind === 'image' ? picture.url : null) };
    },
    clockFormat: () => settings.get('clock.format'),
    saveItem: (item) => savePlacedPicture(parts, item),
    onLive: ({ item }) => {
      if (item.type === 'web') parts.webPages.takeAgain(item.url);
    },
    onChange: () => {
      parts.publishShow();
      parts.showFeed.changed();
    },
  };
}

function savePlacedPicture(parts: Parts, item: ItemDraft): void {
  const service = serviceId(parts);
  const stored = parts.services.item(item.id ?? '');
  if (service === null || stored?.serviceId !== service) return;
  const { title } = describeItem(item, parts);
  const label = later('history.placePicture', { name: title });
  parts.library.updateItem(service, changedHere(parts, { ...cleanItem(item), id: stored.item.id }), title, label);
}

/** After every change of the library, and when another service is opened. Nobody waits for the passages of the network. */
export function refreshShow(parts: Parts): void {
  const refreshed = parts.show.refresh().then(() => pushOutputs(parts));
  parts.log.inBackground('Refreshing the show', refreshed);
}

export const showAnswers = ({ show }: Parts): Answers<ShowCalls & RehearsalCalls> => ({
  'show.preview': async (target, index) => {
    await show.preview(cleanTarget(target, 'preview'), Number(index));
  },
  'show.selectPreview': (index) => show.selectPreview(Number(index)),
  'show.stagePicture': (placement, pictureId) =>
    show.stagePicture(cleanPicturePlacement(placement), typeof pictureId === 'string' ? pictureId : undefined),
  'show.goLive': (target, index) => (target === undefined ? show.goLive() : show.goLiveWith(cleanTarget(target, 'preview'), Number(index))),
  'show.liveAt': async (itemId, index) => {
    await show.liveAt(String(itemId), Number(index));
  },
  'show.selectLive': (index) => show.selectLive(Number(index)),
  'show.next': () => show.next(),
  'show.previous': () => show.previous(),
  'show.logo': () => show.logo(),
  'show.black': () => show.black(),
  'show.clear': () => show.clear(),
  'show.message': (text, style, targets) => show.message(cleanMessage(text, style, targets)),
  'show.clearMessage': () => show.clearMessage(),
  'show.clock': (on) => show.clock(on === true),
  'show.resetServiceTimer': () => show.resetServiceTimer(),
  'show.stopAudio': () => show.stopAudio(),
  'show.rehearsal': () => refuse('production.rehearse'),
  'show.countdown': (control, seconds) => show.countdown(cleanCountdownControl(control), cleanCountdownStep(seconds)),
});
