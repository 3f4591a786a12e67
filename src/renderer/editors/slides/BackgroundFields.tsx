/*
 * Edits the background a slide has of its own: a choice between theme, colour and picture,
 * followed by the controls of the kind that is chosen. Each edit leaves as a step, a function from
 * the edited slides to the next ones, which replaces the background through withSlide; null leaves
 * the slide to its theme. A colour pick differs from the rest: beginStep opens it and each colour
 * goes on with that step, so a drag through the picker does not become a step for every colour.
 */
import type { MediaItem } from '../../../shared/library/media.ts';
import type { SlideDoc } from '../../../shared/library/slideDocs.ts';
import type { Background } from '../../../shared/library/themes.ts';
import { Choice } from '../../kit/fields/Choice.tsx';
import { ColorPicker } from '../../kit/fields/ColorPicker.tsx';
import { FieldRow } from '../../kit/fields/FieldRow.tsx';
import { FileGrid } from '../../kit/media/FileGrid.tsx';
import { KIND_WORDS } from '../../kit/names.ts';
import { useQuery } from '../../kit/useQuery.ts';
import { useT } from '../../kit/useT.ts';
import { BackgroundPicture } from '../../live/placing/BackgroundPicture.tsx';
import { beginStep, goOnWith, type SlidesStep, withSlide } from './editedSlides.ts';
import styles from './Properties.module.css';
import { slideLayers } from './slideLayers.ts';

interface BackgroundFieldsProps {
  slide: SlideDoc;
  onEdit: (step: SlidesStep) => void;
  /** Those of the library. */
  pictures: readonly MediaItem[];
}

/**
 * The image member of the union, so that mediaId and fit can be used without asking for the kind
 * again.
 */
type ImageBackground = Extract<Background, { kind: 'image' }>;

const NEW_COLOR = '#0d0c18';

/** What lies behind a slide in place of its theme's background. */
export function BackgroundFields({ slide, onEdit, pictures }: BackgroundFieldsProps) {
  const t = useT();
  const { background } = slide;
  // The picture that a switch to an image begins with. It is undefined for an empty list, which
  // disables that option and makes choose do nothing for it.
  const [newest] = pictures;
  const set = (chosen: Background | null) => onEdit((now) => withSlide(now, { background: chosen }));

  // The whole background is replaced, so nothing of the earlier kind is kept: going from a picture
  // to a colour and back gives the first picture of the list, not the one that was there. A video
  // falls through all three tests and changes nothing.
  function choose(kind: Background['kind'] | null) {
    if (kind === null) set(null);
    if (kind === 'color') set({ kind, color: NEW_COLOR });
    if (kind === 'image' && newest) set(covering(newest));
  }
  return (
    <>
      <Choice
        label={t('slideEditor.background')}
        value={background?.kind ?? null}
        options={[
          { value: null, text: t('slideEditor.bgTheme') },
          { value: 'color', text: t('slideEditor.bgColour') },
          { value: 'image', text: t('slideEditor.bgImage'), disabled: !newest },
          // Nobody chooses one here, but a slide may have come with it.
          ...(background?.kind === 'video' ? [{ value: 'video' as const, text: t(KIND_WORDS.video) }] : []),
        ]}
        onChoose={choose}
      />
      {background?.kind === 'color' && (
        <FieldRow label={t('slideEditor.colour')}>
          <ColorPicker
            label={t('slideEditor.bgColourLabel')}
            value={background.color}
            onBegin={() => onEdit(beginStep)}
            onChange={(color) => onEdit((edited) => goOnWith(edited, (now) => withSlide(now, { background: { kind: 'color', color } })))}
          />
        </FieldRow>
      )}
      {background?.kind === 'image' && <PictureFields slide={slide} background={background} pictures={pictures} onChange={set} />}
    </>
  );
}

/** Whatever place the picture before it had is not meant for this one. */
const covering = ({ id: mediaId }: MediaItem): ImageBackground => ({ kind: 'image', mediaId, fit: 'cover' });

interface PictureFieldsProps {
  slide: SlideDoc;
  background: ImageBackground;
  pictures: readonly MediaItem[];
  onChange: (background: ImageBackground) => void;
}

/**
 * The grid sends a newly chosen picture with the plain covering fit, while the placing controls
 * below send back the background with its place changed. Both end in the same onChange.
 */
function PictureFields({ slide, background, pictures, onChange }: PictureFieldsProps) {
  const t = useT();
  const { mediaId } = background;
  // The list of the library ends after the newest.
  const [known] = useQuery('media', () => orv.media.get([mediaId]), [mediaId], []);
  // The id is compared first, so that an empty answer or one about another picture adds nothing.
  // With pictures a and b and a background z, the grid shows z, a, b once z is known; with a
  // background b it stays a, b, since a second b would be a duplicate.
  const older = known?.id === mediaId && !pictures.some(({ id }) => id === mediaId) ? [known] : [];
  const files = [...older, ...pictures];
  return (
    <>
      <div className={styles.pictures}>
        <FileGrid
          label={t('slideEditor.background')}
          files={files}
          chosen={mediaId}
          onChoose={(picture) => picture && onChange(covering(picture))}
        />
      </div>
      <div className={styles.toggles}>
        <BackgroundPicture
          background={background}
          name={files.find(({ id }) => id === mediaId)?.fileName ?? ''}
          backdrop={slideLayers(slide, background)}
          onChange={onChange}
        />
      </div>
    </>
  );
}
