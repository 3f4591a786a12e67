import { useId } from 'react';
import { act, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import styles from '../SettingsDialog.module.css';

export function MinimizedVideo() {
  const t = useT();
  const hint = useId();
  const pauses = useStudio(({ state }) => state?.settings['show.pauseVideoWhenMinimized']);
  return (
    <Section title={t('minimizedVideo.title')}>
      <label className="check">
        <input
          type="checkbox"
          aria-describedby={hint}
          checked={pauses}
          onChange={({ target }) => act(() => orv.settings.set('show.pauseVideoWhenMinimized', target.checked))}
        />
        {t('minimizedVideo.pause')}
      </label>
      <p id={hint} className={styles.hint}>
        {t('minimizedVideo.hint')}
      </p>
    </Section>
  );
}
