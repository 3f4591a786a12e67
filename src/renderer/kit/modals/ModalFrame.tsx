import { type ComponentProps, type MouseEventHandler, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { ctrlOf } from '../keys.ts';
import { Announcer } from '../speech/Announcer.tsx';
import styles from './ModalFrame.module.css';
import { useModalLayer } from './modalLayers.ts';
import { tabbables, trapStep } from './tabbables.ts';

interface ModalFrameProps extends Omit<ComponentProps<'dialog'>, 'onClose'> {
  /** The operator wants to leave, by Escape or by a press beside the frame. */
  onClose: () => void;
  /** Asked at each Escape; false while something in the frame needs the key itself. */
  escapeCloses?: (() => boolean) | undefined;
}

/**
 * What dialogs and questions stand in. It lies over everything, keeps the keyboard until it goes, and then gives it back to whoever had it.
 * Only the topmost frame hears keys.
 */
export function ModalFrame({ onClose, escapeCloses = () => true, className, children, ...rest }: ModalFrameProps) {
  const frame = useRef<HTMLDialogElement>(null);
  const topmost = useModalLayer(frame);
  const [focusedBefore] = useState(() => document.activeElement);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the frame comes onto the page
  useLayoutEffect(() => {
    const dialog = frame.current;
    if (!dialog) return;
    const isOutside = (element: Element | null): element is HTMLElement =>
      element instanceof HTMLElement && element.isConnected && element !== document.body && !dialog.contains(element);
    const opener = [focusedBefore, document.activeElement].find(isOutside);
    const around = opener ? placesAround(opener) : [];
    const first = firstFocus(dialog);
    dialog.showModal();
    first.focus();
    return () => {
      // Until then nothing outside of it can take the focus.
      dialog.close();
      dropSecondClick();
      if (opener?.isConnected) opener.focus();
      else neighbourIn(around)?.focus();
    };
  }, []);

  // What had the focus may go when it has done its work, or be disabled: the dialog would hear no more keys.
  useEffect(() => {
    const dialog = frame.current;
    if (!topmost || !dialog) return;
    const watch = new MutationObserver(() => {
      const { activeElement } = document;
      if (activeElement === document.body || activeElement?.matches(':disabled')) dialog.focus({ preventScroll: true });
    });
    watch.observe(dialog, { subtree: true, childList: true, attributeFilter: ['disabled'] });
    return () => watch.disconnect();
  }, [topmost]);

  useEffect(() => {
    if (!topmost) return;
    function hear(event: KeyboardEvent) {
      const dialog = frame.current;
      // A menu over the dialog has its own keys, and so has the choice of signs in some languages.
      if (!dialog || event.isComposing || (event.target instanceof Element && event.target.closest('[data-menu]'))) return;
      if (event.key === 'Escape') {
        // What is being dragged goes back to its place.
        if (document.body.matches('.dragging')) return;
        // The browser would close the dialog by itself.
        event.preventDefault();
        if (!escapeCloses()) return;
        event.stopImmediatePropagation();
        // A key that is held down closes one dialog, not all.
        if (!event.repeat) onClose();
      }
      if (event.key === 'Tab' && !event.altKey && !ctrlOf(event)) keepInside(dialog, event);
    }
    window.addEventListener('keydown', hear, { capture: true });
    return () => window.removeEventListener('keydown', hear, { capture: true });
  });

  const press: MouseEventHandler = (event) => {
    const { target, clientX: x, clientY: y, detail: clicks } = event;
    const box = frame.current?.getBoundingClientRect();
    // The second press of a double click means what the first one opened.
    if (clicks > 1 || target !== frame.current || !box || (x >= box.left && x <= box.right && y >= box.top && y <= box.bottom)) return;
    // Else what lies under the pointer when the frame has gone would take the focus.
    event.preventDefault();
    onClose();
  };

  return (
    <dialog
      ref={frame}
      className={`dialog ${styles.frame} ${className ?? ''}`}
      tabIndex={-1}
      data-topmost={topmost}
      onMouseDown={press}
      {...rest}
    >
      {children}
      {topmost && <Announcer toasts />}
    </dialog>
  );
}

/** The browser moves the focus from one stop to the next, also from a place that is none itself; only at the ends it would leave the page. */
function keepInside(dialog: HTMLElement, event: KeyboardEvent): void {
  const stops = tabbables(dialog);
  const from = document.activeElement ?? dialog;
  const way = event.shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING;
  if (stops.some((stop) => from.compareDocumentPosition(stop) & way)) return;
  event.preventDefault();
  (stops[trapStep(stops.length, -1, event.shiftKey)] ?? dialog).focus();
}

/** Who closes a frame by a double click means nothing that lay under it: the second press would reach that, and perhaps the screens. */
function dropSecondClick(): void {
  const listening = new AbortController();
  function hear(event: MouseEvent) {
    if (event.detail > 1) {
      event.preventDefault();
      event.stopImmediatePropagation();
    } else if (event.type === 'mousedown') listening.abort();
  }
  for (const type of ['mousedown', 'mouseup', 'click', 'dblclick'] as const)
    window.addEventListener(type, hear, { signal: listening.signal, capture: true });
}

/** From the list that it stands in up to its pane. */
function placesAround(element: HTMLElement): HTMLElement[] {
  const places: HTMLElement[] = [];
  for (let place = element.parentElement; place?.closest('[data-pane], dialog'); place = place.parentElement) places.push(place);
  return places;
}

/** Of what is left near an opener that has gone, as the row of an item that the dialog has removed. */
function neighbourIn(places: HTMLElement[]): HTMLElement | undefined {
  const near = places.find((place) => place.isConnected);
  const stops = near ? tabbables(near) : [];
  return stops.find((stop) => stop.matches('[data-roving]')) ?? stops[0] ?? near;
}

function firstFocus(dialog: HTMLElement): HTMLElement {
  const marked = dialog.querySelector<HTMLElement>('[data-autofocus]');
  if (marked) return marked;
  if (document.activeElement instanceof HTMLElement && dialog.contains(document.activeElement)) return document.activeElement;
  const stops = tabbables(dialog);
  return (
    stops.find((stop) => stop.matches('input, select, textarea')) ?? stops.find((stop) => !stop.matches('[data-modal-close]')) ?? dialog
  );
}
