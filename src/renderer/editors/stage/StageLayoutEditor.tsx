/*
 * Edits stage layouts in a full-size dialog: a list on the left, the canvas in the middle, fields
 * on the right. What is shown is the unsaved edits if there are any, otherwise the library's copy,
 * otherwise the default. Canvas, fields and keys all hand back a whole new definition, which
 * becomes the edits; nothing reaches the library until save. The chosen widget is kept only as an
 * id and looked up in the definition at each render, so both must be changed together when a
 * widget comes or goes.
 */
import { type KeyboardEvent, useRef, useState } from 'react';
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import {
  BAND_STAGE_LAYOUT,
  DEFAULT_STAGE_LAYOUT,
  LONGEST_LAYOUT_NAME,
  MOST_WIDGETS,
  STAGE_WIDGET_KEYS,
  type StageLayout,
  type StageLayoutDef,
  type StageWidgetKind,
} from '../../../shared/library/stageLayouts.ts';
import { applyBoxAction, canvasAction } from '../../kit/canvasKeys.ts';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { Modal } from '../../kit/modals/Modal.tsx';
import { loseChanges } from '../../kit/modals/questions.ts';
import { SaveButtons } from '../../kit/modals/SaveButtons.tsx';
import { announce } from '../../kit/speech/announce.ts';
import { notify, useStudio } from '../../kit/studio.ts';
import { inPercent } from '../../kit/texts.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import { Column, Columns } from '../Columns.tsx';
import { editorKey } from '../editorKey.ts';
import { AddWidget } from './AddWidget.tsx';
import { LayoutList } from './LayoutList.tsx';
import { StageCanvas } from './StageCanvas.tsx';
import styles from './StageLayoutEditor.module.css';
import { WidgetFields } from './WidgetFields.tsx';
import { LIMITS, newWidget, STEP, withWidget } from './widgets.ts';

interface StageLayoutEditorProps {
  /** Null opens the first one that there is. */
  layoutId: string | null;
  onClose: () => void;
}

/**
 * The part of a layout that is edited here; its id is kept apart, in Opened.
 */
type Design = Pick<StageLayout, 'name' | 'def'>;

/**
 * What the dialog has open. With edits and begun both null it is the library's copy, with both the
 * same object it is a new layout that nobody touched, and with two different values there is
 * something to lose.
 */
interface Opened {
  /** Null for one that is not in the library. */
  layoutId: string | null;
  /** Null while it is as the library has it. */
  edits: Design | null;
  /** What a new layout began with: nothing is lost when nobody touched it. */
  begun: Design | null;
}

/**
 * In percent of the screen, like STEP: ten times its 0.5.
 */
const STEP_WITH_CTRL = 5;

