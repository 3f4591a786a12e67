import { type WindowlessStart, windowlessSwitches } from '../windowlessSwitches.ts';

export interface CaptureStart extends WindowlessStart {
  /** Of the program's own extension. */
  extension: string;
}

/**
 * For pages of strangers. None of the names that lead to the page server are known here, nobody can join it from outside, and whatever a page
 * wants of the computer is refused without a question.
 */
export const captureSwitches = (start: CaptureStart): string[] => [
  ...windowlessSwitches(start),
  '--enable-unsafe-extension-debugging',
  `--allowlisted-extension-id=${start.extension}`,
  '--deny-permission-prompts',
  '--auto-reject-capture',
  'about:blank',
];
