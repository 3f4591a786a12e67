/*
 * Offers buttons that make new elements, and controls that align, animate or delete the chosen
 * one, with undo and redo beside them. New elements are handed to `onAdd`, while changes to the
 * chosen one go to `onEdit` as steps. Whether the list of pictures is open is decided outside: the
 * bar gets `choosing` and asks for a change through `onChoosing`. Picking a picture closes the
 * list and then adds the image.
 */
import { type KeyboardEvent, useRef } from 'react';
import type { PlainKey } from '../../../i18n/keys.ts';
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import type { MediaItem } from '../../../shared/library/media.ts';
import { MOST_ELEMENTS, type SlideElement } from '../../../shared/library/slideDocs.ts';
import { AlignButtons } from '../../kit/design/AlignButtons.tsx';
import { HistoryButtons } from '../../kit/design/HistoryButtons.tsx';
import { Choice } from '../../kit/fields/Choice.tsx';
import { Icon, type IconName } from '../../kit/look/Icon.tsx';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { useT } from '../../kit/useT.ts';
import { chosenElement, type EditedSlides, mayAddElement, redo, type SlidesStep, undo, withBox, withElement } from './editedSlides.ts';
import { alignBox, ENTRANCES, newImage, newShape, newText, withEntrance } from './newElements.ts';
import { PictureChooser } from './PictureChooser.tsx';
import styles from './Toolbar.module.css';

interface ToolbarProps {
  edited: EditedSlides;
  onEdit: (step: SlidesStep) => void;
  onAdd: (element: SlideElement) => void;
  /**
   * Takes no id; what is removed is for the owner of the state to know.
   */
  onRemove: () => void;
  /** Of new texts: that of the presentation's theme. */
  fontFamily: string | undefined;
  /** Those of the library. */
  pictures: readonly MediaItem[];
  /** They are shown to choose one. */
  choosing: boolean;
  /**
   * Called with the wanted state, not as a toggle: the image button passes the opposite of
   * `choosing`, while Escape, leaving and picking pass false.
   */
  onChoosing: (choosing: boolean) => void;
}

/** Adds elements, and changes the chosen one as a whole. */
export function Toolbar({ edited, onEdit, onAdd, onRemove, fontFamily, pictures, choosing, onChoosing }: ToolbarProps) {
  const t = useT();
  // Kept so that the focus can return to the button that opened the list.
  const imageButton = useRef<HTMLButtonElement>(null);
  // Undefined when nothing is chosen, which disables aligning, the entrance and deleting. Their
  // handlers check it again, which also narrows the type.
  const chosen = chosenElement(edited);
  // Does two jobs: being set disables the adding buttons, and its words are their tooltip, so the
  // operator learns why. It is undefined as long as the slide has room for one more.
  const full = mayAddElement(edited) ? undefined : t('slideEditor.mostElements', { most: MOST_ELEMENTS });
  // `make` is a function so that an element is built at the click and not at each render. Two
  // clicks on the same button therefore build two elements, and a text takes the font that the
  // theme has at the time.
  const tools: readonly { icon: IconName; word: PlainKey; name: PlainKey; make(): SlideElement }[] = [
    { icon: 'text', word: 'slideEditor.text', name: 'slideEditor.addText', make: () => newText(t('slideEditor.defaultText'), fontFamily) },
    { icon: 'rectangle', word: 'slideEditor.rect', name: 'slideEditor.addRect', make: () => newShape('rect') },
    { icon: 'ellipse', word: 'slideEditor.ellipse', name: 'slideEditor.addEllipse', make: () => newShape('ellipse') },
    { icon: 'line', word: 'slideEditor.line', name: 'slideEditor.addLine', make: () => newShape('line') },
  ];

  // Sits on the whole bar, so it hears Escape from the image button and from within the list
  // alike. With the list closed the key passes on untouched to whatever else listens for it.
  function press(event: KeyboardEvent) {
    if (event.key !== 'Escape' || !choosing) return;
    // Otherwise the same Escape could also act on something further out, when it was meant for the
    // list alone.
    event.stopPropagation();
    onChoosing(false);
    // The list is about to vanish with whatever in it had the focus; the button remains, so the
    // keyboard goes on from there.
    imageButton.current?.focus();
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it hears what happens in the list of pictures and at its button
    <div className={styles.bar} onKeyDown={press}>
      {/* biome-ignore lint/a11y/useSemanticElements: a group of buttons, which needs no fieldset */}
      <div className={`sideways ${styles.tools}`} role="group" aria-label={t('slideEditor.tools')}>
        {tools.map(({ icon, word, name, make }) => (
          <button
            key={word}
            type="button"
            className="button quiet"
            aria-label={t(name)}
            title={full}
            disabled={full !== undefined}
            onClick={() => onAdd(make())}
          >
            <Icon name={icon} />
            {t(word)}
          </button>
        ))}
        <button
          ref={imageButton}
          type="button"
          className="button quiet"
          aria-label={t('slideEditor.addImage')}
          aria-haspopup="dialog"
          aria-expanded={choosing}
          title={full}
          disabled={full !== undefined}
          onClick={() => onChoosing(!choosing)}
        >
          <Icon name="image" />
          {t('slideEditor.image')}
        </button>
        <i />
        <AlignButtons disabled={!chosen} onAlign={(to) => chosen && onEdit((now) => withBox(now, chosen.id, alignBox(chosen.box, to)))} />
        <i />
        {/* biome-ignore lint/a11y/noLabelWithoutControl: the control is among the children */}
        <label className={styles.entrance}>
          {t('slideEditor.animation')}
          <Choice
            disabled={!chosen}
            value={chosen?.animation.type ?? 'none'}
            options={ENTRANCES.map(({ value, text }) => ({ value, text: t(text) }))}
            onChoose={(type) => chosen && onEdit((now) => withElement(now, { ...chosen, animation: withEntrance(chosen.animation, type) }))}
          />
        </label>
        <ToolButton
          name={t('slideEditor.deleteElement')}
          title={t('slideEditor.deleteHint', { key: LOCAL_KEYS.elementRemove.keys[0] })}
          disabled={!chosen}
          onClick={onRemove}
        >
          <Icon name="trash" />
        </ToolButton>
        <span className={styles.steps}>
          <HistoryButtons
            canUndo={edited.past.length > 0}
            canRedo={edited.future.length > 0}
            undo={() => onEdit(undo)}
            redo={() => onEdit(redo)}
          />
        </span>
      </div>
      {choosing && (
        <PictureChooser
          pictures={pictures}
          onLeave={() => onChoosing(false)}
          onChoose={(file) => {
            onChoosing(false);
            // The image is built from the chosen file only now, so leaving the list without a
            // choice adds nothing.
            onAdd(newImage(file));
          }}
        />
      )}
    </div>
  );
}
