/*
 * Sits above the verse list and tells where the reader is. While reading, it offers a book and a
 * chapter to open; after a search, it gives the number of rows and the time taken instead. Below
 * that come the reasons why something is not to be seen. It only derives all this from the reading
 * it is given, and a choice goes out through the callback.
 */
import { bookByCode } from '../../../shared/scripture/books.ts';
import { formatVerses } from '../../../shared/scripture/references.ts';
import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { type ChapterPlace, type Reading, rowsOf } from './reading.ts';
import styles from './ScriptureTab.module.css';
import { abbreviationOf } from './translations.ts';

interface ReadingBarProps {
  reading: Reading;
  translation: string;
  onOpen: (place: ChapterPlace) => void;
}

/** What is read, or how much was found, and why there is nothing to see. */
export function ReadingBar({ reading, translation, onOpen }: ReadingBarProps) {
  const t = useT();
  const abbr = useStudio(({ state }) => abbreviationOf(translation, state?.bibles));
  const { found, books, place, chapters, problem, lost } = reading;
  const { book, chapter } = place;
  // Undefined when the translation lacks the book, and also while the list of books is still
  // empty.
  const known = books.find(({ code }) => code === book);
  // The name comes from the shared table, so a book that this translation lacks can still be
  // named; the bare code is the last resort.
  const bookName = bookByCode(book)?.name ?? book;

  const troubles = [];
  // At most one of these three is told, the widest cause first: a missing book also explains an
  // empty chapter. An empty list of books proves nothing about the book, hence the check of its
  // length.
  if (!found && books.length > 0 && !known) troubles.push(t('scripture.bookNotIn', { book: bookName, abbr }));
  else if (!found && problem) troubles.push(problem);
  else if (!found && chapters[0]?.rows.length === 0) troubles.push(t('scripture.chapterNotIn', { chapter: chapters[0].heading, abbr }));
  // Stands apart from the chain above, so it can be told along with another trouble or during a
  // search. A single verse is written as a passage that starts and ends there.
  if (lost) troubles.push(t('scripture.verseNotHere', { reference: formatVerses({ start: lost, end: lost }), abbr }));

  // A book missing from the list gets a hidden option of its own, since a select can only show a
  // value that one of its options has. Its chapters then come down to 1. Choosing another book
  // begins at chapter 1, as the current number may not exist there.
  return (
    <>
      {!found && books.length > 0 && (
        <div className={`${styles.tools} ${styles.place}`}>
          <select
            className="field"
            data-i18n-skip
            aria-label={t('scripture.book')}
            value={book}
            onChange={({ target }) => onOpen({ book: target.value, chapter: 1 })}
          >
            {!known && (
              <option value={book} hidden>
                {bookName}
              </option>
            )}
            {books.map(({ code, name }) => (
              <option key={code} value={code}>
                {name}
              </option>
            ))}
          </select>
          <select
            className="field"
            aria-label={t('scripture.chapter')}
            value={chapter}
            onChange={({ target }) => onOpen({ book, chapter: Number(target.value) })}
          >
            {Array.from({ length: known?.chapters ?? 1 }, (_, index) => index + 1).map((number) => (
              <option key={number}>{number}</option>
            ))}
          </select>
          <span className="hint">{t('scripture.scrollToRead')}</span>
        </div>
      )}
      {found && (
        <p className={`hint ${styles.line} ${styles.place}`} role="status">
          {t(found.kind === 'reference' ? 'scripture.foundVerses' : 'scripture.foundMatches', {
            count: rowsOf(reading).length,
            ms: found.ms,
          })}
        </p>
      )}
      {troubles.map((text) => (
        <p key={text} className={styles.line} role="status">
          {text}
        </p>
      ))}
    </>
  );
}
