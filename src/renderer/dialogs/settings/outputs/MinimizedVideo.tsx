/*
 * Offers one setting: whether video pauses while minimized. The box shows the value in the studio
 * state, and a change is sent to the settings rather than kept here.
 */
import { useId } from 'react';
import { Check } from '../../../kit/fields/Check.tsx';
import { act, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import styles from '../SettingsDialog.module.css';

export function MinimizedVideo() {
  const t = useT();
  // Ties the box to the paragraph below it, so that a screen reader reads the hint too; the id is
  // unique even if the component is drawn twice.
  const hint = useId();
  const pauses = useStudio(({ state }) => state?.settings['show.pauseVideoWhenMinimized']);
  return (
    <Section title={t('minimizedVideo.title')}>
      <Check
        aria-describedby={hint}
        checked={pauses}
        onChange={(checked) => act(() => orv.settings.set('show.pauseVideoWhenMinimized', checked))}
      >
        {t('minimizedVideo.pause')}
      </Check>
      <p id={hint} className={styles.hint}>
        {t('minimizedVideo.hint')}
      </p>
    </Section>
  );
}
