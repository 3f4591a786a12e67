/*
 * Lays out one catalogue entry as a list of terms and descriptions. The two tables at the top turn
 * its source and its status into translation keys, so those rows are always there, as is the
 * licence. Edition, coverage, the explanation for a Bible that needs a licence and the link to its
 * terms get a row only when the entry calls for one. With coverage, an Old Testament count of 0
 * picks the wording for a New Testament alone.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { Translator } from '../../../i18n/translator.ts';
import type { CatalogueEntry } from '../../../shared/scripture/bibles.ts';
import { act } from '../../kit/studio.ts';
import styles from './BibleRow.module.css';

interface DetailsProps {
  t: Translator;
  entry: CatalogueEntry;
  /** That of the row. */
  tabIndex: number;
}

/**
 * Keyed by every source that an entry can have, so a new one does not compile until it has its
 * words here.
 */
const SOURCES: Readonly<Record<CatalogueEntry['source'], PlainKey>> = {
  bundled: 'bibleLibrary.sourceBundled',
  ebible: 'bibleLibrary.sourceEbible',
  import: 'bibleLibrary.sourceImport',
  licensed: 'bibleLibrary.sourceApi',
  publisher: 'bibleLibrary.sourcePublisher',
};
/**
 * Whether it can be read offline is told from the status alone.
 */
const OFFLINE: Readonly<Record<CatalogueEntry['status'], PlainKey>> = {
  installed: 'bibleLibrary.offlineYes',
  available: 'bibleLibrary.offlineOnceInstalled',
  online: 'bibleLibrary.offlineCached',
  licence: 'bibleLibrary.offlineNo',
};

/** Where a translation comes from, what it holds, and what may be done with it. */
export function Details({ t, entry, tabIndex }: DetailsProps) {
  // The default for holder stands in for undefined only; it gives the licence sentence a string to
  // put in.
  const { source, edition, coverage, license, status, holder = '', termsUrl } = entry;
  return (
    <dl className={styles.details}>
      <dt>{t('bibleLibrary.source')}</dt>
      <dd>{t(SOURCES[source])}</dd>
      {edition && (
        <>
          <dt>{t('bibleLibrary.edition')}</dt>
          <dd data-i18n-skip>{edition}</dd>
        </>
      )}
      {coverage && (
        <>
          <dt>{t('bibleLibrary.coverage')}</dt>
          <dd>{coverage.ot > 0 ? t('bibleLibrary.wholeBible', coverage) : t('bibleLibrary.ntOnly', { nt: coverage.nt })}</dd>
        </>
      )}
      <dt>{t('bibleLibrary.terms')}</dt>
      <dd data-i18n-skip>{license}</dd>
      <dt>{t('bibleLibrary.offline')}</dt>
      <dd>{t(OFFLINE[status])}</dd>
      {status === 'licence' && (
        <>
          <dt>{t('bibleLibrary.toUse')}</dt>
          <dd>{t('bibleLibrary.licenceExplain', { holder })}</dd>
        </>
      )}
      {termsUrl && (
        <>
          <dt>{t('bibleLibrary.moreInfo')}</dt>
          <dd>
            <button
              type="button"
              className={styles.link}
              tabIndex={tabIndex}
              data-i18n-skip
              onClick={() => act(() => orv.cloud.openAttachment(termsUrl, ''))}
            >
              {termsUrl}
            </button>
          </dd>
        </>
      )}
    </dl>
  );
}
