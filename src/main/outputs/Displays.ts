import type { Desktop, Display, StudioWindow } from '../../desktop/desktop.ts';
import { mainT } from '../../i18n/said.ts';
import type { DisplayInfo } from '../../shared/outputs/displays.ts';
import type { Log } from '../base/log.ts';

export interface DisplaysNeeds {
  desktop: Pick<Desktop, 'displays' | 'on'>;
  log: Log;
  /** An output may have to move: a display came, went or changed, or the studio window moved. */
  onChange(): void;
}

export class Displays {
  readonly #needs: DisplaysNeeds;
  #studio: StudioWindow | null = null;

  constructor(needs: DisplaysNeeds) {
    this.#needs = needs;
    needs.desktop.on('displays', (kind, display, changed) => {
      needs.log.info(`display ${kind}: ${inWords(display)}${changed.length ? ` (${changed.join(', ')})` : ''}`);
      needs.onChange();
    });
  }

  /** Its display is never taken for an output that finds its own. */
  watchOperator(studio: StudioWindow): void {
    this.#studio = studio;
    studio.on('moved', () => this.#needs.onChange());
  }

  /** In the system's order. */
  list(): DisplayInfo[] {
    const displays = this.#needs.desktop.displays();
    // The studio may still stand where a display was a moment ago: the system will move it to the primary one.
    const studioOn = this.#studio?.alive ? this.#studio.displayId() : null;
    const withStudio = displays.find(({ id }) => id === studioOn) ?? displays.find(({ primary }) => primary);
    return displays.map((display, place) => ({
      ...display,
      label: display.label || mainT()('names.display', { n: place + 1 }),
      hasOperatorWindow: display === withStudio,
    }));
  }
}

const inWords = ({ id, label, bounds }: Display) => `${label || id} ${bounds.width}×${bounds.height}`;
