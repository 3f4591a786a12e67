/*
 * Shows a single slide option in each of its states, and below them a grid of 24 slides in which
 * one can be selected. All slides come from the same builder and differ only in key and label.
 */
import { useState } from 'react';
import { SlideGrid } from '../../src/renderer/live/SlideGrid.tsx';
import { SlideOption } from '../../src/renderer/live/SlideOption.tsx';
import { SECTION_COLORS } from '../../src/shared/library/songs.ts';
import { DEFAULT_THEME_DEF } from '../../src/shared/library/themes.ts';
import type { ResolvedSlide } from '../../src/shared/show/showState.ts';
import { textSlide } from '../../src/shared/show/textSlides.ts';
import dawn from '../fixtures/dawn.jpg';
import styles from './ControlsPage.module.css';
import { Group, State } from './State.tsx';

const WORDS = 'Be Thou my wisdom,\nand Thou my true word';

/**
 * The index counts from 0 and the label from 1, so slideOf(1) has the key "1" and the label "Verse
 * 2". The words stand both in text and in the drawn slide layer, and must be the same in both.
 */
const slideOf = (index: number): ResolvedSlide => ({
  key: String(index),
  label: `Verse ${index + 1}`,
  group: null,
  color: SECTION_COLORS.verse,
  text: WORDS,
  notes: '',
  layers: {
    background: { kind: 'image', mediaUrl: dawn, name: 'dawn.jpg', fit: 'cover' },
    slide: { kind: 'slide', slide: textSlide(DEFAULT_THEME_DEF, WORDS, null) },
  },
});
const SLIDES = Array.from({ length: 24 }, (_, index) => slideOf(index));

/**
 * What counts for selected and live is that the property is there, not its value: Slides tests
 * with 'in', so selected: false would still show as selected. Leave it out instead.
 */
const STATES = [
  { name: 'normal' },
  { name: 'hover', show: 'hover' },
  { name: 'in Preview', selected: true },
  { name: 'on Live', selected: true, live: true },
  { name: 'key focus', show: 'focus' },
  { name: 'on Live, key focus', selected: true, live: true, show: 'focus' },
] as const;

export function Slides() {
  // Null until a slide in the grid is selected; the single samples above it don't follow this.
  const [selected, select] = useState<number | null>(null);
  return (
    <Group title="Slide">
      {STATES.map(({ name, ...state }) => (
        <State key={name} name={name} width={168} {...('show' in state && { show: state.show })}>
          <SlideOption
            slide={slideOf(1)}
            count={3}
            selected={'selected' in state}
            live={'live' in state}
            data-roving={2}
            tabIndex={-1}
            onFocus={() => {}}
          />
        </State>
      ))}
      <div className={`scroll ${styles.grid}`}>
        <SlideGrid label="Slides" slides={SLIDES} selected={selected} onSelect={select} size="sm" />
      </div>
    </Group>
  );
}
