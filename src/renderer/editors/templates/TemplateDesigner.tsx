/*
 * Joins the list of parts, the canvas and the settings of one template in a full-size dialog.
 * `openTemplate` supplies the start, `useHistory` then holds the template with its undo steps, and
 * the columns read `template` and change it through `edits`. The name and the use tick are kept
 * outside that history, so undo leaves them alone, yet `useSaving` compares and saves them
 * together with the template. The selected part links the columns: the list and the canvas set it,
 * and the right column shows its settings.
 */
import { type KeyboardEvent, useMemo, useState } from 'react';
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import { SAMPLE_CONTENT } from '../../../shared/library/templateSamples.ts';
import type { TemplateKind } from '../../../shared/library/templates.ts';
import { KIND_NAMES } from '../../kit/design/templateNames.ts';
import type { BuiltDialog, DialogRequest } from '../../kit/dialogRequest.ts';
import { Check } from '../../kit/fields/Check.tsx';
import { Radios } from '../../kit/fields/Radios.tsx';
import { Modal } from '../../kit/modals/Modal.tsx';
import { useT } from '../../kit/useT.ts';
import { Column, Columns } from '../Columns.tsx';
import { editorKey } from '../editorKey.ts';
import { NameField } from '../looks/NameField.tsx';
import { DesignCanvas } from './DesignCanvas.tsx';
import { FieldProperties } from './FieldProperties.tsx';
import { LONG } from './lowerThird.ts';
import { openTemplate } from './openTemplate.ts';
import { PanelProperties } from './PanelProperties.tsx';
import { PartList } from './PartList.tsx';
import styles from './TemplateDesigner.module.css';
import { type Part, withUsualLayout } from './templateEdits.ts';
import { useDraft } from './useDraft.ts';
import { useHistory } from './useHistory.ts';
import { useSaving } from './useSaving.ts';

interface TemplateDesignerProps {
  /** Null begins a new template. */
  themeId: string | null;
  /**
   * Decides the kind of a new template, also when `themeId` is not found; a stored one keeps the
   * kind of its own layout.
   */
  templateKind: TemplateKind;
  onClose: () => void;
  /** Another dialog takes the place of this one. */
  onLeave: (next: DialogRequest<BuiltDialog>) => void;
}

/**
 * The values are the `isLong` state itself, so the radios can set it without a conversion.
 */
const SAMPLES = [
  { value: false, label: 'designer.sampleShort' },
  { value: true, label: 'designer.sampleLong' },
] as const;
/**
 * Taken by position: the first key is for undo, the second for redo. Here they only fill the
 * button hints; presses are interpreted by `editorKey`.
 */
const [UNDO_KEY, REDO_KEY] = LOCAL_KEYS.editorUndo.keys;

