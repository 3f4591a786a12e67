/*
 * Edits one lower third: its two lines, its look, and whether it is in Preview or on Live. What is
 * typed goes into a local copy, and change passes each new version on to be saved later and, while
 * previewing, to the preview. The sample is drawn from the copy itself, while Preview and Live get
 * the cleaned version. Saving has an order: now before previewing or showing, and drop before
 * deleting.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import type { PlainKey } from '../../../i18n/keys.ts';
import { COMMANDS } from '../../../shared/app/commands.ts';
import { cleanLowerThird, type LowerThird, type LowerThirdStyle } from '../../../shared/library/lowerThirds.ts';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { firstClick } from '../../kit/firstClick.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { ask } from '../../kit/modals/questions.ts';
import { setLowerThirdPreview, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { hideFromLive, isOnLive, lowerThirdContent, previewLowerThird, showOnLive, updatePreviewed } from '../../live/lowerThirds.ts';
import { SlideCanvas } from '../../live/thumbnails/SlideCanvas.tsx';
import styles from './Editor.module.css';
import { LookFields } from './LookFields.tsx';
import { changeSaved } from './savedLowerThirds.ts';
import { useSaving } from './useSaving.ts';

const KEY = COMMANDS.lowerThird.keys[0];
const LONGEST_LINE = 200;

interface EditorProps {
  /** As the library holds it. What is typed here stays, whatever happens to it there. */
  lowerThird: LowerThird;
  /** Made just now: its name is the next thing to type. */
  isNew: boolean;
}

export function Editor({ lowerThird, isNew }: EditorProps) {
  const t = useT();
  // Just the first value: a later lowerThird in the props does not replace what is typed. To edit
  // another one, the editor has to be mounted afresh, for example with another key.
  const [copy, setCopy] = useState(lowerThird);
  const saving = useSaving();
  const firstLine = useRef<HTMLInputElement>(null);
  // Compared by the library's version, not by the copy being typed.
  const live = useStudio(({ state }) => state !== null && isOnLive(lowerThird, state.layers));
  // Any lower third, not just this one, so Hide also works for one that was shown from elsewhere.
  const anyLive = useStudio(({ state }) => Boolean(state?.layers.lowerThird));
  const previewing = useStudio(({ lowerThirdPreview }) => lowerThirdPreview !== null);
  // As it will be in the library: its row then knows it again on Live.
  const whole = cleanLowerThird(copy);

  // Before the browser paints, so the made-up name is already selected when it is first seen.
  useLayoutEffect(() => {
    if (isNew) firstLine.current?.select();
  }, [isNew]);

  // The new version is built once and handed on directly, since `copy` keeps its old value until
  // the next render.
  function change(changes: Partial<LowerThird>) {
    const changed = { ...copy, ...changes };
    setCopy(changed);
    saving.later(changed);
    if (previewing) updatePreviewed(changed);
  }
  // change merges just the top level, so the style has to be filled up here; { x: 0.2 } alone
  // would lose the other style fields.
  const changeStyle = (changes: Partial<LowerThirdStyle>) => change({ style: { ...copy.style, ...changes } });

  // A switch: a second press ends the preview. Ending it works even when the lines no longer make
  // a whole lower third.
  function preview() {
    saving.now();
    if (previewing) setLowerThirdPreview(null);
    else if (whole) previewLowerThird(whole);
  }
  function show() {
    saving.now();
    if (whole) void showOnLive(whole);
  }
  async function remove() {
    // The question uses the name the library knows, not one that is half typed. Anything but a yes
    // leaves everything as it is, including the save that is due.
    if (!(await ask(t('resources.ltDeleteConfirm', { name: lowerThird.line1 })))) return;
    // Before the item is taken out, so that no typed change is left waiting for something that is
    // gone.
    saving.drop();
    setLowerThirdPreview(null);
    // Filtered by id from the list that changeSaved passes in, so the other lower thirds stay as
    // they are saved.
    await changeSaved((saved) => saved.filter(({ id }) => id !== lowerThird.id));
  }

  // Whoever types a name and shows it does not mean the example under it.
  const example = t('resources.ltNewLine2');
  const asMade = isNew && copy.line2 === example;
  // The order of the spread matters. While the example is untouched, typing "A" in line1 sends an
  // empty line2 and "A"; typing "B" in line2 sends "B", because the named field comes last and
  // wins. After either, line2 is no longer the example and asMade is false.
  const line = (name: 'line1' | 'line2', label: PlainKey) => (
    <Labelled label={t(label)}>
      <input
        ref={name === 'line1' ? firstLine : undefined}
        className="field"
        maxLength={LONGEST_LINE}
        placeholder={name === 'line2' ? example : undefined}
        value={copy[name]}
        onChange={({ target }) => change({ ...(asMade && { line2: '' }), [name]: target.value })}
      />
    </Labelled>
  );
  return (
    <div className={`scroll ${styles.editor}`}>
      <div className={styles.lines}>
        {line('line1', 'resources.ltLine1')}
        {line('line2', 'resources.ltLine2')}
      </div>
      <div className={styles.sample}>
        <SlideCanvas
          transparent
          monitor
          label={t('resources.ltSample')}
          layers={{ lowerThird: lowerThirdContent({ ...copy, line1: copy.line1.trim() ? copy.line1 : ' ' }) }}
        />
      </div>
      <div className={styles.actions}>
        <button
          type="button"
          className="button"
          aria-pressed={previewing}
          title={t('resources.ltPreviewHint')}
          disabled={!whole && !previewing}
          onClick={firstClick(preview)}
        >
          {t(previewing ? 'resources.ltStopPreview' : 'resources.ltPreview')}
        </button>
        <button type="button" className="button" title={t('resources.ltShowHint', { key: KEY })} disabled={!whole} onClick={show}>
          {t('resources.ltShow')}
        </button>
        <button type="button" className="button" title={t('resources.ltHideHint', { key: KEY })} disabled={!anyLive} onClick={hideFromLive}>
          {t('resources.ltHide')}
        </button>
        <button type="button" className="button quiet danger" onClick={remove}>
          <Icon name="trash" />
          {t('resources.ltDelete')}
        </button>
        {live && <span className="badge on-air">{t('resources.ltOnLive')}</span>}
      </div>
      <LookFields style={copy.style} onChange={changeStyle} />
    </div>
  );
}
