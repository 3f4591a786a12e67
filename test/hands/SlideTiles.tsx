/*
 * Lays out sixty slides as a listbox in which the arrow keys move as in a grid, with the roving
 * hook deciding which tile can be reached by Tab.
 */
import { useRoving } from '../../src/renderer/kit/lists/useRoving.ts';
import styles from './HandsPage.module.css';

const SLIDES = Array.from({ length: 60 }, (_, index) => `Slide ${index + 1}`);

/** As many in a row as the width allows. */
export function SlideTiles() {
  const roving = useRoving(SLIDES.length, null, 'grid');
  return (
    <div
      ref={roving.ref}
      className={`pane scroll ${styles.tiles}`}
      role="listbox"
      aria-label="Slides"
      tabIndex={-1}
      onKeyDown={roving.onKeyDown}
    >
      {SLIDES.map((name, index) => {
        // Taken out of the rest because it serves twice: the tile with tabIndex 0 is also the
        // selected one.
        const { tabIndex, ...item } = roving.item(index);
        return (
          <div key={name} className="slide" role="option" aria-label={name} aria-selected={tabIndex === 0} tabIndex={tabIndex} {...item}>
            <div className="picture" />
            <div className="label">{name}</div>
          </div>
        );
      })}
    </div>
  );
}
