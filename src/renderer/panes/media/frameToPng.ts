const THUMBNAIL_WIDTH = 480;

/** As a PNG of 480 pixels width at most; null for a film without a picture. */
export async function frameToPng(source: CanvasImageSource, width: number, height: number): Promise<Uint8Array | null> {
  if (!width || !height) return null;
  const scale = Math.min(1, THUMBNAIL_WIDTH / width);
  const canvas = new OffscreenCanvas(Math.round(width * scale) || 1, Math.round(height * scale) || 1);
  const pen = canvas.getContext('2d');
  if (!pen) return null;
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(source, 0, 0, canvas.width, canvas.height);
  const png = await canvas.convertToBlob();
  return new Uint8Array(await png.arrayBuffer());
}
