import type { StageWidget } from '../../shared/library/stageLayouts.ts';
import { placeWidget } from './placeWidget.ts';
import styles from './StageView.module.css';

/** What the editor of stage layouts adds to the picture. */
export interface StageEditing {
  selectedId: string | null;
  onPointerDown(event: PointerEvent, widget: StageWidget): void;
  /** Such as a name and a tab stop. */
  attributesOf(widget: StageWidget): Record<string, string>;
}

/** An empty box over each widget. It stays the same element while it moves, so that it keeps the focus. */
export class StageBoxes {
  readonly element = document.createElement('div');
  readonly #boxes = new Map<string, HTMLElement>();

  draw(widgets: readonly StageWidget[], { selectedId, onPointerDown, attributesOf }: StageEditing): void {
    for (const [id, box] of this.#boxes) {
      if (widgets.some((widget) => widget.id === id)) continue;
      box.remove();
      this.#boxes.delete(id);
    }
    for (const [n, widget] of widgets.entries()) {
      const box = this.#boxes.get(widget.id) ?? document.createElement('div');
      this.#boxes.set(widget.id, box);
      for (const [name, value] of Object.entries(attributesOf(widget))) box.setAttribute(name, value);
      box.className = [styles.box, widget.id === selectedId && styles.selected].filter(Boolean).join(' ');
      box.onpointerdown = (event) => onPointerDown(event, widget);
      placeWidget(box, widget);
      // They lie over each other as their widgets do.
      const there = this.element.children[n] ?? null;
      if (there !== box) this.element.insertBefore(box, there);
    }
  }
}
