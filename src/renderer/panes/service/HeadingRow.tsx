/*
 * Renders the heading row of a section, with a fold button, the title as the main button, and the
 * same row end that other items have. It handles no clicks or keys of its own: the list hears them
 * and finds its way by attributes such as `data-item` and `data-fold`. The number of rows is told
 * only while the section is folded, when they can't be seen.
 */
import { memo } from 'react';
import { spokenKeys } from '../../kit/keys.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { useT } from '../../kit/useT.ts';
import { rowName, rowStates } from '../rowWords.ts';
import { RowEnd } from './RowEnd.tsx';
import styles from './ServiceRow.module.css';
import type { ServiceRowProps } from './ServiceRowProps.ts';

interface HeadingRowProps extends ServiceRowProps {
  /** Its rows are out of sight. */
  folded: boolean;
  /** How many rows its section has. */
  count: number;
  /** Something is dragged to a place in its section. */
  into: boolean;
}

const KEYS = spokenKeys('listPreview', 'listRemove', 'listReorder', 'sectionFold', 'listChoose', 'listChooseRun', 'listChooseAll');

/** The title over the rows of a section. */
export const HeadingRow = memo(function HeadingRow(props: HeadingRowProps) {
  // Everything named here is kept off the title button, since `roving` is spread onto it as
  // attributes. A prop added to the row must be named here too, or it ends up in the DOM.
  // `rowStates`, `rowName` and `RowEnd` still get the whole of `props`.
  const { view, position, chosen, scheduledAt, live, inPreview, canChange, menuFor, folded, count, into, ...roving } = props;
  const t = useT();
  const { item, title, startsAt } = view;
  const fold = t(folded ? 'servicePane.expandSection' : 'servicePane.collapseSection', { title });

  return (
    <li className={`row heading ${styles.heading}`} data-item={item.id} data-state={rowStates(props)} data-into={into || undefined}>
      <ToolButton small name={fold} tabIndex={roving.tabIndex} data-fold>
        <Icon name={folded ? 'chevronRight' : 'chevronDown'} />
      </ToolButton>
      {startsAt !== null && <span className={styles.starts}>{startsAt}</span>}
      <button
        type="button"
        className={`title cut ${styles.main}`}
        aria-label={rowName(t, t('servicePane.section', { title }), props)}
        aria-current={live || undefined}
        aria-expanded={!folded}
        aria-keyshortcuts={KEYS}
        {...roving}
      >
        <span data-i18n-skip>{title}</span>
      </button>
      {folded && <span className="aside">{t('servicePane.sectionCount', { count })}</span>}
      <RowEnd {...props} />
    </li>
  );
});
