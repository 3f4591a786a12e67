/*
 * Edits all of a theme but its words: background, graphic, margins and transition. The theme comes
 * in as a prop and is never changed in place; a control sends a function through onChange that
 * makes the next theme from the current one. The lists of pictures and films are fetched once here
 * and shared, the pictures by both the background and the graphic. Some controls appear only for
 * certain values, such as the placing of a picture or the length of a transition.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { ThemeDef } from '../../../shared/library/themes.ts';
import { Choice } from '../../kit/fields/Choice.tsx';
import { FieldRow } from '../../kit/fields/FieldRow.tsx';
import { SliderField } from '../../kit/fields/SliderField.tsx';
import { usePresentFiles } from '../../kit/media/usePresentFiles.ts';
import { useT } from '../../kit/useT.ts';
import { BackgroundPicture } from '../../live/placing/BackgroundPicture.tsx';
import { themeLayers } from '../../live/themeLayers.ts';
import { FileChoice } from '../looks/FileChoice.tsx';
import { withPicture } from '../looks/withPicture.ts';
import { BackgroundFields } from './BackgroundFields.tsx';
import { PLACES, SIDES } from './choices.ts';
import styles from './ThemeEditor.module.css';
import type { ThemeFieldsProps } from './WordFields.tsx';

/**
 * The order of the choices on the screen. The texts are keys and are translated at each render, so
 * that they follow the language.
 */
const TRANSITIONS: readonly { value: ThemeDef['transition']['type']; text: PlainKey }[] = [
  { value: 'cut', text: 'themeEditor.cut' },
  { value: 'fade', text: 'themeEditor.fade' },
  { value: 'slide-left', text: 'themeEditor.slide' },
  { value: 'scale', text: 'themeEditor.zoom' },
];

/** What is around the words: the background, a picture over it, the margins, and how one slide follows another. */
export function SlideFields({ theme, onChange }: ThemeFieldsProps) {
  const t = useT();
  const { background, graphic, safeArea, transition } = theme;
  // The files that this theme refers to: null when the background is a colour, undefined when
  // there is no graphic. Both calls below get both ids, whatever their kind.
  const used = [background.kind === 'color' ? null : background.mediaId, graphic?.mediaId];
  const pictures = usePresentFiles('image', used);
  const films = usePresentFiles('video', used);
  // Merges at the top level only, so a nested part must be given whole. With margins of top 70,
  // right 4, bottom 8 and left 6, a left slider moved to 10 sends all four sides; sending left
  // alone would lose the other three.
  const set = (changes: Partial<ThemeDef>) => onChange((now) => ({ ...now, ...changes }));
  // A change of transition type spreads the old transition first, so durationMs outlives a switch
  // to a cut, where its slider is hidden: 600 ms is still there when a fade is chosen again.
  return (
    <>
      <h3>{t('themeEditor.background')}</h3>
      <BackgroundFields background={background} pictures={pictures} films={films} onChange={(next) => set({ background: next })} />
      {background.kind === 'image' && (
        <div className={styles.line}>
          <BackgroundPicture
            background={background}
            name={pictures.find(({ id }) => id === background.mediaId)?.fileName ?? ''}
            backdrop={themeLayers(theme)}
            onChange={(next) => set({ background: next })}
          />
        </div>
      )}

      <h3>{t('themeEditor.graphic')}</h3>
      <p className="hint">{t('themeEditor.graphicHint')}</p>
      <FileChoice
        label={t('themeEditor.graphic')}
        files={pictures}
        none={t('themeEditor.graphicNone')}
        chosen={graphic?.mediaId ?? null}
        onChoose={(file) => onChange((now) => withPicture(now, file?.id ?? null))}
      />
      {pictures.length === 0 && <p className="hint">{t('themeEditor.addImageFirst')}</p>}

      <h3>{t('themeEditor.safeArea')}</h3>
      <FieldRow label={t('themeEditor.placeWords')}>
        {PLACES.map(({ label, safeArea: next }) => (
          <button key={label} type="button" className="button small" onClick={() => set({ safeArea: next })}>
            {t(label)}
          </button>
        ))}
      </FieldRow>
      {SIDES.map(({ side, label }) => (
        <SliderField
          key={side}
          label={t(label)}
          value={safeArea[side]}
          most={85}
          unit="%"
          onChange={(percent) => set({ safeArea: { ...safeArea, [side]: percent } })}
        />
      ))}

      <h3>{t('themeEditor.transitionHeading')}</h3>
      <FieldRow label={t('themeEditor.transition')}>
        <Choice
          label={t('themeEditor.transition')}
          value={transition.type}
          options={TRANSITIONS.map(({ value, text }) => ({ value, text: t(text) }))}
          onChoose={(type) => set({ transition: { ...transition, type } })}
        />
      </FieldRow>
      {transition.type !== 'cut' && (
        <SliderField
          label={t('themeEditor.length')}
          value={transition.durationMs}
          least={100}
          most={2000}
          step={50}
          unit="ms"
          onChange={(durationMs) => set({ transition: { ...transition, durationMs } })}
        />
      )}
    </>
  );
}
