/*
 * The dialog in which a presentation is edited. SlideEditor loads the stored draft or makes a new
 * one, and SlidesForm keeps it in a single edited state that the toolbar, slide list, stage and
 * properties all change by passing steps to edit. Keys pressed in the dialog end in the same
 * steps. Saving sends the draft to the library and closes the dialog, unless the draft has changed
 * while it was being stored.
 */
import { type KeyboardEvent, useRef, useState } from 'react';
import type { Translator } from '../../../i18n/translator.ts';
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import { LONGEST_TITLE } from '../../../shared/library/presentations.ts';
import type { SlideElement } from '../../../shared/library/slideDocs.ts';
import { DEFAULT_THEME_DEF } from '../../../shared/library/themes.ts';
import { applyBoxAction, type CanvasAction, canvasAction } from '../../kit/canvasKeys.ts';
import { Choice } from '../../kit/fields/Choice.tsx';
import { ctrlOf, isSave } from '../../kit/keys.ts';
import { useLibraryFiles } from '../../kit/media/useLibraryFiles.ts';
import { Modal } from '../../kit/modals/Modal.tsx';
import { loseChanges } from '../../kit/modals/questions.ts';
import { SaveButtons } from '../../kit/modals/SaveButtons.tsx';
import { announce } from '../../kit/speech/announce.ts';
import { describeSlideElement, describeSlideKind, whole } from '../../kit/speech/describe.ts';
import { notify, useStudio } from '../../kit/studio.ts';
import { useLatest } from '../../kit/useLatest.ts';
import { useLoaded } from '../../kit/useLoaded.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import { themeFor } from '../../live/themeLayers.ts';
import {
  beginEditing,
  chosenElement,
  copyOf,
  endTyping,
  mayAddElement,
  redo,
  type SlidesDraft,
  undo,
  withBox,
  withDraft,
  withNewElement,
  withoutElement,
} from './editedSlides.ts';
import { blankSlide, LIMITS } from './elements.ts';
import { Properties } from './Properties.tsx';
import styles from './SlideEditor.module.css';
import { SlideList } from './SlideList.tsx';
import { Stage } from './Stage.tsx';
import { Toolbar } from './Toolbar.tsx';

interface SlideEditorProps {
  /** Null begins a new presentation. */
  presentationId: string | null;
  onClose: () => void;
}

/** A presentation: its slides, and what stands on them. Nothing reaches the library before it is saved. */
export function SlideEditor({ presentationId, onClose }: SlideEditorProps) {
  const t = useT();
  const stored = useLoaded(
    async (): Promise<SlidesDraft> => (presentationId === null ? newPresentation(t) : await orv.presentations.get(presentationId)),
    onClose,
  );
  // The form is mounted only when the draft is there, because it takes its state from stored just
  // once.
  return stored && <SlidesForm presentationId={presentationId} stored={stored} onClose={onClose} />;
}

/**
 * It has one blank slide, so that there is a current slide to show and edit from the start. There
 * is no id yet; the first save returns one.
 */
const newPresentation = (t: Translator): SlidesDraft => ({
  title: t('slideEditor.newPresentation'),
  themeId: null,
  slides: [blankSlide()],
});

interface SlidesFormProps extends SlideEditorProps {
  stored: SlidesDraft;
}

