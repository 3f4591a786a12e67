/*
 * Maps the kinds, fields and motions of templates to the keys of their texts, so that the controls
 * which show them hold no wording of their own. The records are typed by the shared unions, so a
 * kind or field added there fails to compile until it has a key here. Motions are ordered lists
 * instead, one for the way in and one for the way out.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { TemplateFieldName, TemplateKind, TemplateMotion } from '../../../shared/library/templates.ts';

export const KIND_NAMES: Readonly<Record<TemplateKind, PlainKey>> = {
  scripture: 'designer.kindScripture',
  lyrics: 'designer.kindLyrics',
  quotation: 'designer.kindQuotation',
};

/** Before the choice of the template that each kind of content uses. */
export const USES: Readonly<Record<TemplateKind, PlainKey>> = {
  scripture: 'themesPane.scriptureUses',
  lyrics: 'themesPane.lyricsUse',
  quotation: 'themesPane.quotationsUse',
};

/**
 * Leaves out `body`, whose name depends on the kind of template; `fieldName` looks that one up in
 * `BODY_NAMES`.
 */
const FIELD_NAMES: Readonly<Record<Exclude<TemplateFieldName, 'body'>, PlainKey>> = {
  heading: 'designer.fieldHeading',
  reference: 'designer.fieldReference',
  version: 'designer.fieldVersion',
  title: 'designer.fieldTitle',
  author: 'designer.fieldAuthor',
  credit: 'designer.fieldCredit',
  attribution: 'designer.fieldAttribution',
};
const BODY_NAMES: Readonly<Record<TemplateKind, PlainKey>> = {
  scripture: 'designer.fieldBody',
  lyrics: 'designer.fieldLyrics',
  quotation: 'designer.fieldQuotation',
};

/** What a field of a template is called: its main words by what they are. */
export const fieldName = (kind: TemplateKind, field: TemplateFieldName): PlainKey =>
  field === 'body' ? BODY_NAMES[kind] : FIELD_NAMES[field];

interface MotionName {
  value: TemplateMotion['type'];
  text: PlainKey;
}

/**
 * Unlike the records, a list may miss a motion without a type error. `EXITS` repeats these values
 * with other texts: `slide-up` reads as sliding down there.
 */
export const MOTIONS: readonly MotionName[] = [
  { value: 'none', text: 'designer.motionNone' },
  { value: 'fade', text: 'designer.motionFade' },
  { value: 'slide-up', text: 'designer.motionSlideUp' },
  { value: 'slide-left', text: 'designer.motionSlideLeft' },
  { value: 'scale', text: 'designer.motionScale' },
];

/** The same movements on the way out. */
export const EXITS: readonly MotionName[] = [
  { value: 'none', text: 'designer.exitNone' },
  { value: 'fade', text: 'designer.motionFade' },
  { value: 'slide-up', text: 'designer.exitSlideDown' },
  { value: 'slide-left', text: 'designer.exitSlideRight' },
  { value: 'scale', text: 'designer.exitShrink' },
];
