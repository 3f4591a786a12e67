/*
 * Shows the keys of the studio in a modal, one table for each entry of `SHORTCUT_GROUPS`. The
 * groups hold translation keys, not words, so titles and descriptions are translated while
 * drawing; key labels stay as they are, except for the word "click".
 */
import { Fragment, useId } from 'react';
import { Modal } from '../../kit/modals/Modal.tsx';
import { useT } from '../../kit/useT.ts';
import styles from './ShortcutsDialog.module.css';
import { SHORTCUT_GROUPS } from './shortcutGroups.ts';

/**
 * The section takes the focus through `tabIndex`, since it holds no control of its own and could
 * otherwise not be scrolled from the keyboard. The way out is `onClose`, shared by the modal and
 * the button in the footer.
 */
export function ShortcutsDialog({ onClose }: { onClose: () => void }) {
  const t = useT();
  const footer = (
    <>
      <span className={styles.words}>{t('shortcuts.footer', { tab: 'Tab', enter: 'Enter' })}</span>
      <button type="button" className="button large" onClick={onClose}>
        {t('shortcuts.close')}
      </button>
    </>
  );
  return (
    <Modal title={t('shortcuts.title')} size="lg" onClose={onClose} footer={footer}>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it */}
      <section className={styles.groups} aria-label={t('shortcuts.region')} tabIndex={0} data-shortcuts>
        {SHORTCUT_GROUPS.map((group) => (
          <Group key={group.title} group={group} />
        ))}
      </section>
    </Modal>
  );
}

/**
 * A row is keyed by `does`, which is unique within a group because `rowsOf` merges entries with
 * the same description. The word "or" is put before each label but the first, so two keys read as
 * "A or B".
 */
function Group({ group: { title, rows } }: { group: (typeof SHORTCUT_GROUPS)[number] }) {
  const t = useT();
  // Gives the heading an id of its own for each group, so that `aria-labelledby` names the right
  // section.
  const heading = useId();
  return (
    <section aria-labelledby={heading} className={styles.group}>
      <h3 id={heading}>{t(title)}</h3>
      <table>
        <thead className="spoken">
          <tr>
            <th>{t('shortcuts.keys')}</th>
            <th>{t('shortcuts.does')}</th>
          </tr>
        </thead>
        <tbody>
          {rows.map(({ keys, does }) => (
            <tr key={does}>
              <td>
                {keys.map((label, index) => (
                  <Fragment key={label}>
                    {index > 0 && ` ${t('shortcuts.or')} `}
                    <kbd className="key" data-i18n-skip>
                      {label.replace('click', t('shortcuts.click'))}
                    </kbd>
                  </Fragment>
                ))}
              </td>
              <td>{t(does)}</td>
            </tr>
          ))}
        </tbody>
      </table>
    </section>
  );
}
