/*
 * Shows the speech models that the studio state reports, one row for each, then the folder they
 * are kept in and a button that asks the bridge to show it.
 */
import { act, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import styles from './AiPanel.module.css';
import { ModelRow } from './ModelRow.tsx';

/** What turns speech into text on this computer, here or to be fetched. */
export function SpeechModels() {
  const t = useT();
  // Without a state the list is empty and the path blank, so the section can be drawn at once.
  // Rows are keyed by kind, which must be unique among the models.
  const models = useStudio(({ state }) => state?.ai.models) ?? [];
  const path = useStudio(({ state }) => state?.ai.modelsFolder) ?? '';
  return (
    <Section title={t('speechModels.title')}>
      <ul className={styles.rows}>
        {models.map((model) => (
          <ModelRow key={model.kind} model={model} />
        ))}
      </ul>
      <p className={`hint ${styles.path}`}>{t('speechModels.folder', { path })}</p>
      <button type="button" className="button small" onClick={() => act(() => orv.ai.showModelsFolder())}>
        {t('speechModels.showFolder')}
      </button>
    </Section>
  );
}
