import type { Session } from './Session.ts';

const ASK_EVERY_MS = 1000;
const HUNG_AFTER_MS = 2000;

/**
 * Asks a page for a sign of life, until the returned function is called, and tells when it hangs and when it answers again. When this process
 * was busy itself, a late answer proves nothing.
 */
export function watchLife(session: Session, onHung: () => void, onAnswering: () => void): () => void {
  let askedAt: number | null = null;
  let lookedAt = Date.now();
  let hung = false;
  const timer = setInterval(() => {
    const now = Date.now();
    const busy = now - lookedAt > 1.5 * ASK_EVERY_MS;
    lookedAt = now;
    if (askedAt === null) {
      askedAt = now;
      const answered = () => {
        askedAt = null;
        if (hung) onAnswering();
        hung = false;
      };
      // One whose process has ended does not hang. When it comes back, it is watched as before.
      const down = () => {
        askedAt = null;
      };
      session.ask('Runtime.evaluate', { expression: '0' }).then(answered, down);
    } else if (busy) askedAt = now;
    else if (!hung && now - askedAt >= HUNG_AFTER_MS) {
      hung = true;
      onHung();
    }
  }, ASK_EVERY_MS);
  return () => clearInterval(timer);
}
