import { randomUUID } from 'node:crypto';
import { hostname } from 'node:os';
import type { AutomationCalls } from '../../bridge/calls/automation.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { AutomationState } from '../../bridge/state/automation.ts';
import type { Slices } from '../../bridge/state.ts';
import { API_PREFIX } from '../../shared/scripture/bibles.ts';
import type { Schedule } from '../../shared/show/schedules.ts';
import { describeItem } from '../library/records/describeItem.ts';
import type { AutomationNeeds } from '../show/Automation.ts';
import { programmeOf } from '../show/programme.ts';
import { withScripture } from '../show/withScripture.ts';
import { cloudState } from './cloud.ts';
import { givenText } from './given.ts';
import type { Parts } from './parts.ts';
import { serviceItems } from './services.ts';

/** Of a church that shares its library, one computer plays the schedules. */
function isAutomationDevice({ settings }: Parts): boolean {
  return cloudState.cloud().mode === 'local' || settings.get('automation.device')?.id === settings.get('automation.deviceId');
}

export const automationNeeds = (parts: Parts): AutomationNeeds => ({
  clock: parts.clock,
  log: parts.log,
  settings: parts.settings,
  show: parts.show,
  layers: parts.layers,
  media: parts.media,
  itemsOf: (serviceId) => parts.services.items(serviceId),
  serviceItems: () => serviceItems(parts),
  titleOf: (draft) => describeItem(draft, parts).title,
  slideCount: (draft) => describeItem(draft, parts).slideCount,
  isDevice: () => isAutomationDevice(parts),
  // Only a church that shares its library has them elsewhere.
  fetchMissing: () => {},
  onChange: () => parts.publish('automation'),
});

/** Once the screens are there. */
export function startAutomation({ automation, ending, log, settings, showFeed }: Parts): void {
  if (settings.get('automation.deviceId') === '') settings.set('automation.deviceId', randomUUID());
  automation.start();
  settings.watch((key) => {
    if (key !== 'automation.schedules' && key !== 'automation.device') return;
    // After the step of the history that writes it, and before the studio is told.
    log.inBackground(
      'Planning the schedules',
      Promise.resolve().then(() => automation.changed()),
    );
  });
  showFeed.onChange(() => automation.showChanged());
  ending.join('the schedules', () => automation.stop());
}

export const automationState = (parts: Parts): Slices<AutomationState> => ({
  automation: () => ({
    ...parts.automation.status(),
    isDevice: isAutomationDevice(parts),
    device: parts.settings.get('automation.device'),
    // Other computers and players are known of a church only.
    deviceOnline: null,
    players: [],
  }),
});

export const automationAnswers = ({ automation, settings }: Parts): Answers<AutomationCalls> => ({
  'automation.runNow': (id) => automation.runNow(givenText(id)),
  'automation.skipMissed': (id) => automation.skipMissed(givenText(id)),
  'automation.stop': () => automation.stopRunning(),
  'automation.becomeDevice': () => {
    const id = settings.get('automation.deviceId');
    settings.set('automation.device', { id, name: settings.get('cloud.deviceName').trim() || hostname() });
  },
  'automation.chooseDevice': () => {
    // None can be online before this computer has signed in to a church.
    throw new Error('That player is not online');
  },
});

/** As they are saved: with the words of their passages, which the studio does not send back. Licensed texts stay on this computer. */
export function schedulesToSave({ bibles, services, settings }: Parts, schedules: Schedule[]): Promise<Schedule[]> {
  const here = new Set(bibles.translations().map(({ id }) => id));
  const words = new Map(settings.get('automation.schedules').map(({ id, scripture }) => [id, scripture && { scripture }]));
  const given = schedules.map((schedule) => ({ ...words.get(schedule.id), ...schedule }));
  return withScripture(given, {
    programme: (target) => programmeOf(target, target.kind === 'drafts' ? [] : services.items(target.serviceId)),
    mayCopy: (translation) => here.has(translation) && !translation.startsWith(API_PREFIX),
    bibles,
  });
}
