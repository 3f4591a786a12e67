/*
 * Draws one slide of a grid as a small picture with its label and number, and speaks both with an
 * excerpt of its text. The grid hands in the place and the tab stop; the option only brings itself
 * into view when it becomes selected.
 */
import { memo, useEffect, useRef } from 'react';
import type { ResolvedSlide } from '../../shared/show/showState.ts';
import type { RovingItem } from '../kit/lists/useRoving.ts';
import { excerpt } from '../kit/speech/describe.ts';
import { useT } from '../kit/useT.ts';
import { SlideCanvas } from './thumbnails/SlideCanvas.tsx';

interface SlideOptionProps extends RovingItem {
  slide: ResolvedSlide;
  /** Of all slides beside it. */
  count: number;
  live: boolean;
  selected: boolean;
}

/** Draws again only when something of its own changes: a service has hundreds. */
export const SlideOption = memo(function SlideOption({ slide, count, live, selected, tabIndex, ...roving }: SlideOptionProps) {
  const t = useT();
  const option = useRef<HTMLDivElement>(null);
  // 'nearest' scrolls no further than needed, and not at all when the slide is fully in view.
  useEffect(() => {
    if (selected) option.current?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }, [selected]);

  // `data-roving` counts from 0 and is what the grid reads back on a click; people see and hear it
  // from 1. The slide at 2 has `n` 3: with an empty label it is spoken by that number, and with
  // the label '3' the number is drawn only once.
  const n = roving['data-roving'] + 1;
  const label = slide.label || t('workspace.slideN', { n });
  const text = excerpt(slide.text, 90);
  return (
    <div
      ref={option}
      role="option"
      className="slide"
      aria-selected={selected}
      aria-label={text ? t('workspace.slideOptionText', { label, n, count, text }) : t('workspace.slideOption', { label, n, count })}
      data-live={live || undefined}
      tabIndex={tabIndex}
      {...roving}
    >
      <SlideCanvas layers={slide.layers} />
      <div className="label">
        {slide.color && <i style={{ '--section': slide.color }} />}
        {slide.label !== String(n) && (
          <span className="cut" data-i18n-skip>
            {slide.label}
          </span>
        )}
        <span>{n}</span>
      </div>
    </div>
  );
});
