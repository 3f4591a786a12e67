import { constants, setPriority } from 'node:os';

/**
 * Displays and their readers may not miss a frame because something else is busy. Only root can see to that.
 * @param {import('node:child_process').ChildProcess} child
 */
export function goFirst({ pid }) {
  if (pid && process.getuid?.() === 0) setPriority(pid, constants.priority.PRIORITY_HIGH);
}
