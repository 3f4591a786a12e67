import styles from './SlideNotes.module.css';

/** What the operator has written down for a slide. */
export const SlideNotes = ({ notes }: { notes: string }) =>
  notes.trim() ? (
    <p className={styles.notes} data-i18n-skip>
      {notes}
    </p>
  ) : null;
