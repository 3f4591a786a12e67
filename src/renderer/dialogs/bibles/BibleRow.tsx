/*
 * Draws one translation as a row: star, short name, a button that unfolds the details, badges and
 * the actions that its status allows. The row keeps no state. Star, details and install are
 * reported to the list by id, whereas making it the default and removing it are started right
 * here. While an install runs, Progress takes the place of the install button.
 */
import { memo } from 'react';
import type { PlainKey } from '../../../i18n/keys.ts';
import type { Translator } from '../../../i18n/translator.ts';
import type { CatalogueEntry } from '../../../shared/scripture/bibles.ts';
import type { RovingItem } from '../../kit/lists/useRoving.ts';
import { act } from '../../kit/studio.ts';
import { parts, percentText } from '../../kit/texts.ts';
import styles from './BibleRow.module.css';
import { isUsable } from './bibleEntries.ts';
import { Details } from './Details.tsx';
import { removeBible } from './removeBible.ts';
import type { Running } from './useInstalls.ts';

/**
 * The inherited part comes from the list's roving focus and is spread onto the details button.
 */
interface BibleRowProps extends RovingItem {
  /**
   * Handed down by the list, so that the rows need no hook of their own for it.
   */
  t: Translator;
  entry: CatalogueEntry;
  favourite: boolean;
  isDefault: boolean;
  /** It is being installed. */
  running: Running | null;
  /** Its details are shown. */
  open: boolean;
  /**
   * These callbacks take the id, so the list can give all rows the same function. A new closure
   * for each row would defeat the memo.
   */
  onStar: (id: string) => void;
  onOpen: (id: string) => void;
  onInstall: (id: string) => void;
}

/**
 * Covers each status of the catalogue, so one that is added there has to get a label and a tone
 * here.
 */
const STATUS: Readonly<Record<CatalogueEntry['status'], { label: PlainKey; tone: string }>> = {
  installed: { label: 'bibleLibrary.statusInstalled', tone: 'var(--tone-teal)' },
  available: { label: 'bibleLibrary.statusAvailable', tone: 'var(--tone-violet)' },
  online: { label: 'bibleLibrary.statusOnline', tone: 'var(--tone-amber)' },
  licence: { label: 'bibleLibrary.statusLicence', tone: 'var(--tone-rose)' },
};

/** A translation with all that can be done with it. Tab comes to the controls of one row only. */
export const BibleRow = memo(function BibleRow(props: BibleRowProps) {
  // What remains in item belongs to the roving focus. A new prop has to be named here, or it ends
  // up on the details button.
  const { t, entry, favourite, isDefault, running, open, onStar, onOpen, onInstall, ...item } = props;
  const { id, abbreviation, name, languageName, status, removable } = entry;
  // The other controls share the tab index of the details button, which is how the whole row
  // enters or leaves the tab order.
  const { tabIndex } = item;
  // A favourite that can no longer be used may still lose its star, but an unusable translation
  // cannot gain one. The button is only aria-disabled and stays focusable, so its click handler
  // checks this again.
  const mayStar = favourite || isUsable(entry);
  // Serves as both tooltip and accessible name, since the button shows nothing but a cross.
  const removeName = t('bibleLibrary.remove', { name: abbreviation });
  return (
    <li className={`row ${styles.row}`} data-item={id}>
      <button
        type="button"
        className={`button quiet small icon-only ${styles.star}`}
        tabIndex={tabIndex}
        aria-pressed={favourite}
        aria-disabled={!mayStar}
        aria-label={t(favourite ? 'bibleLibrary.unfavourite' : 'bibleLibrary.favourite', { name: abbreviation })}
        title={isUsable(entry) ? undefined : t('bibleLibrary.favouriteNeedsUse')}
        onClick={() => mayStar && onStar(id)}
      >
        {favourite ? '★' : '☆'}
      </button>
      <b className="cut" title={abbreviation} data-i18n-skip>
        {abbreviation}
      </b>
      <button type="button" className="what" aria-expanded={open} data-i18n-skip {...item} onClick={() => onOpen(id)}>
        <span className="cut">{parts(name, languageName)}</span>
      </button>
      <span className={styles.badges}>
        {isDefault && <span className="badge">{t('bibleLibrary.default')}</span>}
        <span className="badge" style={{ '--tone': STATUS[status].tone }}>
          {t(STATUS[status].label)}
        </span>
      </span>
      <span className={styles.action}>
        {status === 'available' &&
          (running ? (
            <Progress t={t} {...running} />
          ) : (
            <button type="button" className="button small" tabIndex={tabIndex} onClick={() => onInstall(id)}>
              {t('bibleLibrary.install')}
            </button>
          ))}
        {isUsable(entry) && !isDefault && (
          <button
            type="button"
            className="button quiet small"
            tabIndex={tabIndex}
            onClick={() => act(() => orv.settings.set('bible.translation', id))}
          >
            {t('bibleLibrary.makeDefault')}
          </button>
        )}
      </span>
      {removable && (
        <button
          type="button"
          className={`button quiet small icon-only ${styles.remove}`}
          tabIndex={tabIndex}
          title={removeName}
          aria-label={removeName}
          onClick={() => removeBible(entry)}
        >
          ✕
        </button>
      )}
      {open && <Details t={t} entry={entry} tabIndex={tabIndex} />}
    </li>
  );
});

/**
 * Progress is a fraction: 0.25 gives a value of 25 and a bar of 25%.
 */
function Progress({ t, stage, progress }: Running & { t: Translator }) {
  // During the install stage words replace the percentage, for the eye and for screen readers
  // alike; the bar still follows the number.
  const text = stage === 'install' ? t('bibleLibrary.installing') : percentText(progress, 1, t);
  return (
    <span
      className={styles.progress}
      role="progressbar"
      aria-label={t('bibleLibrary.installing')}
      aria-valuenow={Math.round(progress * 100)}
      aria-valuetext={text}
    >
      {text}
      <i className="progress" style={{ '--to': `${progress * 100}%` }} />
    </span>
  );
}
