import { ZOOM_MAX, ZOOM_MIN } from '../../../shared/video/browserState.ts';

const ZOOM_STEPS = [ZOOM_MIN, 0.33, 0.5, 0.67, 0.75, 0.8, 0.9, 1, 1.1, 1.25, 1.5, 1.75, 2, 2.5, 3, 4, ZOOM_MAX];
/** Two sizes so close are the same. */
const NEAR = 0.001;

/** The next size, also from one between two steps. */
export const zoomStep = (zoom: number, way: 'in' | 'out'): number =>
  way === 'in'
    ? (ZOOM_STEPS.find((step) => step > zoom + NEAR) ?? ZOOM_MAX)
    : (ZOOM_STEPS.findLast((step) => step < zoom - NEAR) ?? ZOOM_MIN);
