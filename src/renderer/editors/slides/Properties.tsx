/*
 * Lays out the panel of properties: the heading and fields of the chosen element when there is
 * one, and below them the background and notes of the current slide. Both are read from the edited
 * state at each drawing, and changes leave as steps through onEdit. The element fields and the
 * notes are keyed by the id of what they show, so another element or slide gets newly mounted
 * fields and no state of the earlier ones is carried over.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { MediaItem } from '../../../shared/library/media.ts';
import { LONGEST_NOTES, type SlideElement } from '../../../shared/library/slideDocs.ts';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { TextArea } from '../../kit/fields/TextArea.tsx';
import { useT } from '../../kit/useT.ts';
import { BackgroundFields } from './BackgroundFields.tsx';
import { ElementFields } from './ElementFields.tsx';
import { chosenElement, currentSlide, type EditedSlides, type SlidesStep, withSlide } from './editedSlides.ts';
import styles from './Properties.module.css';

interface PropertiesProps {
  edited: EditedSlides;
  onEdit: (step: SlidesStep) => void;
  /** Those of the library. */
  pictures: readonly MediaItem[];
}

/**
 * A full record, so that an element type without a heading does not compile.
 */
const HEADINGS: Record<SlideElement['type'], PlainKey> = {
  text: 'slideEditor.textBox',
  image: 'slideEditor.image',
  shape: 'slideEditor.shape',
};

/** All that can be said of the chosen element and, under it, of the slide. */
export function Properties({ edited, onEdit, pictures }: PropertiesProps) {
  const t = useT();
  const chosen = chosenElement(edited);
  const slide = currentSlide(edited);
  return (
    <section className={styles.panel} aria-label={t('slideEditor.properties')}>
      {chosen && (
        <>
          <h3>{t(HEADINGS[chosen.type])}</h3>
          <ElementFields key={chosen.id} element={chosen} onEdit={onEdit} />
        </>
      )}
      <h3>{t('slideEditor.background')}</h3>
      <BackgroundFields slide={slide} onEdit={onEdit} pictures={pictures} />
      <Labelled label={t('slideEditor.notes')}>
        <TextArea
          key={slide.id}
          dir="auto"
          rows={4}
          maxLength={LONGEST_NOTES}
          value={slide.notes}
          onChange={(notes) => onEdit((now) => withSlide(now, { notes }))}
        />
      </Labelled>
    </section>
  );
}
