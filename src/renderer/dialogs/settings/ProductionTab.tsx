/*
 * Lets the operator pick the logo picture and the clock format of a production. Neither part keeps
 * a choice in local state: each reads the current value from the studio state and writes a new one
 * with orv.settings.set inside act. A press therefore shows as chosen only when the changed
 * setting comes back through useStudio.
 */
import { COMMANDS } from '../../../shared/app/commands.ts';
import { FileGrid } from '../../kit/media/FileGrid.tsx';
import { useLibraryFiles } from '../../kit/media/useLibraryFiles.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import styles from './ProductionTab.module.css';
import { Section } from './Section.tsx';

/**
 * The format is both the value that is stored and the one compared with the stored setting to mark
 * the pressed button.
 */
const CLOCKS = [
  { format: '12h', label: 'settings.clock12' },
  { format: '24h', label: 'settings.clock24' },
] as const;

export function ProductionTab() {
  const t = useT();
  // Undefined as long as there is no state, and then neither button is marked as pressed.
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
  // A null here means the program's own mark: choosing no file in the grid stores null instead of
  // an id.
  const chosen = useStudio(({ state }) => state?.settings['production.logoMediaId']);
  // With no images the grid still stands, so the mark can be chosen, and a note appears below it.
  const images = useLibraryFiles('image');
  return (
    <>
      <div className={styles.logos}>
        <FileGrid
          label={t('settings.logo', { key: COMMANDS.logo.keys[0] })}
          files={images}
          none={t('settings.logoMark')}
          chosen={chosen}
          onChoose={(file) => act(() => orv.settings.set('production.logoMediaId', file?.id ?? null))}
        />
      </div>
      {images.length === 0 && <p>{t('settings.logoNoImages')}</p>}
    </>
  );
}
