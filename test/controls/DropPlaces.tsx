/*
 * Nests four named drop zones inside a fifth, so a drag over an inner one can be told from a drag
 * over the outer. Each place keeps the last thing it heard as text and prints it after its name.
 */
import { type ReactNode, useState } from 'react';
import { type DragPayload, dragCount, useDropZone } from '../../src/renderer/kit/lists/drag.ts';
import styles from './ControlsPage.module.css';

/** A large place with smaller ones in it that scroll. */
export function DropPlaces() {
  return (
    <Place name="Preview">
      <div className={`scroll ${styles.channels}`}>
        {['Foyer', 'Nursery', 'Overflow', 'Kitchen'].map((name) => (
          <Place key={name} name={name} />
        ))}
      </div>
    </Place>
  );
}

function Place({ name, children }: { name: string; children?: ReactNode }) {
  const [said, say] = useState('');
  // Takes only the kind that SongList gives to the rows dragged from it.
  const zone = useDropZone({
    accepts: (payload: DragPayload) => payload.kind === 'service-item',
    hover: () => say('hovered'),
    leave: () => say('left'),
    drop: (payload) => say(`${dragCount(payload)} dropped`),
  });
  return (
    <section ref={zone} className={`pane ${styles.place}`} aria-label={name}>
      {name} {said}
      {children}
    </section>
  );
}
