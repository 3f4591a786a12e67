/*
 * Draws one row for each entry of SERVICE_KEYS, in the order of that list, under a common title
 * and hint; what happens to a key is left to KeyRow.
 */
import { SERVICE_KEYS } from '../../../../shared/app/serviceKeys.ts';
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import styles from './AiPanel.module.css';
import { KeyRow } from './KeyRow.tsx';

export function ServiceKeys() {
  const t = useT();
  return (
    <Section title={t('ai.onlineKeys')} hint={t('ai.onlineKeysHint')}>
      <ul className={styles.rows}>
        {SERVICE_KEYS.map((service) => (
          <KeyRow key={service} service={service} />
        ))}
      </ul>
    </Section>
  );
}
