import type { Locator, Page } from 'playwright-core';

/** How much a canvas and a screen differ where they differ most, from 0 to 255. Both are blurred: only words in another place count. */
export async function pictureDifference(canvas: Locator, screen: Page): Promise<number> {
  const shown = (await screen.screenshot()).toString('base64');
  return canvas.evaluate(async (element: HTMLCanvasElement, png) => {
    const picture = new Image();
    picture.src = `data:image/png;base64,${png}`;
    await picture.decode();
    const [drawn = [], wanted = []] = [element, picture].map((source) => {
      const pen = new OffscreenCanvas(480, 270).getContext('2d');
      if (pen) pen.filter = 'blur(4px)';
      pen?.drawImage(source, 0, 0, 480, 270);
      return [...(pen?.getImageData(0, 0, 480, 270).data ?? [])];
    });
    return drawn.reduce((most, value, at) => Math.max(most, Math.abs(value - (wanted[at] ?? 0))), 0);
  }, shown);
}
