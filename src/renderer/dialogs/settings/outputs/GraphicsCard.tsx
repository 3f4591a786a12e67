/*
 * Tells which graphics adapter is in use and lets the operator state a preference between two. The
 * rows appear only with two or more adapters, as there is nothing to choose otherwise. A choice is
 * sent to the app at once, but while `preference` differs from `running` a line asks for a
 * restart.
 */
import type { PlainKey } from '../../../../i18n/keys.ts';
import type { GpuPreference } from '../../../../shared/app/graphics.ts';
import { ask } from '../../../kit/modals/questions.ts';
import { act, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { RadioRows } from '../RadioRows.tsx';
import { Section } from '../Section.tsx';
import styles from './OutputsPanel.module.css';

const CHOICES: readonly { value: GpuPreference; label: PlainKey; hint: PlainKey }[] = [
  { value: 'high-performance', label: 'gpu.highPerformance', hint: 'gpu.highPerformanceHint' },
  { value: 'power-saving', label: 'gpu.powerSaving', hint: 'gpu.powerSavingHint' },
];

export function GraphicsCard() {
  const t = useT();
  const gpu = useStudio(({ state }) => state?.app.gpu);
  // The card stays away until the state holds graphics facts, so everything below can rely on
  // them.
  if (!gpu) return null;
  const { preference, running, inUse, adapters } = gpu;
  // The restart happens only after the operator has said yes to the question.
  const restart = async () => {
    if (await ask(t('gpu.restartConfirm'))) await act(() => orv.app.restart());
  };

  return (
    <Section title={t('gpu.title')}>
      <p>{inUse ? t('gpu.inUse', { name: inUse }) : t('gpu.inUseUnknown')}</p>
      {adapters >= 2 && (
        <RadioRows
          label={t('gpu.title')}
          value={preference}
          rows={CHOICES.map(({ value, label, hint }) => ({ value, label: t(label), hint: t(hint) }))}
          onChoose={(wanted) => act(() => orv.app.setGpuPreference(wanted))}
        />
      )}
      {preference !== running && (
        <p role="status" className={styles.line}>
          {t('gpu.restartNeeded')}
          <button type="button" className="button small" onClick={restart}>
            {t('gpu.restart')}
          </button>
        </p>
      )}
    </Section>
  );
}
