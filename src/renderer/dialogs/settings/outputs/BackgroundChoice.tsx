/*
 * Gives one output a live source of its own as background, or none. The offered sources are the
 * cameras found here followed by the live inputs from the studio state, each turned into an option
 * under a text key. A choice travels back from key to source, and the whole source goes out
 * through `change`, with null for no override.
 */
import type { Translator } from '../../../../i18n/translator.ts';
import type { LiveSource } from '../../../../shared/video/liveSources.ts';
import { Choice } from '../../../kit/fields/Choice.tsx';
import { useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { useCameras } from '../../../live/useDevices.ts';
import type { OutputFieldProps } from './OutputFieldProps.ts';

const LABELS = { device: 'outputs.backgroundCamera', ndi: 'outputs.backgroundNdi', cast: 'outputs.backgroundCast' } as const;

/**
 * Source objects may be new at each render, so they are compared by this key. The kind is part of
 * it, so equal ids of two kinds stay apart: source `ndi` with id `x` gives `ndi|x`.
 */
const keyOf = ({ source, id }: LiveSource): string => `${source}|${id}`;
const labelOf = (t: Translator, { source, name }: LiveSource): string => t(LABELS[source], { name });

/** A source that is not connected now stays chosen. */
export function BackgroundChoice({ output: { background }, change }: OutputFieldProps) {
  const t = useT();
  const cameras = useCameras();
  const inputs = useStudio(({ state }) => state?.liveInputs) ?? [];
  const sources: LiveSource[] = [...cameras, ...inputs];
  const options = sources.map((source) => ({ value: keyOf(source), text: labelOf(t, source) }));
  // Without this extra entry the stored key would match no option, and the list could not show
  // what is chosen.
  if (background && !sources.some((source) => keyOf(source) === keyOf(background))) {
    options.push({ value: keyOf(background), text: t('outputs.backgroundGone', { name: labelOf(t, background) }) });
  }
  return (
    <Choice
      label={t('outputs.backgroundOverride')}
      hint={t('outputs.backgroundHint')}
      value={background && keyOf(background)}
      options={[{ value: null, text: t('outputs.backgroundLive') }, ...options]}
      onChoose={(key) => change({ background: sources.find((source) => keyOf(source) === key) ?? null })}
    />
  );
}
