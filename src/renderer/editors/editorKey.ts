import type { KeyboardEvent } from 'react';
import { ctrlOf, isSave, isTypedInto } from '../kit/keys.ts';

export type EditorKey = 'save' | 'undo' | 'redo';

/**
 * What a key asks of the editor on whose frame it is heard. Null for one that belongs to others: a dialog that lies over the editor, or a field
 * that has an undo of its own.
 */
export function editorKey(event: KeyboardEvent): EditorKey | null {
  const { key, target, currentTarget, altKey, shiftKey } = event;
  if (!ctrlOf(event) || altKey || !(target instanceof Element) || target.closest('dialog')?.parentElement !== currentTarget) return null;
  if (isSave(event)) return 'save';
  // The box under the pointer is on its way: a step back would come between.
  if (document.body.matches('.dragging')) return null;
  const letter = key.toLowerCase();
  if (isTypedInto(target)) return null;
  if (letter === 'z') return shiftKey ? 'redo' : 'undo';
  return letter === 'y' ? 'redo' : null;
}
