/** The page around an output's page. The shell calls these; it stays this small so that nothing in it can fail. */
const held = document.createElement('img');
held.alt = '';
held.hidden = true;
document.body.append(held);

const functions = {
  /** The name lets the shell recognise the frame's process. */
  show(address: string, name: string): void {
    functions.takeOut();
    const frame = document.createElement('iframe');
    frame.name = name;
    frame.allow = 'autoplay; camera; fullscreen; microphone; midi; speaker-selection';
    frame.src = address;
    document.body.append(frame);
  },
  takeOut(): void {
    document.querySelector('iframe')?.remove();
  },
  /** Shown once it can be drawn, so that there is no empty moment between two pictures. */
  async hold(address: string): Promise<void> {
    const next = new Image();
    next.src = address;
    await next.decode();
    held.src = address;
    held.hidden = false;
  },
};
Object.assign(globalThis, functions);

// The displays stay awake as long as the window is seen.
const stayAwake = () => {
  if (document.visibilityState === 'visible') navigator.wakeLock?.request('screen').catch(() => {});
};
document.addEventListener('visibilitychange', stayAwake);
stayAwake();
