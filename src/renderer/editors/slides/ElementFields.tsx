/*
 * Shows the fields that fit the chosen element: place and size for every type, length and delay
 * while it is animated, then those of its own type. A change copies the element as it was drawn,
 * replaces one part, and leaves as a step that puts the copy in through withElement. Typed figures
 * pass through heldToBounds on the way.
 */
import type { SlideElement } from '../../../shared/library/slideDocs.ts';
import { Choice } from '../../kit/fields/Choice.tsx';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { useT } from '../../kit/useT.ts';
import { beginStep, goOnWith, type SlidesStep, withElement } from './editedSlides.ts';
import { heldToBounds, LIMITS } from './elements.ts';
import { Figure } from './Figure.tsx';
import styles from './Properties.module.css';
import { ShapeFields } from './ShapeFields.tsx';
import { TextFields } from './TextFields.tsx';

/** Of the chosen element. Each change of a field can be undone by itself. */
export function ElementFields({ element, onEdit }: { element: SlideElement; onEdit: (step: SlidesStep) => void }) {
  const t = useT();
  const { box, animation } = element;
  // Handed on whole to the text and shape fields. onChange makes a step of its own; onPick only
  // goes on with a step, so onBegin has to come before the first onPick of a colour.
  const props = {
    onChange: (changed: SlideElement) => onEdit((now) => withElement(now, changed)),
    onBegin: () => onEdit(beginStep),
    onPick: (changed: SlideElement) => onEdit((edited) => goOnWith(edited, (now) => withElement(now, changed))),
  };
  const { onChange } = props;
  // Spreading the box first keeps its other sides: typing 120 for x over x 100 and y 50 hands x
  // 120 and y 50 to heldToBounds. A width or height has already been raised to its minimum by its
  // field, so an emptied one, which counts as 0, asks for the minimum.
  const setBox = (changed: Partial<typeof box>) => onChange(heldToBounds({ ...element, box: { ...box, ...changed } }));
  // Used by the length and delay fields, which are there only while the type is not none. The type
  // itself is carried over unchanged.
  const setAnimation = (changed: Partial<typeof animation>) =>
    onChange(heldToBounds({ ...element, animation: { ...animation, ...changed } }));
  return (
    <>
      <div className={styles.pair}>
        <Figure label={t('slideEditor.x')} spoken={t('slideEditor.xSpoken')} value={box.x} onChange={(x) => setBox({ x })} />
        <Figure label={t('slideEditor.y')} spoken={t('slideEditor.ySpoken')} value={box.y} onChange={(y) => setBox({ y })} />
        <Figure
          label={t('slideEditor.w')}
          spoken={t('slideEditor.wSpoken')}
          value={box.w}
          onChange={(w) => setBox({ w: Math.max(LIMITS.minW, w) })}
        />
        <Figure
          label={t('slideEditor.h')}
          spoken={t('slideEditor.hSpoken')}
          value={box.h}
          onChange={(h) => setBox({ h: Math.max(LIMITS.minH, h) })}
        />
        {animation.type !== 'none' && (
          <>
            <Figure label={t('slideEditor.length')} value={animation.durationMs} onChange={(durationMs) => setAnimation({ durationMs })} />
            <Figure label={t('slideEditor.delay')} value={animation.delayMs} onChange={(delayMs) => setAnimation({ delayMs })} />
          </>
        )}
      </div>
      {element.type === 'text' && <TextFields element={element} {...props} />}
      {element.type === 'shape' && <ShapeFields element={element} {...props} />}
      {element.type === 'image' && (
        <Labelled label={t('slideEditor.fit')}>
          <Choice
            value={element.fit}
            options={[
              { value: 'contain', text: t('slideEditor.fitContain') },
              { value: 'cover', text: t('slideEditor.fitCover') },
            ]}
            onChoose={(fit) => onChange({ ...element, fit })}
          />
        </Labelled>
      )}
    </>
  );
}
