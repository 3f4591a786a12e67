/*
 * Runs `importPptx` on whole decks and checks the title, slides, media and warnings that come
 * back. Most decks are small archives put together in memory from XML pieces, where `parts` adds
 * files or replaces those the helper would write; others come from a fixture or from PptxGenJS.
 * Expected boxes are in pixels of a slide of 1920 by 1080, with 144 pixels to the inch and two to
 * the point, so a shape at 1 inch stands at 144 and a font of 44 points is 88.
 */
import { readFileSync, statSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import PptxGenJS from 'pptxgenjs';
import { expect, test } from 'vitest';
import { inch, part, pptx, rels, SLIDE_RELS, solid, sp, xfrm } from '../../../../test/pptx.ts';
import { importPptx } from './importPptx.ts';

type Deck = Parameters<typeof pptx>[0];

/**
 * Takes either the pieces of a deck or a finished archive. Videos are kept unless a test says
 * otherwise, and the name matters where a title or an error message is made from it.
 */
const read = (deck: Deck | Buffer, name = 'Easter.pptx', keepVideo = true) =>
  importPptx(Buffer.isBuffer(deck) ? deck : pptx(deck), name, { keepVideo });

/**
 * Resolved from the place of this module, so the tests do not depend on the folder they are
 * started in.
 */
const fixture = (name: string) => fileURLToPath(new URL(`../../../../test/fixtures/${name}`, import.meta.url));
/**
 * `properties` goes before the paragraph, which is where a text body has its `a:bodyPr`.
 */
const text = (words: string, properties = '') => `${properties}<a:p><a:r><a:t>${words}</a:t></a:r></a:p>`;
const red = solid('FF0000');
const at = (x: number, y: number, w: number, h: number) => ({ x, y, w, h });
/**
 * `properties` lands in `p:nvPr`, where films and sounds are declared, and `more` follows the
 * blip, where a crop is written. The default box gives 144, 144, 288, 144 in pixels.
 */
const pic = (id: string, { properties = '', more = '', box = xfrm(1, 1, 2, 1) } = {}) =>
  `<p:pic><p:nvPicPr><p:cNvPr/><p:nvPr>${properties}</p:nvPr></p:nvPicPr>
    <p:blipFill><a:blip r:embed="${id}"/>${more}</p:blipFill><p:spPr>${box}</p:spPr></p:pic>`;
/** The slide's own relationships, beside that to its layout. */
const slideRels = (list: Parameters<typeof rels>[0], n = 1) => ({
  [`ppt/slides/_rels/slide${n}.xml.rels`]: rels({ ...SLIDE_RELS, ...list }),
});

test('a deck of LibreOffice comes in with its words, places and colours', async () => {
  const { title, slides, warnings } = await read(readFileSync(fixture('lent.pptx')));
  expect([title, warnings]).toEqual(['Stations of Lent', []]);
  // `toMatchObject` compares only the fields named here, but arrays must have the same length, so
  // an element too many fails as well. The nested list item is expected to be indented by two em
  // spaces for its level.
  expect(slides).toMatchObject([
    {
      background: { kind: 'color', color: '#ffffff' },
      elements: [
        { type: 'shape', fill: '#ffc000' },
        { text: 'Stations of Lent', style: { color: '#1b2434', align: 'center', valign: 'middle' } },
        { text: '• Ashes\n\u2003\u2003• Wednesday evening\n• Palms', box: { x: 96.02 } },
        { type: 'shape', fill: '#2a6099', stroke: null },
        { text: 'Come early', style: { color: '#ffffff' } },
      ],
    },
  ]);
});

test('a deck of another program has its list, its film and its notes', async () => {
  const deck = new PptxGenJS();
  deck.layout = 'LAYOUT_WIDE';
  deck.title = 'Baptism';
  deck.defineSlideMaster({
    title: 'HALL',
    background: { color: '1B2434' },
    objects: [
      { placeholder: { options: { name: 'body', type: 'body', x: 1, y: 1, w: 8, h: 4, color: 'FFFFFF', fontSize: 30 }, text: '' } },
    ],
  });
  const slide = deck.addSlide({ masterName: 'HALL' });
  // `breakLine` ends the paragraph after each item, so that the list has two numbered lines and
  // not one.
  const items = ['Come', 'Pray'].map((text) => ({ text, options: { bullet: { type: 'number' }, breakLine: true } as const }));
  slide.addText(items, { placeholder: 'body' });
  slide.addMedia({ type: 'video', path: fixture('redThenBlue.webm'), x: 1, y: 1, w: 6, h: 3 });
  slide.addNotes('Wait for the family');

  // `write` is typed to return several kinds of data; the template literal makes a string of it,
  // which `Buffer.from` can decode as base64.
  const { title, slides, media, warnings } = await read(Buffer.from(`${await deck.write({ outputType: 'base64' })}`, 'base64'));
  const [film] = media;
  // The length is compared with the size of the file on disk, so a film that came in cut short
  // would fail.
  expect([title, warnings, film?.data.length]).toEqual(['Baptism', [], statSync(fixture('redThenBlue.webm')).size]);
  // The placeholder stands at 1 inch, and the text begins inside its insets of 0.1 and 0.05 inch:
  // 144 + 14.4 = 158.4 and 144 + 7.2 = 151.2. The 30 points become 60.
  const list = { text: '1. Come\n2. Pray', box: { x: 158.4, y: 151.2 }, style: { color: '#ffffff', fontSize: 60 } };
  const background = { kind: 'color', color: '#1b2434' };
  // The film is no element of the slide; the slide points to it by the key that it has in `media`.
  expect(slides).toMatchObject([{ background, notes: 'Wait for the family', videoMediaId: film?.key, elements: [list] }]);
});

test('a title stands where its layout wants it, in the style of the master', async () => {
  // `ctrTitle` has to find the layout's `title` although the types differ, and the second
  // placeholder has only its `idx` of 13 to be found by, inside a group. The box and the insets of
  // the title come from the layout and win over the 9 by 9 inches of the master, which still gives
  // the anchor, the alignment and the size.
  const { slides } = await read({
    slides: [sp('', { ph: 'type="ctrTitle"', text: text('He is risen') }) + sp('', { ph: 'idx="13"', text: text('Indeed') })],
    layout:
      sp(xfrm(1, 1, 4, 1), { ph: 'type="title"', text: '<a:bodyPr lIns="0" tIns="0" rIns="0" bIns="0"/>' }) +
      `<p:grpSp>${sp(xfrm(1, 3, 4, 2) + red, { ph: 'type="pic" idx="13"' })}</p:grpSp>`,
    parts: {
      'ppt/slideMasters/master.xml': part('sldMaster', sp(xfrm(0, 0, 9, 9), { ph: 'type="title"', text: '<a:bodyPr anchor="b"/>' }), {
        more: '<p:txStyles><p:titleStyle><a:lvl1pPr algn="ctr"><a:defRPr sz="4400"/></a:lvl1pPr></p:titleStyle></p:txStyles>',
      }),
    },
  });
  // `Indeed` takes the red fill of its layout placeholder as a shape of its own under the text.
  // The text box is that shape less the default insets on both sides: 576 - 28.8 = 547.2 wide and
  // 288 - 14.4 = 273.6 high.
  expect(slides[0]?.elements).toMatchObject([
    { text: 'He is risen', box: at(144, 144, 576, 144), style: { fontSize: 88, align: 'center', valign: 'bottom' } },
    { type: 'shape', fill: '#ff0000', box: at(144, 432, 576, 288) },
    { text: 'Indeed', box: at(158.4, 439.2, 547.2, 273.6), style: { fontSize: 36, align: 'left' } },
  ]);
});

// The shape reaches from 144 to 432. Left-aligned words keep their left edge and may run to the
// edge of the slide, 144 + 1776 = 1920. Right-aligned ones keep the right edge at 432. Centred
// ones keep the middle at 288, so the left edge of the slide limits both sides and the box is 576
// wide.
test.each([
  ['l', at(144, 144, 1776, 144)],
  ['ctr', at(0, 144, 576, 144)],
  ['r', at(0, 144, 432, 144)],
])('words that were only typed somewhere (%s) keep their line in a wider font', async (algn, box) => {
  // `wrap="none"` is what makes the box grow; the insets are 0 so that the expected numbers are
  // those of the shape itself.
  const words = `<a:bodyPr wrap="none" lIns="0" tIns="0" rIns="0" bIns="0"/><a:p><a:pPr algn="${algn}"/><a:r><a:t>Welcome</a:t></a:r></a:p>`;
  const { slides } = await read({ slides: [sp(xfrm(1, 1, 2, 1), { text: words })] });
  expect(slides[0]?.elements).toMatchObject([{ text: 'Welcome', box }]);
});

test('shapes in groups stand where the groups put them, filled as these are', async () => {
  // `off` and `ext` place the group in its parent, and `inner` is the size of the coordinates its
  // children use, so the scale is `ext / inner`.
  const group = (off: number, ext: number, inner: number, content: string) => `<p:grpSp><p:grpSpPr><a:xfrm>
    <a:off x="${inch(off)}" y="0"/><a:ext cx="${inch(ext)}" cy="${inch(ext)}"/><a:chOff x="0" y="0"/><a:chExt cx="${inch(inner)}" cy="${inch(inner)}"/>
    </a:xfrm>${red}</p:grpSpPr>${content}</p:grpSp>`;
  // The outer group scales by 4 / 8, the inner one by 4 / 2. The shape at 1 inch goes to x = 2 + 1
  // * 2 = 4 in the outer group and to 2 + 4 * 0.5 = 4 on the slide, which is 576; its y goes from
  // 1 to 2 and back to 1. Scaling and shifting in another order would give other places.
  const { slides } = await read({ slides: [group(2, 4, 8, group(2, 4, 2, sp(`${xfrm(1, 1, 1, 1)}<a:grpFill/>`)))] });
  // One inch in the inner group is two in the outer one, and there two are one on the slide.
  expect(slides[0]?.elements).toMatchObject([{ fill: '#ff0000', box: at(576, 144, 144, 144) }]);
});

const preset = (name: string, more = '') => `<a:prstGeom prst="${name}">${more}</a:prstGeom>`;
/**
 * 25400 units are 2 points, at 12700 to the point, so a border of 4 pixels is expected.
 */
const line = `<a:ln w="25400">${solid('0000FF')}</a:ln>`;
/**
 * An index of 0 means that the style gives no fill or no border, even though a colour is written
 * beside it.
 */
const styled = (fill: number, border: number) =>
  `<p:style><a:lnRef idx="${border}"><a:srgbClr val="0000FF"/></a:lnRef><a:fillRef idx="${fill}"><a:srgbClr val="FF0000"/></a:fillRef></p:style>`;

// The default corner is about a sixth of the shorter side, 144 / 6 = 24, and an `adj` of 50000 is
// half of it, 72. The `a:noFill` of a shape must win over its style, and a star keeps its words
// but loses its outline and fill. The shape at 14 inches begins at 2016, beyond the right edge of
// 1920. Of the alternatives, the one that requires `cx1` is passed over, and the fallback is not
// drawn beside the second.
test.each<[string, string, object[]]>([
  ['round corners', sp(xfrm(1, 1, 2, 1) + preset('roundRect') + red), [{ shape: 'rect', radius: 24, stroke: null, strokeWidth: 0 }]],
  [
    'rounder ones',
    sp(xfrm(1, 1, 2, 1) + preset('roundRect', '<a:avLst><a:gd name="adj" fmla="val 50000"/></a:avLst>') + red),
    [{ radius: 72 }],
  ],
  [
    'an ellipse with a border',
    sp(xfrm(1, 1, 2, 1) + preset('ellipse') + line),
    [{ shape: 'ellipse', fill: null, stroke: '#0000ff', strokeWidth: 4 }],
  ],
  ['the colours of its style', sp(xfrm(1, 1, 2, 1), { style: styled(1, 0) }), [{ fill: '#ff0000', stroke: null }]],
  ['none of its style', sp(`${xfrm(1, 1, 2, 1)}<a:noFill/><a:ln><a:noFill/></a:ln>`, { style: styled(1, 1) }), []],
  ['a line without a fill', sp(xfrm(1, 1, 2, 0) + preset('line') + red + line), [{ shape: 'line', fill: null, stroke: '#0000ff' }]],
  ['the words of a star', sp(xfrm(1, 1, 2, 1) + preset('star5') + red, { text: text('Joy') }), [{ text: 'Joy' }]],
  ['nothing beside the slide', sp(xfrm(14, 1, 2, 1) + red), []],
  ['nothing that is hidden', sp(xfrm(1, 1, 2, 1) + red).replace('<p:cNvPr/>', '<p:cNvPr hidden="1"/>'), []],
  [
    'the first alternative that is known here',
    `<mc:AlternateContent><mc:Choice Requires="cx1">${sp('')}</mc:Choice><mc:Choice Requires="p14 a14">${sp(xfrm(1, 1, 2, 1) + red)}</mc:Choice>
      <mc:Fallback>${sp(xfrm(1, 1, 2, 1) + line)}</mc:Fallback></mc:AlternateContent>`,
    [{ fill: '#ff0000' }],
  ],
])('a shape has %s', async (_what, shape, elements) => {
  const { slides } = await read({ slides: [shape] });
  expect(slides[0]?.elements).toMatchObject(elements);
  expect(slides[0]?.elements).toHaveLength(elements.length);
});

test('a table is a text on the colour of most of its cells', async () => {
  const cell = (words: string, fill = '') => `<a:tc><a:txBody>${text(words)}</a:txBody><a:tcPr>${fill}</a:tcPr></a:tc>`;
  // A graphic frame has its place in `p:xfrm`, so the prefix that the helper writes is changed.
  // The frame is 1 inch high and its row 2 inches, which is why a height of 288 is expected.
  const frame = (first: string) => `<p:graphicFrame>${xfrm(1, 1, 4, 1).replaceAll('a:xfrm', 'p:xfrm')}<a:graphic>
    <a:graphicData uri="urn:x/table"><a:tbl><a:tr h="${inch(2)}">${first}${cell('Prayer', red)}${cell('7 pm')}</a:tr></a:tbl></a:graphicData></a:graphic></p:graphicFrame>`;
  // On the first slide two of three cells are red, enough for a rectangle under the text; on the
  // second it is one of three, and the text stands alone.
  const { slides, warnings } = await read({ slides: [frame(cell('Monday', red)), frame(cell('Monday'))] });
  const words = { type: 'text', text: 'Monday | Prayer | 7 pm', box: at(144, 144, 576, 288) };
  expect(slides.map(({ elements }) => elements)).toMatchObject([[{ fill: '#ff0000', box: words.box }, words], [words]]);
  // Both slides give the same warning, which is told once with the numbers of both.
  expect(warnings).toEqual(['Slides 1, 2: A table was converted to plain text.']);
});

test('what a master and a layout draw lies under every slide that does not hide it', async () => {
  const square = (color: string) => sp(xfrm(1, 1, 1, 1) + solid(color));
  // `showMasterSp="0"` hides what the layout draws as well as what the master draws. `show="0"`
  // hides the slide in a show, but it must still come in, with a warning.
  const hiding = part('sld', square('333333'), { attrs: 'showMasterSp="0" show="0"' });
  const { slides, warnings } = await read({
    slides: [square('333333'), ''],
    layout: square('222222'),
    master: square('111111') + sp(xfrm(0, 0, 1, 1) + red, { ph: 'type="body"', text: text('Click to edit') }),
    parts: { 'ppt/slides/slide2.xml': hiding },
  });
  // An element that is not a shape would give `false` here and fail the comparison, so the red
  // placeholder of the master, with its prompt, must leave nothing behind.
  const fills = slides.map(({ elements }) => elements.map((element) => element.type === 'shape' && element.fill));
  expect(fills).toEqual([['#111111', '#222222', '#333333'], ['#333333']]);
  expect(warnings).toEqual(['Slide 2: The slide is hidden in PowerPoint; it was imported as a normal slide.']);
});

const own = (fill: string) => `<p:bg><p:bgPr>${fill}</p:bgPr></p:bg>`;
const blip = (id: string) => own(`<a:blipFill><a:blip r:embed="${id}"/></a:blipFill>`);
/**
 * Index 1001 is the first background fill of the theme and 1002 the second, with the colour inside
 * taking the place of `phClr`. With 0 the case below expects the colour itself.
 */
const ref = (idx: number) => `<p:bg><p:bgRef idx="${idx}"><a:schemeClr val="accent1"/></p:bgRef></p:bg>`;
const white = { kind: 'color', color: '#ffffff' };

// The shade case halves each channel of `4472C4`: 68, 114 and 196 become 34, 57 and 98, which is
// `#223962`. A picture that cannot be shown must not end the search, so the slide with the `.wmf`
// gets the background of its master.
test.each([
  ['its own colour', own(red), ref(1001), { kind: 'color', color: '#ff0000' }],
  ['its own picture', blip('wide'), '', { kind: 'image', mediaId: 'ppt/media/wide.png', fit: 'cover' }],
  ['the colour of the master for a picture that cannot be shown', blip('old'), ref(0), { kind: 'color', color: '#4472c4' }],
  ['a shade that the theme makes of a colour', '', ref(1001), { kind: 'color', color: '#223962' }],
  ['a picture of the theme', '', ref(1002), { kind: 'image', mediaId: 'ppt/media/wide.png', fit: 'cover' }],
  ['white, as everywhere, when nothing is said', own('<a:noFill/>'), '', white],
])('a slide has for its background %s', async (_what, slide, master, background) => {
  // The same ids are given to the slide and to the theme, because a picture is looked up in the
  // relationships of the part that names it.
  const pictures = { wide: ['image', '../media/wide.png'], old: ['image', '../media/old.wmf'] };
  const { slides } = await read({
    slides: [''],
    parts: {
      'ppt/slides/slide1.xml': part('sld', '', { bg: slide }),
      'ppt/slideMasters/master.xml': part('sldMaster', '', { bg: master }),
      'ppt/theme/theme.xml': `<a:theme><a:themeElements><a:fmtScheme><a:bgFillStyleLst>
        <a:solidFill><a:schemeClr val="phClr"><a:shade val="50000"/></a:schemeClr></a:solidFill>
        <a:blipFill><a:blip r:embed="wide"/></a:blipFill></a:bgFillStyleLst></a:fmtScheme></a:themeElements></a:theme>`,
      'ppt/theme/_rels/theme.xml.rels': rels(pictures),
      'ppt/media/wide.png': 'png',
      'ppt/media/old.wmf': 'wmf',
      ...slideRels(pictures),
    },
  });
  expect(slides[0]?.background).toEqual(background);
});

test('a picture that several slides show comes in once, and what none shows stays out', async () => {
  // The logo is written as an absolute path in another case than the part has, and must still be
  // found as `ppt/media/logo.png`. `gone` names a part that the archive lacks, and `web` points
  // outside of it.
  const logo = {
    logo: ['image', '/PPT/media/logo.png'],
    gone: ['image', '../media/gone.png'],
    web: ['image', 'http://x/a.png', 'External'],
  };
  const { slides, media, warnings } = await read({
    slides: [pic('logo'), pic('logo', { more: '<a:srcRect l="10000"/>' }) + pic('gone') + pic('web')],
    parts: { 'ppt/media/logo.png': 'png', 'ppt/media/unused.png': 'png', ...slideRels(logo), ...slideRels(logo, 2) },
  });
  const shown = { type: 'image', mediaId: 'ppt/media/logo.png', fit: 'cover', box: at(144, 144, 288, 144) };
  // The second slide shows the logo only: the missing and the linked picture leave a warning each,
  // but no empty element.
  expect(slides.map(({ elements }) => elements)).toMatchObject([[shown], [shown]]);
  // The key is the path inside the archive, so both slides share one entry, and `unused.png` does
  // not appear.
  expect(media.map(({ key, fileName, data }) => [key, fileName, `${data}`])).toEqual([['ppt/media/logo.png', 'logo.png', 'png']]);
  expect(warnings).toEqual([
    'Slide 2: Cropped pictures were imported uncropped.',
    'Slide 2: A picture is missing from the file and was left out.',
    'Slide 2: A linked picture is not inside the file and was left out.',
  ]);
});

// With videos kept, neither film leaves its poster, not even the second one, which is dropped.
// Without them, both posters stay as pictures. The picture of the sound is left out either way.
test.each([
  [true, 'ppt/media/baptism.mp4', [], ['Only the first video on the slide was kept.', 'Audio was left out.']],
  [
    false,
    null,
    ['ppt/media/poster.png', 'ppt/media/poster.png'],
    ['An embedded video was left out. Import again with “keep embedded video” to include it.', 'Audio was left out.'],
  ],
])('films are kept when that is wanted (%s), else their posters', async (keepVideo, videoMediaId, posters, warnings) => {
  // The link leads out of the file, as `web` is external; the film inside the archive is found
  // through the `p14:media` in the extension list.
  const film = (id: string) => ({
    properties: `<a:videoFile r:link="web"/><p:extLst><p:ext><p14:media r:embed="${id}"/></p:ext></p:extLst>`,
  });
  const deck = {
    slides: [pic('poster', film('first')) + pic('poster', film('second')) + pic('poster', { properties: '<a:audioFile r:link="first"/>' })],
    parts: {
      'ppt/media/poster.png': 'png',
      'ppt/media/baptism.mp4': 'mp4',
      'ppt/media/choir.mp4': 'mp4',
      ...slideRels({
        poster: ['image', '../media/poster.png'],
        first: ['media', '../media/baptism.mp4'],
        second: ['media', '../media/choir.mp4'],
        web: ['video', 'http://x/a.mp4', 'External'],
      }),
    },
  };
  const { slides, warnings: said } = await read(deck, 'Easter.pptx', keepVideo);
  expect(slides[0]?.videoMediaId).toBe(videoMediaId);
  expect(slides[0]?.elements.map((element) => element.type === 'image' && element.mediaId)).toEqual(posters);
  expect(said).toEqual(warnings.map((warning) => `Slide 1: ${warning}`));
});

test('slides keep their numbers when one before them cannot be read', async () => {
  // Has no `p:xfrm`, which does no harm, since a chart is reported before any placing.
  const chart = '<p:graphicFrame><a:graphic><a:graphicData uri="urn:x/chart"/></a:graphic></p:graphicFrame>';
  // Slide 4 is XML that never closes, slide 5 has no relationship to a layout, and the list of the
  // presentation lacks `s6`. The five others hold a chart each.
  const { slides, warnings } = await read({
    slides: [chart, chart, chart, '', '', '', chart, chart],
    parts: {
      'ppt/slides/slide4.xml': '<p:sld>',
      'ppt/slides/_rels/slide5.xml.rels': rels({}),
      'ppt/_rels/presentation.xml.rels': rels(
        Object.fromEntries([1, 2, 3, 4, 5, 7, 8].map((n) => [`s${n}`, ['slide', `slides/slide${n}.xml`]])),
      ),
    },
  });
  expect(slides).toHaveLength(5);
  // Numbers are those in the deck, not among the slides that came in, so the last charts are on 7
  // and 8 although three slides before them are lost. A run of three is written as a range, a pair
  // is not.
  expect(warnings).toEqual([
    'Slides 1–3, 7, 8: A chart was left out.',
    'Slide 4: The slide could not be read and was left out (The part ppt/slides/slide4.xml is damaged and could not be read.).',
    'Slide 5: The slide’s master is missing from the file, so the slide was left out.',
    'Slide 6: The slide is missing from the file and was left out.',
  ]);
});

test('a deck without slides is told first of all', async () => {
  // The only slide is damaged, which may be reported too, but the deck as a whole must be told
  // before it.
  const { slides, warnings } = await read({ slides: [''], parts: { 'ppt/slides/slide1.xml': '<p:sld>' } });
  expect([slides, warnings[0]]).toEqual([[], 'The presentation has no slides that could be imported.']);
});

test('the notes of the speaker come along', async () => {
  // Only the `body` placeholder counts as notes, and its two paragraphs become two lines; the
  // picture of the slide on the notes page adds nothing.
  const { slides } = await read({
    slides: [''],
    parts: {
      'ppt/notesSlides/notes.xml': part(
        'notes',
        sp('', { ph: 'type="sldImg"' }) + sp('', { ph: 'type="body" idx="1"', text: text('Wait.') + text('Pray.') }),
      ),
      ...slideRels({ notes: ['notesSlide', '../notesSlides/notes.xml'] }),
    },
  });
  expect(slides[0]?.notes).toBe('Wait.\nPray.');
});

// Spaces around the title are trimmed. The title that PowerPoint gives by itself, in English or
// French, counts as none, and the file name without its ending is taken, whatever the case of that
// ending. When this leaves nothing either, a fixed title is used.
test.each([
  [' Holy Week ', 'Easter.pptx', 'Holy Week'],
  ['PowerPoint Presentation', 'Easter Service.PPTX', 'Easter Service'],
  ['Présentation PowerPoint', 'Pâques.pptx', 'Pâques'],
  ['', '.pptx', 'Untitled presentation'],
])('a deck with the title %j in the file %s is called %s', async (written, file, title) => {
  const core = `<cp:coreProperties><dc:title>${written}</dc:title></cp:coreProperties>`;
  expect((await read({ slides: [''], parts: { 'docProps/core.xml': core } }, file)).title).toBe(title);
});

test('slides of another shape stand in the middle', async () => {
  const slides = [sp(`<a:xfrm><a:off x="0" y="0"/><a:ext cx="9144000" cy="6858000"/></a:xfrm>${red}`)];
  // No slide size is given, so the import has to assume 10 by 7.5 inches. That is 1440 by 1080
  // pixels, and the 480 left over are split into 240 on each side.
  const presentation = '<p:presentation><p:sldIdLst><p:sldId r:id="s1"/></p:sldIdLst></p:presentation>';
  const deck = await read({ slides, parts: { 'ppt/presentation.xml': presentation } });
  expect(deck.slides[0]?.elements[0]?.box).toEqual(at(240, 0, 1440, 1080));
});

test('what is too much to be stored is said instead of being lost later', async () => {
  const square = sp(xfrm(1, 1, 1, 1) + red);
  // One entry for the first slide and 502 for the same second one make 503, three more than the
  // 500 that are kept.
  const ids = `<p:sldId r:id="s1"/>${'<p:sldId r:id="s2"/>'.repeat(502)}`;
  // One text and 203 squares are 204 items, four more than the 200 that are kept. The text of 5001
  // letters has to be cut and reported as well.
  const { slides, warnings } = await read({
    slides: [sp(xfrm(1, 1, 1, 1), { text: text('x'.repeat(5001)) }) + square.repeat(203), ''],
    parts: { 'ppt/presentation.xml': `<p:presentation><p:sldIdLst>${ids}</p:sldIdLst></p:presentation>` },
  });
  expect([slides.length, slides[0]?.elements.length]).toEqual([500, 200]);
  expect(warnings).toEqual([
    '3 slides were left out. A presentation has 500 at most.',
    'Slide 1: 4 items were left out. A slide has 200 at most.',
    'Slide 1: A very long text was cut off.',
  ]);
});

/** The archive with a part that is said to be that large unpacked. */
function claiming(archive: Buffer, name: string, bytes: number): Buffer {
  // The list of contents stands at the end of a zip archive, so the last match of the name is the
  // one in there, and 46 bytes of fixed fields come before it. The name must occur in the archive.
  const entry = archive.lastIndexOf(name) - 46;
  // Method 8 is deflate. A part that is merely stored is as large packed as unpacked, so only a
  // packed one can claim to grow.
  archive.writeUInt16LE(8, entry + 10);
  // The unpacked size is at byte 24 of the entry. The buffer is changed in place and returned only
  // for convenience.
  archive.writeUInt32LE(bytes, entry + 24);
  return archive;
}

test('a small file cannot fill the memory', async () => {
  const GB = 2 ** 30;
  // A function, because `claiming` writes into the archive it is given; each check needs a fresh
  // one without the claim of the other.
  const deck = () =>
    pptx({
      slides: [pic('huge') + pic('logo')],
      parts: {
        'ppt/media/huge.png': 'png',
        'ppt/media/logo.png': 'png',
        ...slideRels({ huge: ['image', '../media/huge.png'], logo: ['image', '../media/logo.png'] }),
      },
    });
  // A picture that claims too much is left out with a warning, and the rest of the slide still
  // comes in.
  const { media, warnings } = await read(claiming(deck(), 'ppt/media/huge.png', GB));
  expect(media.map(({ fileName }) => fileName)).toEqual(['logo.png']);
  expect(warnings).toEqual(['Slide 1: A picture or video is too large to be imported and was left out.']);
  // The theme cannot be left out like a picture, so the same claim there makes the whole import
  // fail, with the file name in the message.
  await expect(read(claiming(deck(), 'ppt/theme/theme.xml', GB))).rejects.toThrow('"Easter.pptx" could not be opened: the file is damaged');
});