/** The layouts that stage screens choose from. A screen changes when its layout is saved. */
export function StageLayoutEditor({ layoutId, onClose }: StageLayoutEditorProps) {
  const t = useT();
  // Empty as long as there is no state from the studio.
  const layouts = useStudio(({ state }) => state?.stageLayouts) ?? [];
  // Worked out on the first render only. A layoutId that changes later does not switch the open
  // layout; that goes through leaveFor.
  const [opened, setOpened] = useState<Opened>(() => asStored(layoutId ?? layouts[0]?.id ?? null));
  const [selectedId, select] = useState<string | null>(null);
  // Shared with StageCanvas, so that the focus can be put on the canvas when the focused widget
  // goes away or is let go.
  const canvas = useRef<HTMLDivElement>(null);
  // Saving and removing go through the same once, and busy is shown at the save button.
  const { busy, once } = useOnce();

  // Undefined for a new layout, and also when the open one is no longer in the library. Saving
  // then sends no id.
  const stored = layouts.find(({ id }) => id === opened.layoutId);
  const design: Design = opened.edits ?? stored ?? { name: t('stageEditor.newName'), def: DEFAULT_STAGE_LAYOUT };
  const { name, def } = design;
  // Undefined when the id belongs to no widget of this definition, so an outdated id does no harm.
  const selected = def.widgets.find(({ id }) => id === selectedId);
  // Compares objects, not contents. Typing a letter into the name and deleting it again still
  // counts as unsaved, because each edit makes a new object.
  const unsaved = opened.edits !== opened.begun;

  // Leaves layoutId and begun alone, so a new layout stays new while it is edited.
  const setEdits = (edits: Design | null) => setOpened((now) => ({ ...now, edits }));
  const change = (changed: StageLayoutDef) => setEdits({ name, def: changed });
  const widgetName = (kind: StageWidgetKind) => t(STAGE_WIDGET_KEYS[kind]);

  // Every switch to another layout by the user comes through here. The selection is cleared along
  // with it, because ids such as clock1 can occur in more than one layout.
  function leaveFor(next: Opened) {
    const go = () => {
      setOpened(next);
      select(null);
    };
    // With unsaved edits the switch is handed to loseChanges instead of being made here.
    if (unsaved) void loseChanges(go);
    else go();
  }
  // The same object goes in as edits and as begun: that keeps unsaved false, while edits that are
  // not null let the new layout be saved untouched.
  function begin(fresh: Design) {
    leaveFor({ layoutId: null, edits: fresh, begun: fresh });
  }

  async function save() {
    // A name of nothing but spaces is replaced by the default one. The trimmed title is what is
    // stored and announced.
    const title = name.trim() || t('stageEditor.defaultName');
    let id = '';
    // The id is set inside the callback, so it is to be read only after the check of saved below.
    const saved = await once(async () => {
      // The id is sent only for a layout that the library has; spreading undefined adds nothing.
      id = await orv.stageLayouts.save({ ...(stored && { id: stored.id }), name: title, def });
    });
    if (!saved) return;
    notify(t('stageEditor.saved', { name: title }));
    setOpened((now) => {
      // Another layout may have been opened during the wait. Two new layouts both have a null
      // layoutId, so begun has to tell them apart.
      if (now.layoutId !== opened.layoutId || now.begun !== opened.begun) return now;
      // What was changed meanwhile is still to be saved.
      return { layoutId: id, begun: null, edits: now.edits === opened.edits ? null : now.edits };
    });
  }
  async function removeLayout({ id }: StageLayout) {
    // When the removal does not go through, the open layout and the selection stay as they are.
    if (!(await once(() => orv.stageLayouts.remove(id)))) return;
    // The list from this render may still hold the removed layout, so it is skipped. Of A, B and
    // C, removing A opens B and removing B opens A; with none left the id is null and the default
    // design is shown.
    const next = asStored(layouts.find((other) => other.id !== id)?.id ?? null);
    // Switches only if the removed layout is still the open one after the wait.
    setOpened((now) => (now.layoutId === id ? next : now));
    select(null);
  }

  function addWidget(kind: StageWidgetKind) {
    // The ids in use are passed along so that the new one is unique within the layout: with clock1
    // and clock3 taken, a clock becomes clock2.
    const widget = newWidget(kind, new Set(def.widgets.map(({ id }) => id)));
    // Appended at the end, so the order of the others stays. MOST_WIDGETS is not checked here;
    // AddWidget disables its buttons instead.
    change({ ...def, widgets: [...def.widgets, widget] });
    select(widget.id);
    announce(t('stageEditor.added', { widget: widgetName(kind) }));
  }
  function removeWidget() {
    if (!selected) return;
    // Comparing by object works because selected was found in this same def.
    change({ ...def, widgets: def.widgets.filter((widget) => widget !== selected) });
    select(null);
    // The box or button that had the focus disappears with the widget. The canvas takes the focus,
    // which keeps the keys within the dialog.
    canvas.current?.focus();
    announce(t('stageEditor.removed', { widget: widgetName(selected.kind) }));
  }

  /** What is pressed anywhere in the dialog, unless a control of it has a use for the key. */
  function press(event: KeyboardEvent) {
    const { target } = event;
    // What is being dragged is on its way.
    if (document.body.matches('.dragging')) return event.preventDefault();
    // Comes before the check for fields below, so that saving also works while a name is typed. A
    // key that is held down saves once, but its default is prevented each time.
    if (editorKey(event) === 'save') {
      event.preventDefault();
      if (!event.repeat) void save();
      return;
    }
    // Fields and radio buttons need arrows and Delete for themselves, so their keys are left
    // alone.
    if (!selected || !(target instanceof Element) || target.matches('input, select, textarea, [role=radio]')) return;
    const action = canvasAction(event, STEP, STEP_WITH_CTRL);
    // Letting go counts only with the focus on a widget. Elsewhere the key falls through to the
    // last return, and the dialog can close on Escape.
    if (action?.kind === 'deselect' && isWidget(target)) {
      select(null);
      canvas.current?.focus();
      announce(t('stageEditor.noSelection'));
    } else if (action?.kind === 'delete') removeWidget();
    else if (action?.kind === 'move' || action?.kind === 'resize') {
      // LIMITS holds the box within the screen and at 5 percent or more each way. What is
      // announced is the resulting box, not the step asked for.
      const box = applyBoxAction(selected, action, LIMITS);
      change(withWidget(def, selected.id, box));
      const part = (percent: number) => inPercent(percent, t);
      announce(
        action.kind === 'move'
          ? t('stageEditor.movedTo', { x: part(box.x), y: part(box.y) })
          : t('stageEditor.sizedTo', { w: part(box.w), h: part(box.h) }),
      );
    } else return;
    // Reached only when the key did something here; others keep their usual effect.
    event.preventDefault();
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it hears what is pressed anywhere in the dialog
    <div onKeyDown={press}>
      <Modal
        title={t('stageEditor.title')}
        size="full"
        unsaved={unsaved}
        onClose={onClose}
        escapeCloses={() => !isWidget(document.activeElement)}
        footer={
          <>
            <p className={`hint ${styles.keys}`}>{t('stageEditor.footerHint')}</p>
            <SaveButtons
              busy={busy}
              disabled={opened.edits === null}
              title={LOCAL_KEYS.saveLayout.keys[0]}
              leave={t('common.close')}
              onClick={save}
              onClose={() => (unsaved ? void loseChanges(onClose) : onClose())}
            >
              {t('stageEditor.save')}
            </SaveButtons>
          </>
        }
      >
        <Columns widths="192px minmax(0, 1fr) 272px">
          <Column>
            <LayoutList
              layouts={layouts}
              current={stored}
              onOpen={(id) => leaveFor(asStored(id))}
              onRemove={removeLayout}
              onNewStandard={() => begin({ name: t('stageEditor.standardName'), def: DEFAULT_STAGE_LAYOUT })}
              onNewBand={() => begin({ name: t('stageEditor.bandName'), def: BAND_STAGE_LAYOUT })}
            />
          </Column>
          <Column>
            <StageCanvas
              canvas={canvas}
              def={def}
              selectedId={selectedId}
              onSelect={select}
              onChange={change}
              onPutBack={() => setEdits(opened.edits)}
            />
            <AddWidget full={def.widgets.length >= MOST_WIDGETS} onAdd={addWidget} />
          </Column>
          <Column label={t('stageEditor.layoutSettings')}>
            <Labelled label={t('stageEditor.layoutName')}>
              <input
                className="field"
                data-autofocus
                maxLength={LONGEST_LAYOUT_NAME}
                value={name}
                onChange={({ target }) => setEdits({ name: target.value, def })}
              />
            </Labelled>
            <WidgetFields def={def} selected={selected} onChange={change} onRemove={removeWidget} />
            <p className="hint">{t('stageEditor.messagesHint')}</p>
          </Column>
        </Columns>
      </Modal>
    </div>
  );
}

/**
 * Both null means the library's copy is shown and nothing is unsaved.
 */
const asStored = (layoutId: string | null): Opened => ({ layoutId, edits: null, begun: null });

/**
 * StageCanvas puts data-widget on the box of each widget. No element at all counts as no widget.
 */
const isWidget = (element: Element | null): boolean => element?.matches('[data-widget]') ?? false;
