/*
 * Turns an unchecked patch into one that holds only known fields in their stored form. A kind,
 * mode, switch or display of the wrong type is left out silently, while a blank name or a wrong
 * mask, reference, channel, background or NDI block throws, so the caller gets either the whole
 * cleaned patch or nothing.
 */
import { failure } from '../../i18n/said.ts';
import { cleanOptionalText, cleanText, isRecord, partOf } from '../library/cleaning.ts';
import { cleanReference } from '../library/cleanReference.ts';
import { isId } from '../library/isId.ts';
import { isWhole } from '../library/isWhole.ts';
import { ALL_LAYERS_MASK, type Output } from '../library/outputs.ts';

/** What the operator changes about an output. */
export type OutputPatch = Partial<Omit<Output, 'id' | 'position' | 'displayLabel'>>;

export interface OutputPatchNeeds {
  themeExists(id: string): boolean;
  stageLayoutExists(id: string): boolean;
}

/** Windows and receivers read these as parts of a path or of the computer's name. */
const NOT_IN_NDI_NAMES = /[()\\/:*?"<>|]/g;

/** Only the fields that were given, each as it is stored. Whether the channel exists is for the caller to say. */
export function cleanOutputPatch(patch: unknown, { themeExists, stageLayoutExists }: OutputPatchNeeds): OutputPatch {
  const given = partOf(patch);
  const { kind, mode, enabled, captions, displayId } = given;
  const clean: OutputPatch = {};
  if (typeof given.name === 'string') clean.name = cleanName(given.name);
  if (kind === 'audience' || kind === 'stage') clean.kind = kind;
  if (mode === 'fullscreen' || mode === 'window' || mode === 'headless') clean.mode = mode;
  if (typeof enabled === 'boolean') clean.enabled = enabled;
  if (typeof captions === 'boolean') clean.captions = captions;
  // Null is a value of its own here: it hands the choice of the display back to the program.
  if (displayId === null || isWhole(displayId)) clean.displayId = displayId;
  // From here on only undefined means "not given". Null goes on to the cleaners, which accept it
  // for a channel or a background and throw for the mask and for NDI.
  if (given.layerMask !== undefined) clean.layerMask = cleanLayerMask(given.layerMask);
  if (given.themeId !== undefined) clean.themeId = cleanReference(given.themeId, themeExists, 'errors.themeGone');
  if (given.channel !== undefined) clean.channel = cleanChannel(given.channel);
  if (given.background !== undefined) clean.background = cleanBackground(given.background);
  if (given.stageLayoutId !== undefined) {
    clean.stageLayoutId = cleanReference(given.stageLayoutId, stageLayoutExists, 'errors.stageLayoutGone');
  }
  if (given.ndi !== undefined) clean.ndi = cleanNdi(given.ndi);
  return clean;
}

function cleanName(value: string): string {
  const name = cleanText(value, 60);
  if (!name) throw failure('errors.outputNameEmpty');
  return name;
}

function cleanLayerMask(value: unknown): number {
  if (!isWhole(value, 0, ALL_LAYERS_MASK)) throw new Error('Layer choice is not valid');
  return value;
}

function cleanChannel(value: unknown): string | null {
  if (value !== null && !isId(value)) throw new Error('Channel is not valid');
  return value;
}

function cleanBackground(value: unknown): Output['background'] {
  if (value === null) return null;
  const { source, id, name } = partOf(value);
  const known = source === 'ndi' || source === 'cast' || source === 'device';
  // An overlong id is refused rather than cut, because a shortened one would no longer match its
  // input. The name may be cut, and a missing one becomes empty text.
  if (!known || typeof id !== 'string' || !id || id.length > 300) throw new Error('Background input is not valid');
  return { source, id, name: String(name ?? '').slice(0, 120) };
}

function cleanNdi(value: unknown): Output['ndi'] {
  if (!isRecord(value)) throw new Error('NDI settings are not valid');
  const { enabled, name, alpha } = value;
  // The forbidden characters go before the text is cleaned, so blanks they leave at the ends are
  // trimmed too: " Hall (2): left " becomes "Hall 2 left", and ":::" leaves nothing and ends as
  // null.
  const kept = typeof name === 'string' ? name.replace(NOT_IN_NDI_NAMES, '') : null;
  // The block is always complete: without `enabled` it comes out switched off, without `alpha` it
  // has alpha on.
  return { enabled: enabled === true, name: cleanOptionalText(kept, 60), alpha: alpha !== false };
}
