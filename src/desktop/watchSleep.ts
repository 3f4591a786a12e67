const LOOK_EVERY_MS = 1000;
/** A look that comes so late by the wall clock was held up by more than other work. */
const SLEPT_AFTER_MS = 5000;

/** No system tells a program without windows of its own that the computer woke up; its clock does. */
export function watchSleep(onWake: () => void): void {
  let lookedAt = Date.now();
  setInterval(() => {
    const now = Date.now();
    if (now - lookedAt > LOOK_EVERY_MS + SLEPT_AFTER_MS) onWake();
    lookedAt = now;
  }, LOOK_EVERY_MS).unref();
}
