/*
 * Lets the user choose what lies behind a theme's words: a plain colour, a picture or a film.
 * Three buttons switch the kind, and under them stands the control that fits the present kind, a
 * colour field or a list of files. Nothing is kept here: a choice hands a whole background to
 * onChange, and the buttons follow what comes back in as a prop.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { MediaItem } from '../../../shared/library/media.ts';
import type { Background } from '../../../shared/library/themes.ts';
import { ColorField } from '../../kit/fields/ColorField.tsx';
import { useT } from '../../kit/useT.ts';
import { FileChoice } from '../looks/FileChoice.tsx';
import styles from './ThemeEditor.module.css';

const FRESH_COLOR = '#0d0c18';

interface BackgroundFieldsProps {
  background: Background;
  /** Those that can be shown, the newest first. */
  pictures: readonly MediaItem[];
  films: readonly MediaItem[];
  onChange: (background: Background) => void;
}

/** What the words stand on. */
export function BackgroundFields({ background, pictures, films, onChange }: BackgroundFieldsProps) {
  const t = useT();
  // A null next means that there is nothing to switch to: the button is disabled and whyNot
  // becomes its tooltip.
  const button = (kind: Background['kind'], label: PlainKey, next: Background | null, whyNot?: PlainKey) => (
    <button
      type="button"
      className="button"
      aria-pressed={background.kind === kind}
      disabled={next === null}
      title={next === null && whyNot ? t(whyNot) : undefined}
      onClick={() => next && onChange(next)}
    >
      {t(label)}
    </button>
  );
  // The newest file is what its button switches to; an empty list gives undefined, which ends as a
  // null next.
  const [picture] = pictures;
  const [film] = films;
  return (
    <>
      <div className={styles.line}>
        {button('color', 'themeEditor.bgColour', background.kind === 'color' ? background : { kind: 'color', color: FRESH_COLOR })}
        {button('image', 'themeEditor.bgImage', picture ? showing(picture) : null, 'themeEditor.addImageFirst')}
        {button('video', 'themeEditor.bgVideo', film ? playing(film) : null, 'themeEditor.addVideoFirst')}
      </div>
      {background.kind === 'color' ? (
        <ColorField label={t('themeEditor.colour')} value={background.color} onChange={(color) => onChange({ kind: 'color', color })} />
      ) : (
        <FileChoice
          label={t('themeEditor.background')}
          files={background.kind === 'image' ? pictures : films}
          chosen={background.mediaId}
          onChoose={(file) => file && onChange(background.kind === 'image' ? showing(file) : playing(file))}
        />
      )}
    </>
  );
}

/**
 * Built from the id alone, so nothing else of the background before it is carried over.
 */
const showing = ({ id }: MediaItem): Background => ({ kind: 'image', mediaId: id, fit: 'cover' });
const playing = ({ id }: MediaItem): Background => ({ kind: 'video', mediaId: id, loop: true });
