import type { KeyboardEvent, MouseEvent } from 'react';
import type { ResolvedSlide } from '../../shared/show/showState.ts';
import { ctrlOf } from '../kit/keys.ts';
import { useRoving } from '../kit/lists/useRoving.ts';
import { useT } from '../kit/useT.ts';
import styles from './SlideGrid.module.css';
import { SlideOption } from './SlideOption.tsx';

interface SlideGridProps {
  slides: readonly ResolvedSlide[];
  selected: number | null;
  /** The selected slide is on the screens. */
  live?: boolean;
  /** Also for the slide that is selected already. */
  onSelect: (index: number) => void;
  /** By Enter and double click; without it Enter selects. */
  onActivate?: (index: number) => void;
  size?: 'md' | 'sm';
  label?: string;
}

/** Slides as small pictures. The arrow keys select the slide that they come to, and never step the show. */
export function SlideGrid({ slides, selected, live = false, onSelect, onActivate, size = 'md', label }: SlideGridProps) {
  const t = useT();
  const roving = useRoving(slides.length, selected, 'grid');

  function press(event: KeyboardEvent<HTMLElement>) {
    if (event.altKey || ctrlOf(event)) return;
    const index = roving.onKeyDown(event);
    if (index !== null) onSelect(index);
    else if (event.key === 'Enter') (onActivate ?? onSelect)(roving.active);
    else if (event.key === 'Escape') event.currentTarget.closest<HTMLElement>('[data-pane]')?.focus();
    else return;
    event.preventDefault();
    event.stopPropagation();
  }
  /** For a press on a slide, not between two. */
  const onSlide = (act: ((index: number) => void) | undefined) => (event: MouseEvent) => {
    const slide = event.target instanceof Element ? event.target.closest<HTMLElement>('[data-roving]') : null;
    if (slide) act?.(Number(slide.dataset.roving));
  };

  return (
    <div
      ref={roving.ref}
      role="listbox"
      tabIndex={-1}
      aria-label={label ?? t(live ? 'workspace.liveSlides' : 'workspace.previewSlides')}
      className={`${styles.grid} ${styles[size]}`}
      onKeyDown={press}
      onClick={onSlide(onSelect)}
      onDoubleClick={onSlide(onActivate)}
    >
      {slides.map((slide, index) => (
        <SlideOption
          key={slide.key}
          slide={slide}
          count={slides.length}
          live={live}
          selected={index === selected}
          {...roving.item(index)}
        />
      ))}
    </div>
  );
}
