import styles from './FileName.module.css';

/** The last letters before the ending, with their accents, and the ending. */
const END = /(?:\P{M}\p{M}*){0,6}\.[a-z\d]{1,5}$/iu;

/** Cut in its middle where it has no room: numbered files differ at their end. */
export function FileName({ name }: { name: string }) {
  const end = END.exec(name)?.index ?? name.length;
  return (
    <span className={styles.name}>
      <span>{name.slice(0, end)}</span>
      <span>{name.slice(end)}</span>
    </span>
  );
}
