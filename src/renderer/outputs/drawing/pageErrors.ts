const REPEAT_MS = 60_000;
const MOST_REMEMBERED = 100;

/** With all that helps to find its cause. */
export function describeError(problem: unknown): string {
  if (problem instanceof Error) return problem.stack || `${problem.name}: ${problem.message}`;
  if (typeof problem === 'object' && problem !== null) {
    try {
      return JSON.stringify(problem);
    } catch {
      // It holds itself, or what has no text.
    }
  }
  return String(problem);
}

/** Says the same text at most once a minute: what fails with every frame would fill the log. */
export function onceAMinute(log: (problem: string) => void, now: () => number = Date.now): (problem: string) => void {
  const logged = new Map<string, number>();
  return (problem) => {
    const before = logged.get(problem);
    if (before !== undefined && now() - before < REPEAT_MS) return;
    if (logged.size > MOST_REMEMBERED) logged.clear();
    logged.set(problem, now());
    log(problem);
  };
}

/** Of a page or of a worker, from now on. */
export function reportUncaughtErrors(log: (problem: string) => void): void {
  addEventListener('error', (event) => {
    const { error, message, filename, lineno, colno } = event;
    log(`Uncaught ${error ? describeError(error) : `${message} at ${filename}:${lineno}:${colno}`}`);
    // From a worker it would come to its page as well.
    event.preventDefault();
  });
  addEventListener('unhandledrejection', ({ reason }) => log(`Unhandled rejection: ${describeError(reason)}`));
}
