/**
 * An output's page holds one end of a line, the page around it the other. When the process of the output's page ends, the line breaks: the
 * browser tells nobody so soon, and it draws a sign of its own in the place of the dead page.
 */
export function holdLifeline(): void {
  const { port1, port2 } = new MessageChannel();
  // Once it is started the page keeps it, though nobody here refers to it any more.
  port1.start();
  parent.postMessage('lives', '*', [port2]);
}

/** Hides the frame from the moment at which its process has ended. A page that loads again shows itself again. */
export function hideWhenDead(frameOf: (page: MessageEventSource | null) => HTMLElement | null): void {
  let line: MessagePort | undefined;
  addEventListener('message', ({ source, ports: [other] }) => {
    const frame = frameOf(source);
    if (!frame || !other) return;
    line = other;
    frame.hidden = false;
    other.addEventListener('close', () => {
      if (line === other) frame.hidden = true;
    });
    other.start();
  });
}
