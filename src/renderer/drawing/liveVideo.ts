/** An element for pictures that come by themselves, silent until somebody wants to hear it. `onPicture` is called once. */
export function liveVideo(fit: 'contain' | 'cover', onPicture: () => void): HTMLVideoElement {
  const el = document.createElement('video');
  Object.assign(el, { muted: true, autoplay: true, playsInline: true });
  el.style.objectFit = fit;
  el.requestVideoFrameCallback(onPicture);
  return el;
}
