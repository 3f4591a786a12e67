/*
 * Shows a web page through `MonitorLive` and, when it is interactive, lays an element over it that
 * turns mouse, wheel and key events into `BrowserInput` messages. They all pass through one
 * sender, which holds moves back until the next frame and sends everything else at once, keeping
 * the order. The cursor travels the other way: the shape the page wants arrives through
 * `onPointer` and is set on the element on top.
 */
import { type KeyboardEvent, type MouseEvent, type ReactNode, useEffect, useId, useRef, useState } from 'react';
import type { BrowserInput } from '../../../shared/video/browserInput.ts';
import type { LiveContents } from '../../drawing/LiveView.ts';
import { useT } from '../../kit/useT.ts';
import { MonitorLive } from './MonitorLive.tsx';
import styles from './MonitorView.module.css';
import { buttonOf, cssCursor, keyCodeFor, modifiersOf, pointIn, typesCharacter, wheelPixels } from './pageInput.ts';

interface WebSurfaceProps {
  content: Extract<LiveContents, { kind: 'web' }>;
  still: ReactNode;
  /** It is the page on Live, and takes mouse and keys. */
  interactive: boolean;
}

export function WebSurface({ content, still, interactive }: WebSurfaceProps) {
  const [cursor, setCursor] = useState('default');
  return (
    <>
      <MonitorLive content={content} still={still} onPointer={setCursor} />
      {interactive && <WebInput cursor={cssCursor(cursor)} />}
    </>
  );
}

/** What the operator does here, he does in the page. */
function WebInput({ cursor }: { cursor: string }) {
  const t = useT();
  const layer = useRef<HTMLDivElement>(null);
  const hint = useId();
  // Made once and kept across renders, since it holds the move that still waits. A new sender at
  // each render would also make the effect below attach its listener again.
  const [send] = useState(inputSender);
  useEffect(() => {
    const element = layer.current;
    // The studio would scroll as well: only a listener of the element's own can keep it from that.
    const turn = (event: WheelEvent) => {
      event.preventDefault();
      send({ type: 'mouseWheel', ...placeOf(event, element), ...wheelPixels(event) });
    };
    // `preventDefault` has an effect only in a listener that is not passive.
    element?.addEventListener('wheel', turn, { passive: false });
    return () => element?.removeEventListener('wheel', turn);
  }, [send]);

  // Builds the handler for a press or a release. The click count is at least 1, so a `detail` of 0
  // is sent as 1, and the second press of a double click as 2.
  function mouse(type: 'mouseDown' | 'mouseUp') {
    return (event: MouseEvent<HTMLElement>) => {
      event.preventDefault();
      send({ type, ...placeOf(event, event.currentTarget), button: buttonOf(event), clickCount: Math.max(1, event.detail) });
    };
  }
  function key(event: KeyboardEvent) {
    // F6 and keys without a code are not taken: they keep their default and bubble on, so the
    // keyboard can still get out of the page.
    const keyCode = event.key === 'F6' ? null : keyCodeFor(event.key);
    if (!keyCode) return;
    event.preventDefault();
    event.stopPropagation();
    const modifiers = modifiersOf(event);
    // A release types nothing, so it ends before the character is sent.
    if (event.type === 'keyup') return send({ type: 'keyUp', keyCode, modifiers });
    send({ type: 'keyDown', keyCode, modifiers });
    // A key that types needs two messages: for "a", first `keyDown` with its code, then `char`
    // with the "a" itself.
    if (typesCharacter(event.key, modifiers)) send({ type: 'char', keyCode: event.key, modifiers });
  }
  return (
    <>
      <div
        ref={layer}
        className={`${styles.plane} ${styles.input}`}
        style={{ cursor }}
        role="application"
        // biome-ignore lint/a11y/noNoninteractiveTabindex: it is a whole page
        tabIndex={0}
        aria-label={t('browser.page')}
        aria-describedby={hint}
        title={t('browser.keys')}
        onPointerDown={({ currentTarget, pointerId }) => {
          // The mouse-down handler prevents the default, which would have moved the focus here, so
          // it is set by hand. Without focus no keys arrive.
          currentTarget.focus();
          // A drag that leaves the element still reports here, and so does its release.
          currentTarget.setPointerCapture(pointerId);
        }}
        onMouseDown={mouse('mouseDown')}
        onMouseUp={mouse('mouseUp')}
        onMouseMove={(event) => send({ type: 'mouseMove', ...placeOf(event, event.currentTarget) })}
        onMouseLeave={(event) => event.buttons === 0 && send({ type: 'mouseLeave', ...placeOf(event, event.currentTarget) })}
        onContextMenu={(event) => event.preventDefault()}
        onKeyDown={key}
        onKeyUp={key}
      />
      <span id={hint} hidden>
        {t('browser.keys')}
      </span>
    </>
  );
}

const placeOf = (event: Parameters<typeof modifiersOf>[0] & { clientX: number; clientY: number }, element: HTMLElement | null) => ({
  ...pointIn(element?.getBoundingClientRect() ?? new DOMRect(), event),
  modifiers: modifiersOf(event),
});

/** One move a frame is enough; a press finds the pointer where it belongs. */
function inputSender(): (input: BrowserInput) => void {
  let move: BrowserInput | null = null;
  const flush = () => {
    if (move) orv.browserInput(move);
    move = null;
  };
  return (input) => {
    if (input.type === 'mouseMove') {
      // A frame is requested only when no move waits; later ones just replace the waiting one.
      // Moves to 10, 20 and 30 within one frame send only 30.
      if (!move) requestAnimationFrame(flush);
      move = input;
      return;
    }
    // The pointer is gone, so the place it last had on the page is dropped instead of sent.
    if (input.type === 'mouseLeave') move = null;
    // The waiting move goes out before the press, so the page has the pointer there first. The
    // frame already requested then sends nothing, unless another move has come since.
    flush();
    orv.browserInput(input);
  };
}
