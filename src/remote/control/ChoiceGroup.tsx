/*
 * Draws a labelled set of radio buttons and keeps no choice of its own: the parent passes `chosen`
 * and must change it in `onChoose`, or the mark stays where it was.
 */
import { useId } from 'react';
import { useT } from '../texts/remoteT.ts';
import styles from './ChoiceGroup.module.css';
import type { Choice } from './messageChoices.ts';

interface Given<Id extends string> {
  label: string;
  choices: readonly Choice<Id>[];
  chosen: Id;
  onChoose(id: Id): void;
}

/** One of a few, side by side. */
export function ChoiceGroup<Id extends string>({ label, choices, chosen, onChoose }: Given<Id>) {
  const t = useT();
  // Radio buttons of one name exclude each other. A name per instance keeps two groups on one page
  // apart, as the style and the targets of a message are.
  const name = useId();
  return (
    <fieldset>
      <legend className="quiet">{label}</legend>
      <div className={styles.choices}>
        {choices.map(({ id, text }) => (
          <label key={id} className={styles.choice}>
            <input type="radio" className="spoken" name={name} checked={id === chosen} onChange={() => onChoose(id)} />
            <span>{t(text)}</span>
          </label>
        ))}
      </div>
    </fieldset>
  );
}
