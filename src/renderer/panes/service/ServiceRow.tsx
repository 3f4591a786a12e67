/*
 * Renders one item that is not a heading: its start time or a grip, an icon, the title with
 * details beneath, and the shared row end. The row acts on nothing itself, since the list hears
 * its events and finds the item by `data-item`. Its one effect brings it into view when it goes
 * live or into preview.
 */
import { memo, useLayoutEffect, useRef } from 'react';
import { spokenKeys } from '../../kit/keys.ts';
import { useDrag } from '../../kit/lists/drag.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { FileName } from '../../kit/media/FileName.tsx';
import { RowWave } from '../../kit/media/Waveform.tsx';
import { iconFor } from '../../kit/names.ts';
import { useT } from '../../kit/useT.ts';
import { details, isMissing, rowName, rowStates } from '../rowWords.ts';
import { RowEnd } from './RowEnd.tsx';
import styles from './ServiceRow.module.css';
import type { ServiceRowProps } from './ServiceRowProps.ts';

const KEYS = spokenKeys('listPreview', 'listRemove', 'listReorder', 'listChoose', 'listChooseRun', 'listChooseAll');

/** An item of the service. What is done to it is heard by the list. */
export const ServiceRow = memo(function ServiceRow(props: ServiceRowProps) {
  // What remains in `roving` is spread onto the main button, so props that are no attributes have
  // to be named here.
  const { view, position, chosen, scheduledAt, live, inPreview, canChange, menuFor, ...roving } = props;
  const t = useT();
  const row = useRef<HTMLLIElement>(null);
  const { item, title, mediaKind, startsAt, lockedBy } = view;
  // Used twice: joined with commas for the spoken label and with dots for the second line.
  const parts = details(t, view);
  // `position` counts from 0 over all rows, headings and hidden ones included, so the first row is
  // spoken as 1.
  const label = t('servicePane.itemLabel', { n: position + 1, title, subtitle: parts.join(', ') });

  // Runs on mount and when either flag changes, not when the row moves. With `nearest`, a row that
  // is already in full view stays put. The drag state is read at that moment, without subscribing,
  // so a drag causes no extra renders here.
  useLayoutEffect(() => {
    // What is being dragged would land in another place.
    if ((live || inPreview) && !useDrag.getState().payload) row.current?.scrollIntoView({ block: 'nearest' });
  }, [live, inPreview]);

  // The grip shows only without a start time, and looks fixed when the order can't be changed or
  // somebody holds the item. A waveform needs media that is present and of a known kind other than
  // an image.
  return (
    <li ref={row} className="row" data-item={item.id} data-state={rowStates(props)}>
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
        <span className="title cut" data-i18n-skip>
          {item.type === 'media' ? <FileName name={title} /> : title}
        </span>
        <span className="second cut" data-i18n-skip>
          {parts.join(' · ')}
        </span>
        {item.type === 'media' && !isMissing(view) && mediaKind && mediaKind !== 'image' && <RowWave mediaId={item.refId} />}
      </button>
      <RowEnd {...props} />
    </li>
  );
});
