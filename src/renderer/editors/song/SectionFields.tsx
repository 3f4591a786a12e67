/*
 * Shows one section of a song as a group of fields: its type, label and lyrics, and a translation
 * and chords if it has them. It keeps no copy of the words: each edit hands a whole new section to
 * the parent, which passes it back as a prop. Whether a second field is shown depends on its value
 * being undefined or not, so an empty string is an open field without words. The only state held
 * here is which second field was opened last, and that only decides about the focus.
 */
import { type KeyboardEvent, type ReactNode, useState } from 'react';
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import { SECTION_COLORS, SECTION_TYPES } from '../../../shared/library/songs.ts';
import { chordsFit } from '../../../shared/show/songPages.ts';
import { Choice } from '../../kit/fields/Choice.tsx';
import { TextArea } from '../../kit/fields/TextArea.tsx';
import { moveDelta } from '../../kit/lists/reorder.ts';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { useT } from '../../kit/useT.ts';
import styles from './SectionFields.module.css';
import { type EditedSection, TYPE_NAMES } from './songDraft.ts';

interface SectionFieldsProps {
  /**
   * The id in it has to survive each change, because the parent finds the section to replace by
   * that id.
   */
  section: EditedSection;
  /** From 0, of `count`. */
  index: number;
  /**
   * With a count of 1 the remove button is disabled, so the last section can't be taken away from
   * here.
   */
  count: number;
  onChange: (section: EditedSection) => void;
  /**
   * Also called at the ends of the list when a key is used, as only the buttons are disabled
   * there. The parent has to put up with a move that leads nowhere.
   */
  onMove: (delta: 1 | -1) => void;
  onRemove: () => void;
}

/**
 * These names are used as keys of the section in open and without, so they must match its fields.
 */
type SecondField = 'translation' | 'chords';

const LEAST_ROWS = 3;
const MOST_ROWS = 12;

