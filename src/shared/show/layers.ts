import { failure } from '../../i18n/said.ts';

/** The live layers, bottom to top. */
export const LAYER_IDS = ['background', 'media', 'slide', 'props', 'lowerThird', 'messages', 'logo'] as const;
export type LayerId = (typeof LAYER_IDS)[number];

/** What a layer shows. */
export type LayerContent = { kind: 'color'; color: string } | { kind: 'text'; text: string };

export type LayerState = Record<LayerId, LayerContent | null>;

/** What one output's page draws. */
export type OutputLayers = LayerState;

const MAX_TEXT = 4000;

export const emptyLayers = (): LayerState => ({
  background: null,
  media: null,
  slide: null,
  props: null,
  lowerThird: null,
  messages: null,
  logo: null,
});

export function cleanLayerId(value: unknown): LayerId {
  const id = LAYER_IDS.find((known) => known === value);
  if (!id) throw new Error(`Unknown layer ${String(value)}`);
  return id;
}

export function cleanLayerContent(value: unknown): LayerContent {
  const given: Record<string, unknown> = Object(value);
  switch (given.kind) {
    case 'color':
      return { kind: 'color', color: cleanColor(given.color) };
    case 'text':
      return { kind: 'text', text: cleanText(given.text) };
    default:
      throw new Error('Unknown layer content');
  }
}

function cleanColor(value: unknown): string {
  if (typeof value !== 'string' || !/^#[0-9a-f]{6}$/i.test(value)) throw new Error('Colour must be #rrggbb');
  return value;
}

function cleanText(value: unknown): string {
  const text = String(value ?? '').slice(0, MAX_TEXT);
  if (!text.trim()) throw failure('errors.textEmpty');
  return text;
}
