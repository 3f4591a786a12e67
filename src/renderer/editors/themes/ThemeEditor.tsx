/*
 * Shows the dialog in which a theme is made or changed, with a live preview beside the fields. The
 * name and the definition are drafts in local state, begun from the stored theme or the defaults;
 * WordFields and SlideFields both edit the one draft, and the preview layers are worked out from
 * it. The state called saved remembers what was last stored, which decides the title, the warning
 * about unsaved changes and whether a save makes a new theme or replaces one. Saving goes through
 * once, whether by the button or by the keyboard.
 */
import { type KeyboardEvent, useMemo, useState } from 'react';
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import { SAMPLE_CONTENT } from '../../../shared/library/templateSamples.ts';
import { DEFAULT_THEME_DEF, type Theme } from '../../../shared/library/themes.ts';
import { Radios } from '../../kit/fields/Radios.tsx';
import { Modal } from '../../kit/modals/Modal.tsx';
import { SaveButtons } from '../../kit/modals/SaveButtons.tsx';
import { notify, useStudio } from '../../kit/studio.ts';
import { useLatest } from '../../kit/useLatest.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { getT, useT } from '../../kit/useT.ts';
import { themeLayers } from '../../live/themeLayers.ts';
import { SlideCanvas } from '../../live/thumbnails/SlideCanvas.tsx';
import { Column, Columns } from '../Columns.tsx';
import { editorKey } from '../editorKey.ts';
import { NameField } from '../looks/NameField.tsx';
import { SAMPLES } from './choices.ts';
import { SlideFields } from './SlideFields.tsx';
import styles from './ThemeEditor.module.css';
import { WordFields } from './WordFields.tsx';

interface ThemeEditorProps {
  /** Null begins a new theme. */
  themeId: string | null;
  onClose: () => void;
}

/**
 * Taken from the keys of SAMPLES, so a new sample there also demands an entry in CREDITS.
 */
type Sample = keyof typeof SAMPLES;
const SAMPLE_NAMES = [
  { value: 'lyrics', label: 'themeEditor.lyrics' },
  { value: 'scripture', label: 'themeEditor.scripture' },
] as const;
const { label: REFERENCE, sublabel: VERSION } = SAMPLE_CONTENT.scripture;
/** The line under the sample words; without one, that of the song. */
const CREDITS: Record<Sample, string | undefined> = { lyrics: undefined, scripture: `${REFERENCE} (${VERSION})` };

/** How slides of words look. Nobody sees a change before it is saved. */
export function ThemeEditor({ themeId, onClose }: ThemeEditorProps) {
  const t = useT();
  // The function runs at the first render only: a later change of the stored theme does not
  // overwrite the draft.
  const [saved, setSaved] = useState(() => openTheme(themeId));
  const [name, setName] = useState(saved.name);
  const [def, setDef] = useState(saved.def);
  const [sample, setSample] = useState<Sample>('lyrics');
  const layers = useMemo(() => themeLayers(def, SAMPLES[sample], CREDITS[sample]), [def, sample]);
  const { busy, once } = useOnce();
  // Compared as text, because each edit makes new objects: a size that goes from 80 to 90 and back
  // counts as unchanged again.
  const present = JSON.stringify([name, def]);
  // Asks about the newest render, while save still holds the text from the moment it was called.
  const isStill = useLatest((sent: string) => present === sent);

  async function save() {
    const done = await once(async () => {
      // A new theme is sent without an id, and the answer supplies it.
      const id = await orv.themes.save({ ...(saved.id !== null && { id: saved.id }), name, def });
      // Keeps the id, so that a second save changes the same theme instead of adding another. It
      // stores what was sent, not the present draft, so later edits still count as unsaved.
      setSaved({ id, name, def });
    });
    // Without a finished save there is no message, and the dialog stays open with its draft.
    if (!done) return;
    notify(t('themeEditor.saved', { name }));
    // What was changed meanwhile is still to be saved.
    if (isStill(present)) onClose();
  }
  function press(event: KeyboardEvent) {
    if (editorKey(event) !== 'save') return;
    event.preventDefault();
    // A key held down repeats its event. The default is prevented for the repeats too, but only
    // the first press saves.
    if (!event.repeat) void save();
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it hears what is pressed anywhere in the dialog
    <div onKeyDown={press}>
      <Modal
        title={saved.id === null ? t('themeEditor.newTheme') : t('themeEditor.editTitle', { name: saved.name })}
        size="full"
        unsaved={present !== JSON.stringify([saved.name, saved.def])}
        onClose={onClose}
        footer={
          <>
            <span />
            <SaveButtons busy={busy} title={LOCAL_KEYS.save.keys[0]} onClick={save} onClose={onClose}>
              {t('themeEditor.save')}
            </SaveButtons>
          </>
        }
      >
        <Columns widths="minmax(0, 1fr) minmax(0, 1.2fr)">
          <Column>
            <NameField label={t('themeEditor.name')} spoken={t('themeEditor.themeName')} value={name} onChange={setName} />
            <WordFields theme={def} onChange={setDef} />
          </Column>
          <div className={styles.look}>
            <div className={styles.preview}>
              <SlideCanvas layers={layers} label={t('themeEditor.preview')} monitor />
            </div>
            <div className={styles.line}>
              <Radios label={t('themeEditor.preview')} value={sample} options={SAMPLE_NAMES} onChange={setSample} />
            </div>
            <Column>
              <SlideFields theme={def} onChange={setDef} />
            </Column>
          </div>
        </Columns>
      </Modal>
    </div>
  );
}

/** One that is gone, or none, begins a new theme, whose id is null. */
function openTheme(id: string | null): Pick<Theme, 'name' | 'def'> & { id: string | null } {
  const theme = useStudio.getState().state?.themes.find((stored) => stored.id === id);
  return theme ?? { id: null, name: getT()('themeEditor.newTheme'), def: DEFAULT_THEME_DEF };
}
