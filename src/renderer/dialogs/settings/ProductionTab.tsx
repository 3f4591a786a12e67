import { pageAddress } from '../../../bridge/pageAddress.ts';
import { COMMANDS } from '../../../shared/app/commands.ts';
import type { MediaItem } from '../../../shared/library/media.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { useQuery } from '../../kit/useQuery.ts';
import { useT } from '../../kit/useT.ts';
import styles from './ProductionTab.module.css';
import { Section } from './Section.tsx';

const CLOCKS = [
  { format: '12h', label: 'settings.clock12' },
  { format: '24h', label: 'settings.clock24' },
] as const;

export function ProductionTab() {
  const t = useT();
  const clock = useStudio(({ state }) => state?.settings['clock.format']);
  return (
    <>
      <Section title={t('settings.logo', { key: COMMANDS.logo.keys[0] })} hint={t('settings.logoHint', { key: COMMANDS.logo.keys[0] })}>
        <LogoChoice />
      </Section>
      <Section title={t('settings.clock')}>
        <div className={styles.clocks}>
          {CLOCKS.map(({ format, label }) => (
            <button
              key={format}
              type="button"
              className="button"
              aria-pressed={format === clock}
              onClick={() => act(() => orv.settings.set('clock.format', format))}
            >
              {t(label)}
            </button>
          ))}
        </div>
      </Section>
    </>
  );
}

/** The program's own mark, or any picture of the library. */
function LogoChoice() {
  const t = useT();
  const chosen = useStudio(({ state }) => state?.settings['production.logoMediaId']);
  const images = useQuery<MediaItem[]>('media', () => orv.media.list('', 'image'), [], []);
  const choose = (id: string | null) => act(() => orv.settings.set('production.logoMediaId', id));
  return (
    <>
      <div className={styles.logos}>
        <button type="button" className={styles.logo} aria-pressed={chosen === null} onClick={() => choose(null)}>
          {t('settings.logoMark')}
        </button>
        {images.map(({ id, fileName, url, thumbUrl }) => (
          <button
            key={id}
            type="button"
            className={styles.logo}
            data-i18n-skip
            title={fileName}
            aria-pressed={chosen === id}
            onClick={() => choose(id)}
          >
            <img src={pageAddress(thumbUrl ?? url)} alt={fileName} loading="lazy" />
          </button>
        ))}
      </div>
      {images.length === 0 && <p>{t('settings.logoNoImages')}</p>}
    </>
  );
}