export function SectionFields({ section, index, count, onChange, onMove, onRemove }: SectionFieldsProps) {
  const t = useT();
  const { label, type, text, translation, chords } = section;
  // One row more than there are lines, within the limits: empty lyrics count as one line and get 3
  // rows, 5 lines get 6, and 20 lines get 12. The translation and the chords take the same number,
  // so that they stand as high as the lyrics they belong to.
  const rows = Math.min(MOST_ROWS, Math.max(LEAST_ROWS, text.split('\n').length + 1));
  // Undefined until a button here opens a field, so a song that is loaded with translations or
  // chords doesn't draw the focus to them.
  const [opened, setOpened] = useState<SecondField>();
  // The words are what the field starts with: nothing for a translation, but a copy of the lyrics
  // for chords, so that they can be written into the lines that are already there.
  const open = (field: SecondField, words: string) => {
    setOpened(field);
    onChange({ ...section, [field]: words });
  };
  // Takes the key out of the section altogether. Setting it to an empty string would leave the
  // field on the screen, and the button that adds it would not come back.
  const without = (field: SecondField) => {
    const { [field]: _removed, ...rest } = section;
    onChange(rest);
  };

  // Sits on the fieldset, so it hears keys that bubble up from any field or button of the section.
  function press(event: KeyboardEvent) {
    const delta = moveDelta(event);
    // Other keys have to go through untouched, or nobody could type in the fields.
    if (!delta) return;
    // Keeps the key from also acting on the field that has the focus, even when the section is at
    // an end and can't move.
    event.preventDefault();
    onMove(delta);
  }

  return (
    <fieldset
      className={styles.section}
      style={{ '--section': SECTION_COLORS[type] }}
      aria-label={t('songEditor.section', { label, n: index + 1, total: count })}
      onKeyDown={press}
    >
      <div className={styles.head}>
        <Choice
          label={t('songEditor.sectionType', { label })}
          value={type}
          options={SECTION_TYPES.map((each) => ({ value: each, text: t(TYPE_NAMES[each]) }))}
          onChoose={(chosen) => onChange({ ...section, type: chosen })}
        />
        <input
          className="field"
          aria-label={t('songEditor.sectionLabel', { n: index + 1 })}
          value={label}
          onChange={({ target }) => onChange({ ...section, label: target.value })}
        />
        <ToolButton
          name={t('songEditor.moveSectionUp', { label })}
          title={t('songEditor.moveUpHint', { key: LOCAL_KEYS.listReorder.keys[0] })}
          disabled={index === 0}
          onClick={() => onMove(-1)}
        >
          ↑
        </ToolButton>
        <ToolButton
          name={t('songEditor.moveSectionDown', { label })}
          title={t('songEditor.moveDownHint', { key: LOCAL_KEYS.listReorder.keys[1] })}
          disabled={index === count - 1}
          onClick={() => onMove(1)}
        >
          ↓
        </ToolButton>
        <ToolButton
          name={t('songEditor.removeLabel', { label })}
          title={t('songEditor.removeSection')}
          disabled={count === 1}
          onClick={onRemove}
        >
          ✕
        </ToolButton>
      </div>
      <TextArea
        // A section without words has just been added to write into it.
        autoFocus={!text}
        dir="auto"
        rows={rows}
        aria-label={t('songEditor.lyricsOf', { label })}
        value={text}
        onChange={(typed) => onChange({ ...section, text: typed })}
      />
      {translation !== undefined && (
        <SecondText
          name={t('songEditor.translationOf', { label })}
          className={styles.translation}
          rows={rows}
          text={translation}
          autoFocus={opened === 'translation'}
          onChange={(typed) => onChange({ ...section, translation: typed })}
        >
          <span className={styles.hint} title={t('songEditor.translationHint')}>
            {t('songEditor.translation')}
          </span>
          <button type="button" className="button quiet small" onClick={() => without('translation')}>
            {t('songEditor.removeTranslation')}
          </button>
        </SecondText>
      )}
      {chords !== undefined && (
        <SecondText
          name={t('songEditor.chordsOf', { label })}
          className={styles.chords}
          rows={rows}
          text={chords}
          autoFocus={opened === 'chords'}
          onChange={(typed) => onChange({ ...section, chords: typed })}
        >
          <span className={styles.hint}>{t('songEditor.chordsHint')}</span>
          {chords.trim() && !chordsFit(chords, text) && (
            <span className="trouble" role="status">
              <span className="sign" aria-hidden="true">
                !
              </span>
              {t('songEditor.chordsMismatch')}
            </span>
          )}
          <button
            type="button"
            className="button quiet small"
            aria-label={t('songEditor.removeChordsFrom', { label })}
            onClick={() => without('chords')}
          >
            {t('songEditor.removeChords')}
          </button>
        </SecondText>
      )}
      {(translation === undefined || chords === undefined) && (
        <div className={styles.more}>
          {translation === undefined && (
            <button type="button" className="button quiet small" onClick={() => open('translation', '')}>
              {t('songEditor.addTranslation')}
            </button>
          )}
          {chords === undefined && (
            <button
              type="button"
              className="button quiet small"
              aria-label={t('songEditor.addChordsTo', { label })}
              onClick={() => open('chords', text)}
            >
              {t('songEditor.addChords')}
            </button>
          )}
        </div>
      )}
    </fieldset>
  );
}

/**
 * What the fields for a translation and for chords have in common; what differs between them comes
 * in as the children and the class.
 */
interface SecondTextProps {
  name: string;
  className: string | undefined;
  rows: number;
  text: string;
  /** It has just been opened to write into it. */
  autoFocus: boolean;
  onChange: (text: string) => void;
  /** Over the field: what it is for, and a button that removes it. */
  children: ReactNode;
}

const SecondText = ({ name, className, rows, text, autoFocus, onChange, children }: SecondTextProps) => (
  <>
    <div className={styles.head}>{children}</div>
    <TextArea
      className={className}
      // Only when the operator has opened it.
      autoFocus={autoFocus}
      dir="auto"
      rows={rows}
      aria-label={name}
      value={text}
      onChange={onChange}
    />
  </>
);
