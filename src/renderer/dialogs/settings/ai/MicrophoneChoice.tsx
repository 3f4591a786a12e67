/*
 * Offers the default microphone, the sound inputs present and, where needed, the stored one that
 * is missing, and writes the choice to the setting it was given.
 */
import { Choice } from '../../../kit/fields/Choice.tsx';
import { act, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { useSoundInputs } from '../../../live/useDevices.ts';

/**
 * The setting decides which of the two microphones is both read and written.
 */
interface MicrophoneChoiceProps {
  label: string;
  setting: 'ai.micDeviceId' | 'ai.followMicDeviceId';
}

/** A microphone that is unplugged stays chosen. */
export function MicrophoneChoice({ label, setting }: MicrophoneChoiceProps) {
  const t = useT();
  const chosen = useStudio(({ state }) => state?.settings[setting]) ?? null;
  // An input can come without a label, for instance before the page may use a microphone. It is
  // then numbered by its place, so the second in the list gets n = 2.
  const inputs = useSoundInputs().map((input, index) => ({
    value: input.deviceId,
    text: input.label || t('ai.microphoneN', { n: index + 1 }),
    named: input.label !== '',
  }));
  // Null means the default and is never gone. A missing id gets an option of its own, so that the
  // stored value still has an entry to show.
  const isGone = chosen !== null && !inputs.some(({ value }) => value === chosen);
  return (
    <Choice
      label={label}
      value={chosen}
      options={[{ value: null, text: t('ai.windowsDefault') }, ...inputs, ...(isGone ? [{ value: chosen, text: t('ai.unplugged') }] : [])]}
      onChoose={(id) => act(() => orv.settings.set(setting, id))}
    />
  );
}
