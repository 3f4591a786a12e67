import { expect, test } from 'vitest';
import { rels } from '../../../../test/pptx.ts';
import { zip } from '../../../../test/zip.ts';
import { PptxPackage, resolvePath } from './PptxPackage.ts';

const cfb = (inside: string) => Buffer.concat([Buffer.from('d0cf11e0a1b11ae1', 'hex'), Buffer.from(inside, 'utf16le')]);
const main = (target: string) => ({ '_rels/.rels': rels({ main: ['officeDocument', target] }), [target]: '<w:document/>' });
const cutOff = zip(main('ppt/presentation.xml')).subarray(0, 80);

test.each([
  ['with a password', cfb('..EncryptionInfo'), '"Easter.pptx" is password-protected or encrypted.'],
  ['of an old PowerPoint', cfb('PowerPoint Document'), '"Easter.pptx" is an older PowerPoint (.ppt) or other Office file'],
  ['that is a picture', Buffer.from('GIF89a'), '"Easter.pptx" is not a PowerPoint (.pptx) file.'],
  ['that is cut off', cutOff, '"Easter.pptx" could not be opened: the file is damaged'],
  ['of Word', zip(main('word/document.xml')), 'It looks like a Word document.'],
  ['of Excel', zip(main('xl/workbook.xml')), 'It looks like an Excel workbook.'],
  ['that is another archive', zip({ 'photo.txt': '' }), '"Easter.pptx" is a zip file but not a PowerPoint presentation.'],
  ['with a damaged presentation', zip({ 'ppt/presentation.xml': '<p:presentation>' }), 'The part ppt/presentation.xml is damaged'],
])('a file %s is refused with what to do', async (_what, bytes, refusal) => {
  const read = async () => (await PptxPackage.open(bytes, 'Easter.pptx')).presentationPath();
  await expect(read()).rejects.toThrow(refusal);
});

test('parts are found however their names are written', async () => {
  const pkg = await PptxPackage.open(
    zip({
      'PPT/Slides/Slide1.xml': '<p:sld/>',
      'PPT/Slides/_rels/Slide1.xml.rels': rels({ a: ['image', '../media/IMAGE%201.png'], b: ['hyperlink', '../x.html', 'External'] }),
      'PPT/Media/image 1.png': '',
    }),
    'Easter.pptx',
  );
  expect(pkg.xml('ppt/slides/slide1.xml')?.name).toBe('p:sld');
  expect(pkg.rels(pkg.resolveName('ppt/slides/slide1.xml')).map(({ target }) => target)).toEqual(['PPT/Media/image 1.png', '../x.html']);
});

test.each([
  ['../media/image1.png', 'ppt/media/image1.png'],
  ['/ppt/media/image%201.png', 'ppt/media/image 1.png'],
  ['./100%.png', 'ppt/slides/100%.png'],
  ['../../../../etc/passwd', 'etc/passwd'],
])('%s on a slide is the part %s', (target, path) => {
  expect(resolvePath('ppt/slides/', target)).toBe(path);
});
