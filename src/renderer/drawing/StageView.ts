import type { StageLayoutDef, StageWidgetKind } from '../../shared/library/stageLayouts.ts';
import { type ChordSegment, chordWords } from './chordSegments.ts';
import { placeWidget } from './placeWidget.ts';
import { StageBoxes, type StageEditing } from './StageBoxes.ts';
import styles from './StageView.module.css';
import { type StageContent, type StageScene, stageContent } from './stageContent.ts';

const RUNNING_TIMES: ReadonlySet<StageWidgetKind> = new Set(['clock', 'timer', 'countdown']);
/** Of the wanted size, until all words have room in their widget. */
const SIZES = [1, 0.92, 0.84, 0.76, 0.68, 0.6, 0.5, 0.4];
const NO_BREAK_SPACE = '\u00a0';

interface DrawnWidget {
  id: string;
  element: HTMLElement;
  fontSize: number;
  /** As text, to tell what has changed. */
  widget: string;
  shows: string;
}

/** Draws a stage layout at any size. A widget that shows the same stays the same element, so that a message does not flash again. */
export class StageView {
  readonly element = make('div', styles.stage);
  #widgets: DrawnWidget[] = [];
  #boxes: StageBoxes | null = null;
  /** What is being drawn, to name it when that fails. */
  drawing: StageWidgetKind | null = null;

  constructor() {
    new ResizeObserver(() => this.fit()).observe(this.element);
  }

  /** With `editing` a widget without content shows its name, and each lies under a box that takes the pointer and the keys. */
  draw({ background, widgets }: StageLayoutDef, scene: StageScene, editing: StageEditing | null = null): void {
    this.element.style.background = background;
    const left = this.#widgets.filter((drawn) => widgets.some(({ id }) => id === drawn.id)).slice(0, widgets.length);
    for (const drawn of this.#widgets) if (!left.includes(drawn)) drawn.element.remove();
    this.#widgets = left;
    for (const [n, widget] of widgets.entries()) {
      this.drawing = widget.kind;
      const content = stageContent(widget.kind, scene) ?? (editing && placeholder(widget.kind, scene));
      const now = {
        id: widget.id,
        fontSize: widget.fontSize,
        widget: JSON.stringify(widget),
        shows: JSON.stringify([widget.kind, content]),
      };
      const before = this.#widgets[n];
      if (before?.shows === now.shows && before.widget === now.widget) continue;
      const element = before?.shows === now.shows ? before.element : widgetElement(widget.kind, content);
      placeWidget(element, widget);
      element.style.color = widget.color;
      element.style.textAlign = widget.align;
      // The boxes over them say all that a screen reader needs.
      element.ariaHidden = editing && 'true';
      if (!before) this.element.insertBefore(element, this.#boxes?.element ?? null);
      else if (before.element !== element) before.element.replaceWith(element);
      const drawn = { element, ...now };
      this.#widgets[n] = drawn;
      fitWords(drawn);
    }
    this.drawing = null;
    if (!editing) return;
    this.#boxes ??= new StageBoxes();
    if (!this.#boxes.element.parentElement) this.element.append(this.#boxes.element);
    this.#boxes.draw(widgets, editing);
  }

  /** When the letters or the screen have changed. */
  fit(): void {
    for (const widget of this.#widgets) fitWords(widget);
  }
}

/** Words that do not fit would be lost to those who sing them: they become smaller. */
function fitWords({ element, fontSize }: DrawnWidget): void {
  for (const size of SIZES) {
    element.style.fontSize = `${fontSize * size}cqh`;
    if (element.scrollHeight <= element.clientHeight) return;
  }
}

function widgetElement(kind: StageWidgetKind, content: Shown | null): HTMLElement {
  const isPlaceholder = content?.isPlaceholder;
  const look = [
    styles.widget,
    RUNNING_TIMES.has(kind) && styles.time,
    isPlaceholder && styles.placeholder,
    kind === 'message' && content && !isPlaceholder && styles.message,
  ];
  const element = make('div', look.filter(Boolean).join(' '));
  if (!content) return element;
  if (content.heading) {
    const heading = make('div', styles.heading, content.heading.text);
    heading.style.color = content.heading.color ?? '';
    // That of the next slide begins with a word of our own.
    heading.toggleAttribute('data-i18n-skip', kind !== 'next');
    element.append(heading);
  }
  for (const line of content.lines.map(lineElement)) {
    line.toggleAttribute('data-i18n-skip', !isPlaceholder);
    element.append(line);
  }
  return element;
}

type Shown = StageContent & { isPlaceholder?: boolean };

function placeholder(kind: StageWidgetKind, { words }: StageScene): Shown {
  const isTimer = kind === 'timer';
  const text = isTimer ? '00:00' : words.widgets[kind];
  return { heading: null, lines: [[{ chord: null, words: text }]], isPlaceholder: !isTimer };
}

function lineElement(line: ChordSegment[]): HTMLElement {
  if (line.every(({ chord }) => !chord)) return make('div', '', line.map(({ words }) => words).join('') || NO_BREAK_SPACE);
  const element = make('div');
  for (const word of chordWords(line)) {
    const whole = make('span', styles.word);
    for (const { chord, words } of word) {
      const part = make('span', styles.part);
      part.append(make('b', styles.chord, chord || NO_BREAK_SPACE), make('span', styles.syllable, words || NO_BREAK_SPACE));
      whole.append(part);
    }
    element.append(whole);
  }
  return element;
}

function make(tag: 'div' | 'span' | 'b', className = '', textContent = ''): HTMLElement {
  return Object.assign(document.createElement(tag), { className, textContent });
}
