import styles from './DropHere.module.css';

/** Lies over a place while something that it takes is held above it. */
export const DropHere = ({ words }: { words: string }) => <p className={styles.dropHere}>{words}</p>;
