/*
 * Lets the operator make content for one layer and send it to the screens. The kinds on offer come
 * from LAYER_TAKES, and the chosen kind decides which fields are drawn. Submitting runs show,
 * which asks content for the finished value, sets it on the layer and then closes the editor. Text
 * and colour are ready at once, while an image or a video first waits for the system's file
 * dialog, so show has to check that the form is still there afterwards.
 */
import { type FormEvent, useLayoutEffect, useRef, useState } from 'react';
import type { OutsideFile } from '../../../../bridge/calls/media.ts';
import type { LayerContent, LayerId } from '../../../../shared/show/layers.ts';
import { Check } from '../../../kit/fields/Check.tsx';
import { Choice } from '../../../kit/fields/Choice.tsx';
import { ColorPicker } from '../../../kit/fields/ColorPicker.tsx';
import { Radios } from '../../../kit/fields/Radios.tsx';
import { TextArea } from '../../../kit/fields/TextArea.tsx';
import { useLatest } from '../../../kit/useLatest.ts';
import { useOnce } from '../../../kit/useOnce.ts';
import { useT } from '../../../kit/useT.ts';
import { type HandKind, KIND_LABEL, LAYER_TAKES, usualFit } from './kinds.ts';
import styles from './LayersPanel.module.css';

const BLACK = '#000000';
const USUAL_COLOR = '#26243c';

/** Something of the operator's own for that layer, sent to the screens at once. */
export function LayerEditor({ layer, onClose }: { layer: LayerId; onClose: () => void }) {
  const t = useT();
  // At least one kind is certain from the type of LAYER_TAKES, so the first can be taken without a
  // check.
  const kinds = LAYER_TAKES[layer];
  const [kind, setKind] = useState<HandKind>(kinds[0]);
  const [text, setText] = useState('');
  // Only the background and the logo take a colour: the logo starts from black, the background
  // from USUAL_COLOR.
  const [color, setColor] = useState(layer === 'logo' ? BLACK : USUAL_COLOR);
  const [fit, setFit] = useState(usualFit(layer));
  const [loop, setLoop] = useState(true);
  const { busy, once } = useOnce();
  // Text of nothing but spaces counts as blank and disables the button; the other kinds can't be
  // blank.
  const blank = kind === 'text' && text.trim() === '';
  // As it is to be shown when the file has been chosen.
  const fileContent = useLatest(
    (file: OutsideFile): LayerContent => (kind === 'video' ? { kind, ...file, fit, loop } : { kind: 'image', ...file, fit }),
  );

  // Null means that no file was picked, and nothing is to be shown. Fit and loop are filled in
  // after the pick, not before it.
  async function content(): Promise<LayerContent | null> {
    if (kind === 'text') return { kind, text };
    if (kind === 'color') return { kind, color };
    const file = await orv.media.pick(kind);
    return file && fileContent(file);
  }
  // The form is keyed by kind, so going on to another kind replaces the element just as closing
  // the editor removes it. That is why isConnected is enough to notice both.
  async function show(event: FormEvent<HTMLFormElement>) {
    event.preventDefault();
    // Has to be read before the first await: React and the browser set currentTarget only while
    // the event is being handled.
    const form = event.currentTarget;
    // Turns true only after the layer has been set, so a cancelled dialog or a failed call leaves
    // the editor open with what was entered.
    let shown = false;
    await once(async () => {
      const made = await content();
      // While the system's dialog was open, the operator may have left the editor, or gone on to another kind.
      if (!made || !form.isConnected) return;
      await orv.layers.set(layer, made);
      shown = true;
    });
    if (shown && form.isConnected) onClose();
  }

  return (
    <div className={styles.editor}>
      {kinds.length > 1 && (
        <Radios
          label={t('layers.kinds')}
          value={kind}
          options={kinds.map((value) => ({ value, label: KIND_LABEL[value] }))}
          onChange={setKind}
        />
      )}
      <form key={kind} className={styles.fields} onSubmit={show}>
        {kind === 'text' && <Words layer={layer} text={text} onChange={setText} />}
        {kind === 'color' && <ColorPicker label={t('layers.colour')} value={color} onChange={setColor} />}
        {(kind === 'image' || kind === 'video') && (
          <Choice
            label={t('layers.fit')}
            value={fit}
            options={[
              { value: 'cover', text: t('layers.fitCover') },
              { value: 'contain', text: t('layers.fitContain') },
            ]}
            onChoose={setFit}
          />
        )}
        {kind === 'video' && (
          <Check checked={loop} onChange={setLoop}>
            {t('layers.loop')}
          </Check>
        )}
        <button
          type="submit"
          className="button main"
          disabled={blank}
          title={blank ? t('layers.textPlaceholder') : undefined}
          aria-busy={busy}
        >
          {t(SHOWS[kind])}
        </button>
        <button type="button" className="button" onClick={onClose}>
          {t('layers.cancel')}
        </button>
      </form>
    </div>
  );
}

/**
 * For an image or a video the button opens the file dialog, so it speaks of choosing. A new
 * HandKind without an entry here fails to compile.
 */
const SHOWS = {
  text: 'layers.show',
  color: 'layers.show',
  image: 'layers.chooseImage',
  video: 'layers.chooseVideo',
} as const satisfies Record<HandKind, string>;

function Words({ layer, text, onChange }: { layer: LayerId; text: string; onChange: (text: string) => void }) {
  const t = useT();
  const field = useRef<HTMLDivElement>(null);
  // The ref is on the wrapper, so the textarea is looked up inside it. As a layout effect with no
  // dependencies it runs once, before the first paint, and typing does not set the focus again.
  useLayoutEffect(() => field.current?.querySelector('textarea')?.focus(), []);
  return (
    <div ref={field} className={styles.words}>
      <TextArea
        rows={3}
        aria-label={t('layers.text')}
        placeholder={t(layer === 'lowerThird' ? 'layers.lowerThirdPlaceholder' : 'layers.textPlaceholder')}
        value={text}
        onChange={onChange}
      />
    </div>
  );
}
