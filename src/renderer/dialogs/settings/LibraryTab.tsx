/*
 * Gathers the library's upkeep in one tab: cleaning up, backups, the Bibles at hand, and where the
 * database file is. It changes no setting itself; its buttons open other dialogs or the logs, and
 * the rest is read from the studio's state. The list of Bibles is a component of its own that
 * reads its part of the state by itself.
 */
import { COMMANDS } from '../../../shared/app/commands.ts';
import type { Translation } from '../../../shared/scripture/bibles.ts';
import { openingButton } from '../../kit/opening.ts';
import { act, open, useStudio } from '../../kit/studio.ts';
import { parts } from '../../kit/texts.ts';
import { backupDate } from '../../kit/times.ts';
import { useT } from '../../kit/useT.ts';
import styles from './LibraryTab.module.css';
import { Section } from './Section.tsx';

/**
 * Each value read here may be undefined before the state has come, and the tab is drawn all the
 * same.
 */
export function LibraryTab() {
  const t = useT();
  const daily = useStudio(({ state }) => state?.settings['backup.daily']);
  // Without a last backup the whole paragraph is left out, whether or not daily backups are on.
  const lastAt = useStudio(({ state }) => state?.backups.lastAt);
  const database = useStudio(({ state }) => state?.app.database);
  return (
    <>
      <Section title={t('settings.cleanUp')} hint={t('settings.cleanUpHint')}>
        <button type="button" className="button" onClick={() => open({ kind: 'cleanup' })}>
          {t('settings.cleanUpOpen')}
        </button>
      </Section>
      <Section title={t('settings.backups')}>
        {/* Nobody relies on backups before there is one. */}
        {lastAt && (
          <p>
            {t(daily ? 'settings.backupsDaily' : 'settings.backupsNotDaily')}{' '}
            {t('settings.backupsLast', { date: backupDate(t.locale, lastAt) })}
          </p>
        )}
        <button
          type="button"
          className="button"
          {...openingButton(t, { kind: 'backups' }, t('settings.backupsOpenHint', { key: COMMANDS.backups.keys[0] }))}
        >
          {t('settings.backupsOpen')}
        </button>
      </Section>
      <Bibles />
      <Section title={t('settings.files')}>
        <p>
          {t('settings.libraryFile')}{' '}
          <code className={styles.path} data-i18n-skip>
            {database}
          </code>
        </p>
        <button type="button" className="button" onClick={() => act(() => orv.app.openLogs())}>
          {t('settings.showLog')}
        </button>
      </Section>
    </>
  );
}

/**
 * Lists the translations that can be read now, each with its source and licence, and tells below
 * how things stand with API.Bible.
 */
function Bibles() {
  const t = useT();
  const bibles = useStudio(({ state }) => state?.bibles) ?? [];
  const configured = useStudio(({ state }) => state?.apiBible.configured);
  const hosted = useStudio(({ state }) => state?.apiBible.hosted);
  // Covers every source a translation can have, so a new one does not compile without a text.
  // These are finished texts and not keys, as one of them is a name that stays the same in every
  // language.
  const sources: Readonly<Record<Translation['source'], string>> = {
    bundled: t('settings.bibleBundled'),
    installed: t('settings.bibleInstalled'),
    licensed: 'API.Bible',
  };
  // The words for when API.Bible is not configured; once it is, they are not used, whatever
  // 'hosted' says.
  const licensed = hosted ? 'settings.apiBibleHosted' : 'settings.apiBibleMissing';
  return (
    <Section
      title={t('settings.bibles')}
      action={
        <button type="button" className="button small push" {...openingButton(t, { kind: 'bibleLibrary' })}>
          {t('settings.bibleLibraryOpen')}
        </button>
      }
    >
      <ul>
        {bibles.map(({ id, abbreviation, name, source, license }) => (
          <li key={id} data-i18n-skip>
            <b>{abbreviation}</b> {parts(name, sources[source], license)}
          </li>
        ))}
      </ul>
      <p>{t(configured ? 'settings.apiBibleConnected' : licensed)}</p>
    </Section>
  );
}
