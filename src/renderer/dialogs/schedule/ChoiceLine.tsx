import type { ComponentProps, ReactNode } from 'react';
import { Radios } from '../../kit/fields/Radios.tsx';
import styles from './ScheduleDialog.module.css';

interface ChoiceLineProps<Value> extends ComponentProps<typeof Radios<Value>> {
  /** What one of the choices still asks for. */
  children?: ReactNode;
}

/** One of a few, under the words that say what for. */
export const ChoiceLine = <Value,>({ children, ...choice }: ChoiceLineProps<Value>) => (
  <div className="labelled">
    <span>{choice.label}</span>
    <div className={styles.line}>
      <Radios {...choice} />
      {children}
    </div>
  </div>
);
