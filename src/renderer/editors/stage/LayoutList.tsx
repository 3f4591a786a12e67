/*
 * Lists the stage layouts and offers buttons for opening, beginning and deleting one. It keeps no
 * state of its own: clicks go to the parent through callbacks, and the parent's answer comes back
 * as another current layout.
 */
import type { StageLayout } from '../../../shared/library/stageLayouts.ts';
import { firstClick } from '../../kit/firstClick.ts';
import { useCan } from '../../kit/rights.ts';
import { useT } from '../../kit/useT.ts';
import { PickRow } from '../PickRow.tsx';
import styles from './LayoutList.module.css';

/**
 * With current undefined no row is picked and the delete button is not drawn.
 */
interface LayoutListProps {
  /** Those of the library. */
  layouts: readonly StageLayout[];
  /** Undefined while a new one is being made. */
  current: StageLayout | undefined;
  onOpen: (id: string) => void;
  /**
   * Gets the whole layout where onOpen gets an id. It is the layout that was current when the
   * button was drawn.
   */
  onRemove: (layout: StageLayout) => void;
  onNewStandard: () => void;
  onNewBand: () => void;
}

/** The library's layouts, and the ways to another one. */
export function LayoutList({ layouts, current, onOpen, onRemove, onNewStandard, onNewBand }: LayoutListProps) {
  const t = useT();
  // Its ok switches the delete button on or off, and its why becomes the button's tooltip. Opening
  // and beginning layouts do not depend on it.
  const mayDelete = useCan('library.delete', 'stage_layout');
  return (
    <>
      <h3>{t('stageEditor.layouts')}</h3>
      {layouts.length === 0 ? (
        <p className="hint">{t('stageEditor.noneYet')}</p>
      ) : (
        <ul className={styles.list} aria-label={t('stageEditor.stageLayouts')}>
          {layouts.map(({ id, name }) => (
            <li key={id}>
              <PickRow picked={id === current?.id} named onPick={() => onOpen(id)}>
                {name}
              </PickRow>
            </li>
          ))}
        </ul>
      )}
      <button type="button" className={`button ${styles.new}`} onClick={onNewStandard}>
        {t('stageEditor.newStandard')}
      </button>
      <button type="button" className={`button ${styles.new}`} onClick={onNewBand}>
        {t('stageEditor.newBand')}
      </button>
      {current && (
        <button
          type="button"
          className={`button quiet ${styles.delete}`}
          title={mayDelete.why}
          disabled={!mayDelete.ok}
          // After the first of a double click, another layout is the current one.
          onClick={firstClick(() => onRemove(current))}
        >
          <span className="cut">{t('stageEditor.deleteLayout', { name: current.name })}</span>
        </button>
      )}
    </>
  );
}
