/*
 * Reads a passage in one or two translations, lines the verses up in rows and makes a slide of
 * each row. A translation's place in `translations` is also its place in a row's `texts`, so both
 * must keep the same order. Verses that a translation lacks are named in the notes of the first
 * slide. Each row is then drawn side by side or through the shared word layout.
 */
import { failure, mainT } from '../../i18n/said.ts';
import type { ItemContent } from '../../shared/library/serviceItems.ts';
import { parallelVerses } from '../../shared/scripture/parallelVerses.ts';
import type { VersePoint } from '../../shared/scripture/passages.ts';
import type { LayerState } from '../../shared/show/layers.ts';
import { sideBySideSlide, withGraphic } from '../../shared/show/textSlides.ts';
import type { BibleService } from '../scripture/BibleService.ts';
import { type FieldWords, type Look, wordLayers } from './looks.ts';
import { PLAIN_SLIDE, type Shown } from './shown.ts';

export type ScriptureSource = Pick<BibleService, 'passage' | 'label' | 'reference' | 'shown'>;

/** A slide for each verse, in one translation or two. */
export async function resolveScripture(
  { translation, passage, secondTranslation }: Extract<ItemContent, { type: 'scripture' }>,
  look: Look,
  bibles: ScriptureSource,
): Promise<Shown> {
  const first = await bibles.passage(translation, passage);
  const second = secondTranslation === null ? null : await bibles.passage(secondTranslation, passage);
  const rows = parallelVerses(second ? [first.verses, second.verses] : [first.verses]);
  const translations = [translation, secondTranslation].flatMap((id) => (id === null ? [] : { id, abbr: bibles.label(id) }));
  // Thrown only when no verse came from either translation; a gap in just one of them still gives
  // a slide.
  if (rows.length === 0) throw failure('describe.passageNotIn', { reference: first.reference, abbr: bibles.label(translation) });

  const t = mainT();
  const referenceOf = (ref: VersePoint, id: string) => bibles.reference({ start: ref, end: ref }, id);
  const leftOut = translations.flatMap(({ id, abbr }, side) => {
    // With two translations a gap shows as a null in the row; with one there is no other text to
    // compare with, so the passage's own list of missing verses counts.
    const refs = second ? rows.flatMap(({ ref, texts }) => (texts[side] === null ? ref : [])) : (first.missing ?? []);
    return refs.length > 0 ? t('describe.versesNotIn', { abbr, refs: refs.map((ref) => referenceOf(ref, id)).join(', ') }) : [];
  });
  const label = translations.map(({ abbr }) => abbr).join(' · ');

  return {
    title: first.reference,
    subtitle: label,
    slides: rows.map(({ ref, texts }, index) => {
      // A gap is filled with a sentence naming the translation, so two translations always give
      // two texts and the columns stay in place.
      const words = translations.map(({ abbr }, side) => texts[side] ?? t('describe.verseNotIn', { abbr }));
      // Verse 16 becomes "16 " and its words, while the template's `body` gets the words without
      // the number.
      const numbered = words.map((text) => `${ref.verse} ${text}`);
      const reference = referenceOf(ref, translation);
      return {
        ...PLAIN_SLIDE,
        key: `${ref.book}.${ref.chapter}.${ref.verse}`,
        label: reference,
        text: numbered.join('\n'),
        notes: index === 0 ? leftOut.join('\n') : '',
        layers: verseLayers(look, numbered, `${reference} (${label})`, { label: reference, sublabel: label, body: words.join('\n') }),
      };
    }),
  };
}

function verseLayers(look: Look, texts: string[], footer: string, fields: FieldWords): Partial<LayerState> {
  const { def, background, graphicUrl } = look;
  const [left = '', right] = texts;
  // Two columns need a second text and a theme without a layout; a layout has a single body, so
  // there both texts are joined by a line break.
  if (right === undefined || def.layout) {
    return wordLayers(look, { text: texts.join('\n') }, def.footer.show === 'none' ? null : footer, fields);
  }
  return { background, media: null, slide: { kind: 'slide', slide: withGraphic(sideBySideSlide(def, left, right, footer), graphicUrl) } };
}
