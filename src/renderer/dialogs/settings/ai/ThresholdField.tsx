import { useState } from 'react';
import { Slider } from '../../../kit/fields/Slider.tsx';
import { act, useStudio } from '../../../kit/studio.ts';
import { percentText } from '../../../kit/texts.ts';
import { useT } from '../../../kit/useT.ts';

/** How sure Auto mode must be. It is saved where the slider is let go: each change of it can be undone. */
export function ThresholdField() {
  const t = useT();
  const stored = useStudio(({ state }) => state?.settings['ai.autoThreshold']) ?? 1;
  const [moved, setMoved] = useState<number | null>(null);
  const value = moved ?? stored;
  const text = percentText(value, 1, t);

  async function save() {
    if (moved === null) return;
    await act(() => orv.settings.set('ai.autoThreshold', moved));
    setMoved(null);
  }
  return (
    <>
      <Slider label={t('ai.thresholdLabel')} value={value} least={0.5} most={1} step={0.01} text={text} onChange={setMoved} onDone={save} />
      <span className="hint" aria-hidden="true">
        {text}
      </span>
    </>
  );
}
