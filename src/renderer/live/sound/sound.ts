import { useShallow } from 'zustand/react/shallow';
import type { SettingChange } from '../../../bridge/calls/settings.ts';
import { DEFAULT_SETTINGS, type SettingKey, type Settings } from '../../../shared/library/settings.ts';
import { type SoundBus, type SoundMix, sourceLevel } from '../../../shared/outputs/soundMix.ts';
import { act, useStudio } from '../../kit/studio.ts';

/** A slider sends when it has rested for so long. */
const REST_MS = 60;
/** The state holds what was sent long before. */
const ECHO_MS = 500;

interface When {
  /** At once, as a click wants it. */
  now?: boolean;
}

const waiting = new Map<SettingKey, ReturnType<typeof setTimeout>>();
/** As last sent, until the state shows it. */
let latestSources: SoundMix['sources'] | null = null;

/** A control that moves sends only what it rests at. */
export function sendSetting(change: SettingChange, { now }: When = {}): void {
  const [key] = change;
  clearTimeout(waiting.get(key));
  waiting.delete(key);
  const send = () => {
    waiting.delete(key);
    act(() => orv.settings.set(...change));
  };
  if (now) send();
  else waiting.set(key, setTimeout(send, REST_MS));
}

export const setBus = (bus: 'master' | 'program' | 'preview', value: SoundBus, when?: When): void =>
  sendSetting([`audio.${bus}`, value], when);

/** Two sources changed in quick succession keep both changes, though the state does not show the first one yet. */
export function setSource(key: string, patch: Partial<SoundBus>, when?: When): void {
  const sources = latestSources ?? mixOf(useStudio.getState().state?.settings).sources;
  const { [key]: _, ...others } = sources;
  // First: of a full list the last ones are forgotten.
  const next = { [key]: { ...sourceLevel(sources, key), ...patch }, ...others };
  latestSources = next;
  sendSetting(['audio.sources', next], when);
  setTimeout(() => {
    if (latestSources === next) latestSources = null;
  }, ECHO_MS);
}

export function mixOf(settings: Settings = DEFAULT_SETTINGS): SoundMix {
  return {
    master: settings['audio.master'],
    program: settings['audio.program'],
    preview: settings['audio.preview'],
    sources: settings['audio.sources'],
  };
}

export const useMix = (): SoundMix => useStudio(useShallow(({ state }) => mixOf(state?.settings)));
