import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { OutputButton } from './OutputButton.tsx';
import { OverflowRow } from './OverflowRow.tsx';
import { inPlace } from './toggleOutput.ts';

/** One button an output, so that the operator sees at a glance which of them people can see. */
export function OutputButtons() {
  const t = useT();
  const outputs = useStudio(({ state }) => state?.outputs);
  if (!outputs?.length) return null;
  return (
    <OverflowRow label={t('titleBar.outputs')}>
      {inPlace(outputs).map((output, index) => (
        <OutputButton key={output.id} output={output} place={index + 1} />
      ))}
    </OverflowRow>
  );
}
