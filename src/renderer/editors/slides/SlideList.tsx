/*
 * Draws the slides as a column of small pictures with tools, and a button below that adds a blank
 * one. Clicks on an item reach take as a word and an index, keys reach press, and both end in
 * steps for onEdit; moving, copying and deleting are spoken as well. The items are memoised, so
 * what the list passes them has to stay the same object or function from one drawing to the next
 * unless it really changed.
 */
import { type KeyboardEvent, memo, useMemo } from 'react';
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import { MOST_SLIDES } from '../../../shared/library/presentations.ts';
import type { SlideDoc } from '../../../shared/library/slideDocs.ts';
import type { Background } from '../../../shared/library/themes.ts';
import { spokenKeys } from '../../kit/keys.ts';
import { moveDelta, movedText } from '../../kit/lists/reorder.ts';
import { type RovingItem, useRoving } from '../../kit/lists/useRoving.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { announce } from '../../kit/speech/announce.ts';
import { excerpt } from '../../kit/speech/describe.ts';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { useLatest } from '../../kit/useLatest.ts';
import { useT } from '../../kit/useT.ts';
import { SlideCanvas } from '../../live/thumbnails/SlideCanvas.tsx';
import {
  chooseSlide,
  type EditedSlides,
  mayAddSlide,
  type SlidesStep,
  withBlankSlide,
  withoutSlide,
  withSlideCopied,
  withSlideMoved,
} from './editedSlides.ts';
import { blankSlide } from './elements.ts';
import styles from './SlideList.module.css';
import { slideLayers } from './slideLayers.ts';

interface SlideListProps {
  edited: EditedSlides;
  onEdit: (step: SlidesStep) => void;
  /** What lies behind slides that have no background of their own. */
  ground: Background;
}

/**
 * What can be asked of one slide. As a word passed along with the index, it lets a single callback
 * serve every item.
 */
type SlideStep = 'show' | 'up' | 'down' | 'duplicate' | 'delete';

/** All slides of the presentation, small: the one on the stage is chosen here, and they are put in order. */
export function SlideList({ edited, onEdit, ground }: SlideListProps) {
  const t = useT();
  const { draft, current } = edited;
  const count = draft.slides.length;
  const roving = useRoving(count, current);
  // Undefined while there is room, otherwise the reason why not. The same value disables the
  // buttons that would add a slide and explains them in their title.
  const full = mayAddSlide(edited) ? undefined : t('slideEditor.mostSlides', { most: MOST_SLIDES });

  // The new state is worked out here and not inside the step, because the announcement and the
  // focus need the place where the slide ended up. When withSlideMoved gives nothing, nothing is
  // changed or spoken.
  function move(from: number, delta: number) {
    const moved = withSlideMoved(edited, from, delta);
    if (!moved) return;
    onEdit(() => moved);
    announce(movedText(t, t('slideEditor.slideN', { n: from + 1 }), moved.current, count));
    // The page takes the focus from a slide that changes its place.
    requestAnimationFrame(() => roving.focusItem(moved.current));
  }
  // The items get this one function through useLatest, so it can use the edited state of the
  // latest drawing without changing itself. A new function each time would draw all memoised items
  // again.
  const take = useLatest((step: SlideStep, index: number) => {
    // Spoken numbers begin at 1: copying the slide at index 4 is announced as slide 5 with its
    // copy as 6.
    const n = index + 1;
    switch (step) {
      case 'show':
        return onEdit((now) => chooseSlide(now, index));
      case 'up':
        return move(index, -1);
      case 'down':
        return move(index, 1);
      case 'duplicate':
        onEdit((now) => withSlideCopied(now, index));
        return announce(t('slideEditor.duplicated', { n, copy: n + 1 }));
      case 'delete':
        onEdit((now) => withoutSlide(now, index));
        return announce(t('slideEditor.deleted', { n }));
    }
  });
  function press(event: KeyboardEvent) {
    // Keys pressed on the tools of an item bubble up to here as well. Only its picture button
    // carries data-roving, so the tools keep their keys for themselves.
    if (!(event.target instanceof Element && event.target.matches('[data-roving]'))) return;
    // Asked before the roving keys, so that a key which moves the slide does not also move along
    // the list.
    const delta = moveDelta(event);
    if (delta) {
      event.preventDefault();
      move(roving.active, delta);
      return;
    }
    // An index is shown on the stage at once, so the choice goes along with the keys. Null leaves
    // it as it is.
    const index = roving.onKeyDown(event);
    if (index !== null) take('show', index);
  }

  return (
    <div className={styles.column}>
      <ul ref={roving.ref} className={styles.list} aria-label={t('slideEditor.slides')} onKeyDown={press}>
        {draft.slides.map((slide, index) => (
          <SlideItem
            key={slide.id}
            slide={slide}
            ground={ground}
            count={count}
            full={full}
            current={index === current}
            onStep={take}
            {...roving.item(index)}
          />
        ))}
      </ul>
      <button
        type="button"
        className="button"
        disabled={full !== undefined}
        title={full}
        onClick={() => {
          // Made before the step, because React may run an updater twice: both runs then put in
          // the same slide with the same id.
          const blank = blankSlide();
          onEdit((now) => withBlankSlide(now, blank));
        }}
      >
        <Icon name="plus" />
        {t('slideEditor.addSlide')}
      </button>
    </div>
  );
}

