/*
 * Picks the display for an output from those in the studio state, or none. Display ids serve as
 * the option values, and a choice goes straight to `change`.
 */
import { Choice } from '../../../kit/fields/Choice.tsx';
import { useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import type { OutputFieldProps } from './OutputFieldProps.ts';

/** A display that is unplugged stays chosen. */
export function DisplayChoice({ output: { displayId, displayLabel }, change }: OutputFieldProps) {
  const t = useT();
  const displays = useStudio(({ state }) => state?.displays) ?? [];
  const connected = displays.map(({ id, label, bounds }) => ({
    value: id,
    text: `${label} (${bounds.width}×${bounds.height})`,
    named: true,
  }));
  // Null is a choice of its own with its own entry, so it never counts as gone.
  const isGone = displayId !== null && !displays.some(({ id }) => id === displayId);
  // The label kept on the output names the missing display; with none kept, the general word
  // stands in.
  const gone = { value: displayId, text: t('outputs.disconnected', { name: displayLabel ?? t('outputs.display') }) };
  return (
    <Choice
      label={t('outputs.display')}
      value={displayId}
      options={[{ value: null, text: t('outputs.noDisplay') }, ...connected, ...(isGone ? [gone] : [])]}
      onChoose={(value) => change({ displayId: value })}
    />
  );
}
