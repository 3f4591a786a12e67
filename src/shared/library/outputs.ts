/** A place that the program draws to: a screen, a window, or a picture for the network alone. */
export interface Output {
  id: string;
  name: string;
  kind: 'audience' | 'stage';
  /** Null: the program chooses. */
  displayId: number | null;
  /** As the display was called when it was chosen: systems number their displays anew. */
  displayLabel: string | null;
  /** `headless` has no window and is seen over NDI only. */
  mode: 'fullscreen' | 'window' | 'headless';
  enabled: boolean;
  /** Its place in the list. */
  position: number;
  /** Bit n shows the layer n of `LAYER_IDS`. */
  layerMask: number;
  /** In place of the theme of each item. */
  themeId: string | null;
  ndi: {
    enabled: boolean;
    /** Null: that of the output. */
    name: string | null;
    /** Transparent where nothing is drawn. */
    alpha: boolean;
  };
  /** For the stage; null is the built-in layout. */
  stageLayoutId: string | null;
  captions: boolean;
  /** Behind the words in place of the live background. */
  background: { source: 'ndi' | 'cast' | 'device'; id: string; name: string } | null;
  /** Null: the service. */
  channel: string | null;
}

export const MAX_OUTPUTS = 16;
export const ALL_LAYERS_MASK = 127;

export const OUTPUT_DEFAULTS = {
  layerMask: ALL_LAYERS_MASK,
  themeId: null,
  ndi: { enabled: false, name: null, alpha: true },
  stageLayoutId: null,
  captions: false,
  background: null,
  channel: null,
} as const satisfies Partial<Output>;

export const layerShown = (mask: number, layer: number): boolean => (mask & (1 << layer)) !== 0;