/**
 * The roving part brings the tabIndex and data-roving that the list spreads into each item.
 */
interface SlideItemProps extends RovingItem {
  slide: SlideDoc;
  ground: Background;
  /** Of all slides. */
  count: number;
  /** Why there cannot be another one. */
  full: string | undefined;
  /** It is on the stage. */
  current: boolean;
  onStep: (step: SlideStep, index: number) => void;
}

/** Drawn again only when something of its own changes: a presentation has hundreds. */
const SlideItem = memo(function SlideItem({ slide, ground, count, full, current, onStep, ...roving }: SlideItemProps) {
  const t = useT();
  // Kept while slide and ground are the same objects, so that a change of current or count alone
  // hands the canvas the same layers.
  const layers = useMemo(() => slideLayers(slide, ground), [slide, ground]);
  // The item has no index of its own among its props; the roving attribute carries it.
  const index = roving['data-roving'];
  const n = index + 1;
  // The tools share the tabIndex of the picture button, so they enter and leave the tab order
  // together with it.
  const tool = (step: SlideStep) => ({ small: true, tabIndex: roving.tabIndex, onClick: () => onStep(step, index) });
  // The first text with anything in it names the slide. Elements that are not text give an empty
  // string, which find passes over: '', '' and 'Welcome' give 'Welcome'. With none it is
  // undefined, and the label does without words.
  const words = slide.elements.map((element) => (element.type === 'text' ? excerpt(element.text) : '')).find(Boolean);
  // total is the number of slides, count that of the elements on this one, unlike the count among
  // the props.
  const place = { n, total: count, count: slide.elements.length };
  return (
    <li className={styles.item} data-current={current}>
      <button
        type="button"
        className={styles.picture}
        aria-label={words ? t('slideEditor.slideItemWords', { ...place, words }) : t('slideEditor.slideItem', place)}
        aria-current={current || undefined}
        aria-keyshortcuts={spokenKeys('listReorder')}
        data-autofocus={current || undefined}
        onClick={() => onStep('show', index)}
        {...roving}
      >
        <SlideCanvas layers={layers} />
      </button>
      <div className={styles.foot}>
        <span aria-hidden="true">{n}</span>
        <div className={styles.tools}>
          <ToolButton
            {...tool('up')}
            name={t('slideEditor.moveSlideUp', { n })}
            title={t('slideEditor.moveUpHint', { key: LOCAL_KEYS.listReorder.keys[0] })}
            disabled={index === 0}
          >
            ↑
          </ToolButton>
          <ToolButton
            {...tool('down')}
            name={t('slideEditor.moveSlideDown', { n })}
            title={t('slideEditor.moveDownHint', { key: LOCAL_KEYS.listReorder.keys[1] })}
            disabled={n === count}
          >
            ↓
          </ToolButton>
          <ToolButton
            {...tool('duplicate')}
            name={t('slideEditor.duplicateSlide', { n })}
            title={full ?? t('slideEditor.duplicate')}
            disabled={full !== undefined}
          >
            <Icon name="copy" />
          </ToolButton>
          {count > 1 && (
            <ToolButton {...tool('delete')} name={t('slideEditor.deleteSlideN', { n })} title={t('slideEditor.deleteSlide')}>
              ✕
            </ToolButton>
          )}
        </div>
      </div>
    </li>
  );
});
