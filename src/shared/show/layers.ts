/** The live layers, bottom to top. */
export const LAYER_IDS = ['background', 'media', 'slide', 'props', 'lowerThird', 'messages', 'logo'] as const;
export type LayerId = (typeof LAYER_IDS)[number];

/** What a layer shows. */
export type LayerContent = { kind: 'color'; color: string } | { kind: 'text'; text: string };

export type LayerState = Record<LayerId, LayerContent | null>;

/** What one output's page draws. */
export type OutputLayers = LayerState;

export function cleanLayerId(value: unknown): LayerId {
  const id = LAYER_IDS.find((known) => known === value);
  if (!id) throw new Error(`Unknown layer ${String(value)}`);
  return id;
}