/** Where a lower third is designed. Preview follows; Live keeps its look until it is told to take the new one. */
export function TemplateDesigner({ themeId, templateKind, onClose, onLeave }: TemplateDesignerProps) {
  const t = useT();
  // Runs on the first render only. Later renders, even with other props, do not open the template
  // again over what has been edited, so another template needs a fresh mount.
  const [opened] = useState(() => openTemplate(themeId, templateKind));
  const { history, edits } = useHistory(opened.template);
  // This is the history's present entry, so an undo or redo changes at once what is drawn, what
  // counts as unsaved and what a save would write.
  const template = history.present;
  const [name, setName] = useState(opened.name);
  const [isUsed, setUsed] = useState(opened.isUsed);
  // `opened` never changes, while `saved` moves on with each save and gets an id after the first
  // one. The title and the draft therefore go by `saved`.
  const { saved, busy, unsaved, save, duplicate } = useSaving(opened, { name, template, isUsed }, onLeave);
  // While the id is null no draft is sent, so a new template reaches Preview only after it has
  // been saved.
  useDraft(saved.id, template);

  // Begins on a field, so the right column opens with the field's settings and not those of the
  // band.
  const [selected, select] = useState<Part>('body');
  const [isLong, setLong] = useState(false);
  const [guides, setGuides] = useState(true);

  // Read from the template and not from `templateKind`, since a stored template may be of another
  // kind than the one asked for.
  const { kind } = template.layout;
  // The long sample replaces the body alone; the other words stay those of the usual sample. The
  // memo keeps the same object until the kind or the choice changes, so other edits do not hand
  // the canvas new content.
  const content = useMemo(() => ({ ...SAMPLE_CONTENT[kind], ...(isLong && { body: LONG[kind] }) }), [kind, isLong]);
  const kindName = t(KIND_NAMES[kind]);

  function press(event: KeyboardEvent) {
    const wanted = editorKey(event);
    // Keys that mean nothing to the editor pass on untouched, so typing in the fields works as
    // usual.
    if (!wanted) return;
    // Keeps the browser from also acting on the key, with its own undo in a text field for
    // example. It comes before the repeat check, so a held save key is held back too.
    event.preventDefault();
    // Apart from 'save', the wanted word is itself the name of a method on `edits`, so 'undo'
    // calls `edits.undo()`. Holding the key down repeats such a step, but saves just once.
    if (wanted !== 'save') edits[wanted]();
    else if (!event.repeat) void save(false);
  }

  // `FieldProperties` has the selected part as its key, so choosing another field mounts it anew
  // and no local state carries over from the field before. Save and apply run the same `save`;
  // only the flag for Live differs.
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it hears what is pressed anywhere in the dialog
    <div onKeyDown={press}>
      <Modal
        title={saved.id === null ? t('designer.newTitle', { kind: kindName }) : t('designer.editTitle', { name: saved.name })}
        size="full"
        unsaved={unsaved}
        onClose={onClose}
        footer={
          <>
            <div className={styles.other}>
              <button type="button" className="button large" onClick={duplicate}>
                {t('designer.duplicate')}
              </button>
              <button type="button" className="button large" onClick={() => edits.change(withUsualLayout)}>
                {t('designer.resetTemplate')}
              </button>
              <span className="hint">{t('designer.liveHint')}</span>
            </div>
            <button type="button" className="button large" onClick={onClose}>
              {t('common.cancel')}
            </button>
            <button type="button" className="button large" title={LOCAL_KEYS.save.keys[0]} aria-busy={busy} onClick={() => save(false)}>
              {t('designer.save')}
            </button>
            <button type="button" className="button large main" aria-busy={busy} onClick={() => save(true)}>
              {t('designer.applyToLive')}
            </button>
          </>
        }
      >
        <Columns widths="184px minmax(0, 1fr) 320px">
          <Column>
            <NameField label={t('designer.name')} spoken={t('designer.templateName')} value={name} onChange={setName} />
            <Check className={styles.use} checked={isUsed} onChange={setUsed}>
              {t('designer.useFor', { kind: kindName })}
            </Check>
            <PartList template={template} selected={selected} onSelect={select} edits={edits} />
            <div className={styles.steps}>
              <button
                type="button"
                className="button"
                title={t('designer.undoHint', { key: UNDO_KEY })}
                disabled={history.past.length === 0}
                onClick={edits.undo}
              >
                {t('designer.undo')}
              </button>
              <button
                type="button"
                className="button"
                title={t('designer.redoHint', { key: REDO_KEY })}
                disabled={history.future.length === 0}
                onClick={edits.redo}
              >
                {t('designer.redo')}
              </button>
            </div>
          </Column>
          <Column>
            <DesignCanvas template={template} content={content} selected={selected} guides={guides} onSelect={select} edits={edits} />
            <div className={styles.tools}>
              <span className="hint">{t('designer.sample')}</span>
              <Radios label={t('designer.sample')} value={isLong} options={SAMPLES} onChange={setLong} />
              <Check checked={guides} onChange={setGuides}>
                {t('designer.safeGuides')}
              </Check>
            </div>
            <p className="hint">{t('designer.canvasHint')}</p>
          </Column>
          <Column label={t('designer.properties')}>
            {selected === 'panel' ? (
              <PanelProperties template={template} edits={edits} />
            ) : (
              <FieldProperties key={selected} template={template} name={selected} edits={edits} />
            )}
          </Column>
        </Columns>
      </Modal>
    </div>
  );
}
