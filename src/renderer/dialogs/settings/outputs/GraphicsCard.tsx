import type { PlainKey } from '../../../../i18n/keys.ts';
import type { GpuPreference } from '../../../../shared/app/graphics.ts';
import { radioKeys } from '../../../kit/fields/radioKeys.ts';
import { ask } from '../../../kit/modals/questions.ts';
import { act, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import styles from './OutputsPanel.module.css';

const CHOICES: readonly { preference: GpuPreference; label: PlainKey; hint: PlainKey }[] = [
  { preference: 'high-performance', label: 'gpu.highPerformance', hint: 'gpu.highPerformanceHint' },
  { preference: 'power-saving', label: 'gpu.powerSaving', hint: 'gpu.powerSavingHint' },
];
const PREFERENCES = CHOICES.map(({ preference }) => preference);

export function GraphicsCard() {
  const t = useT();
  const gpu = useStudio(({ state }) => state?.app.gpu);
  if (!gpu) return null;
  const { preference, running, inUse, adapters } = gpu;
  const choose = (wanted: GpuPreference) => act(() => orv.app.setGpuPreference(wanted));
  const restart = async () => {
    if (await ask(t('gpu.restartConfirm'))) await act(() => orv.app.restart());
  };

  return (
    <Section title={t('gpu.title')}>
      <p>{inUse ? t('gpu.inUse', { name: inUse }) : t('gpu.inUseUnknown')}</p>
      {adapters >= 2 && (
        <div
          className={styles.cards}
          role="radiogroup"
          aria-label={t('gpu.title')}
          onKeyDown={(event) => radioKeys(event, PREFERENCES, preference, choose)}
        >
          {CHOICES.map(({ preference: value, label, hint }) => (
            // biome-ignore lint/a11y/useSemanticElements: the group moves its own focus
            <button
              key={value}
              type="button"
              role="radio"
              className={styles.card}
              aria-checked={value === preference}
              tabIndex={value === preference ? 0 : -1}
              onClick={() => choose(value)}
            >
              <b>{t(label)}</b>
              <span className="hint">{t(hint)}</span>
            </button>
          ))}
        </div>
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
