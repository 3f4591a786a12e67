import { memo } from 'react';
import type { ItemDescription } from '../../../shared/library/itemDescriptions.ts';
import { Icon } from '../../shell/Icon.tsx';
import type { RovingItem } from '../../shell/lists/useRoving.ts';
import type { MenuEntry } from '../../shell/menus/menu.ts';
import { iconFor } from '../../shell/names.ts';
import { useT } from '../../shell/useT.ts';
import { RowWave } from '../media/Waveform.tsx';
import { details, isMissing, rowName, rowStates } from '../rowWords.ts';
import { RowEnd } from './RowEnd.tsx';
import styles from './ServiceRow.module.css';

export interface ServiceRowProps extends RovingItem {
  view: ItemDescription;
  /** Among all rows of the service, from 0. */
  position: number;
  /** How many are chosen; 0 unless this row is one of several. */
  chosen: number;
  /** When it plays by itself, in ms since 1970. */
  scheduledAt: number | undefined;
  live: boolean;
  inPreview: boolean;
  canChange: boolean;
  menuFor: (view: ItemDescription) => MenuEntry[];
}

const KEYS = 'Enter Delete Alt+ArrowUp Alt+ArrowDown Control+Space Shift+Space Control+A';

/** An item of the service. What is done to it is heard by the list. */
export const ServiceRow = memo(function ServiceRow(props: ServiceRowProps) {
  const { view, position, chosen, scheduledAt, live, inPreview, canChange, menuFor, ...roving } = props;
  const t = useT();
  const { item, title, mediaKind, startsAt, lockedBy } = view;
  const parts = details(t, view);
  const label = t('servicePane.itemLabel', { n: position + 1, title, subtitle: parts.join(', ') });

  return (
    <li className="row" data-item={item.id} data-state={rowStates(props)}>
      {startsAt === null ? (
        <Icon name="grip" className={canChange && !lockedBy ? undefined : styles.fixed} />
      ) : (
        <span className={styles.starts}>{startsAt}</span>
      )}
      <Icon name={iconFor(view)} />
      <button
        type="button"
        className={`what ${styles.main}`}
        aria-label={rowName(t, label, props)}
        aria-current={live || undefined}
        aria-keyshortcuts={KEYS}
        {...roving}
      >
        <span className="title cut">{title}</span>
        <span className="second cut">{parts.join(' · ')}</span>
        {item.type === 'media' && !isMissing(view) && mediaKind && mediaKind !== 'image' && <RowWave mediaId={item.refId} />}
      </button>
      <RowEnd {...props} />
    </li>
  );
});
