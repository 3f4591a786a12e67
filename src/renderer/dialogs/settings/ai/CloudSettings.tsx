/*
 * Offers the switch for cloud use, with a note below it when a hosted service is there.
 */
import { useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import styles from './AiPanel.module.css';
import { SettingCheck } from './SettingCheck.tsx';

export function CloudSettings() {
  const t = useT();
  // Either hosted service is enough, and the note shows whether the switch is on or off.
  const hosted = useStudio(({ state }) => state !== null && (state.ai.hosted.claude || state.ai.hosted.listen));
  return (
    <Section title={t('ai.cloudMode')}>
      <SettingCheck setting="ai.cloud" title={t('ai.useCloud')} hint={t('ai.useCloudHint')} />
      {hosted && <p className={styles.good}>{t('ai.hostedInUse')}</p>}
    </Section>
  );
}