function SlidesForm({ presentationId, stored, onClose }: SlidesFormProps) {
  const t = useT();
  const [edited, edit] = useState(() => beginEditing(stored));
  // Follows the first save when the dialog stays open after it. Without this the next save would
  // again go out without an id, as if for a new presentation.
  const [savedId, setSavedId] = useState(presentationId);
  // Kept here and not in the toolbar because Escape must not close the whole dialog while the
  // picture chooser is open.
  const [choosingPicture, choosePicture] = useState(false);
  // The id of an element that was just added, for the stage to focus. It is a ref, since setting
  // it needs no drawing of its own.
  const toFocus = useRef<string | null>(null);
  const { busy, once } = useOnce();
  const pictures = useLibraryFiles('image');
  const themes = useStudio(({ state }) => state?.themes) ?? [];
  const { draft } = edited;
  const theme = themeFor(themes, draft.themeId);
  // Where no theme is found for the draft, slides without a background of their own stand on that
  // of the default theme.
  const ground = theme?.def.background ?? DEFAULT_THEME_DEF.background;
  const chosen = chosenElement(edited);
  // What is still being typed counts as well.
  const { changed } = endTyping(edited);
  // Compares the drafts by identity, so it relies on changes making a new draft object and on
  // endTyping returning the same one when nothing is being typed. It goes through useLatest
  // because save asks after waiting, when its own edited is out of date.
  const isPresent = useLatest((sent: SlidesDraft) => endTyping(edited).draft === sent);

  // Ends the typing first, then sends exactly the draft that was put into the state, so that
  // isPresent can recognise it afterwards. A null id adds nothing to what is sent, which makes it
  // a new presentation.
  async function save() {
    const ended = endTyping(edited);
    edit(ended);
    let id = savedId;
    const saved = await once(async () => {
      id = await orv.presentations.save({ ...(id !== null && { id }), ...ended.draft });
    });
    // When the save did not go through, the dialog stays open with the draft and savedId as they
    // were, so it can be tried again.
    if (!saved) return;
    notify(t('slideEditor.saved', { title: ended.draft.title.trim() }));
    // The operator may have gone on while it was stored.
    if (isPresent(ended.draft)) onClose();
    else setSavedId(id);
  }

  // Serves both the toolbar and the shortcut for a copy. The id is noted before the edit, so that
  // it is already there when the new element is drawn.
  function add(element: SlideElement) {
    if (!mayAddElement(edited)) return;
    toFocus.current = element.id;
    edit((now) => withNewElement(now, element));
    announce(t('slideEditor.added', { element: describeSlideElement(t, element) }));
  }
  function remove() {
    // chosen belongs to this drawing, so the element can still be described after the step that
    // removes it.
    if (!chosen) return;
    edit((now) => withoutElement(now, chosen.id));
    announce(t('slideEditor.removed', { element: describeSlideKind(t, chosen) }));
  }
  function change(action: CanvasAction) {
    if (!chosen) return;
    if (action.kind === 'delete') return remove();
    // Worked out once, outside the step, so that the numbers spoken below are those of the box
    // handed to withBox.
    const box = applyBoxAction(chosen.box, action, LIMITS);
    edit((now) => withBox(now, chosen.id, box));
    announce(
      action.kind === 'move'
        ? t('slideEditor.movedTo', { x: whole(box.x), y: whole(box.y) })
        : t('slideEditor.sizedTo', { w: whole(box.w), h: whole(box.h) }),
    );
  }

  /** What is pressed anywhere in the dialog, unless a control of it has a use for the key. */
  function press(event: KeyboardEvent) {
    const { target, currentTarget, shiftKey, altKey } = event;
    // A dialog that was opened from this one has its own keys.
    if (!(target instanceof Element) || target.closest('dialog')?.parentElement !== currentTarget) return;
    // What is being dragged would be missing in what is saved.
    if (document.body.matches('.dragging')) return event.preventDefault();
    // Comes before the test for text fields, so that saving works while typing too. The default is
    // prevented because the browser has a use of its own for the key.
    if (isSave(event)) {
      event.preventDefault();
      void save();
      return;
    }
    // A control that has dealt with a key has prevented its default by now. In a text field, undo,
    // arrows and delete belong to the text and not to the slide.
    if (event.isDefaultPrevented() || target.matches('input, textarea, select')) return;
    // Alt is ruled out because AltGr can be reported as Ctrl with Alt while it types a character.
    // Lower case is needed as Shift turns z into Z: Ctrl+Shift+Z arrives as z, and shiftKey then
    // makes it a redo.
    const key = ctrlOf(event) && !altKey ? event.key.toLowerCase() : null;
    // Lists use the arrow keys for themselves, so there is no canvas action inside one. Undo, redo
    // and copy still work there.
    const action = target.closest('ul, [role=listbox]') ? null : canvasAction(event, 1, 10);
    if (key === 'z') edit(shiftKey ? redo : undo);
    else if (key === 'y') edit(redo);
    else if (key === 'd') {
      // With nothing chosen the key is still taken, so that the browser does not set a bookmark.
      if (chosen) add(copyOf(chosen));
    } else if (chosen && action && ['move', 'resize', 'delete'].includes(action.kind)) change(action);
    else return;
    // Reached only by the keys handled above; all others have returned and keep their usual
    // effect.
    event.preventDefault();
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it hears what is pressed anywhere in the dialog
    <div onKeyDown={press}>
      <Modal
        title={savedId === null ? t('slideEditor.newPresentation') : t('slideEditor.editTitle', { title: draft.title })}
        size="full"
        unsaved={changed}
        onClose={onClose}
        escapeCloses={() => !edited.typed && !choosingPicture && !document.activeElement?.matches('[data-element]')}
        footer={
          <>
            <input
              className={`field ${styles.title}`}
              aria-label={t('slideEditor.presentationTitle')}
              placeholder={t('slideEditor.presentationTitle')}
              maxLength={LONGEST_TITLE}
              value={draft.title}
              onChange={({ target }) => edit((now) => withDraft(now, { title: target.value }))}
            />
            <Choice
              label={t('slideEditor.theme')}
              value={draft.themeId}
              options={[
                { value: null, text: t('slideEditor.defaultTheme') },
                ...themes.map(({ id, name }) => ({ value: id, text: name, named: true })),
              ]}
              onChoose={(themeId) => edit((now) => withDraft(now, { themeId }))}
            />
            <SaveButtons
              busy={busy}
              title={LOCAL_KEYS.save.keys[0]}
              onClick={save}
              onClose={() => (changed ? void loseChanges(onClose) : onClose())}
            >
              {t('slideEditor.save')}
            </SaveButtons>
          </>
        }
      >
        <Toolbar
          edited={edited}
          onEdit={edit}
          onAdd={add}
          onRemove={remove}
          fontFamily={theme?.def.text.fontFamily}
          pictures={pictures}
          choosing={choosingPicture}
          onChoosing={choosePicture}
        />
        <div className={styles.columns}>
          <SlideList edited={edited} onEdit={edit} ground={ground} />
          <div className={styles.stage}>
            <Stage edited={edited} onEdit={edit} ground={ground} onAction={change} toFocus={toFocus} />
          </div>
          <Properties edited={edited} onEdit={edit} pictures={pictures} />
        </div>
      </Modal>
    </div>
  );
}
