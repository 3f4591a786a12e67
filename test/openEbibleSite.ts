import type { CatalogueRow } from '../src/main/scripture/ebible.ts';
import { ebibleList, ebibleRow } from './ebibleList.ts';
import { openService } from './openService.ts';
import { zip } from './zip.ts';

const LANGUAGES: readonly (readonly [code: string, own: string, english: string])[] = [
  ['spa', 'español', 'Spanish'],
  ['fra', 'français', 'French'],
  ['por', 'português', 'Portuguese'],
  ['yor', 'Yorùbá', 'Yoruba'],
  ['deu', 'Deutsch', 'German'],
  ['swh', 'Kiswahili', 'Swahili'],
  ['hin', 'हिन्दी', 'Hindi'],
  ['arb', 'العربية', 'Arabic'],
  ['tpi', 'Tok Pisin', 'Tok Pisin'],
  ['eng', 'English', 'English'],
];

/** A made-up text that can be installed: "Juan" is how it calls the Gospel of John. */
export const SPANISH = ebibleRow('spaprueba', {
  ...{ languageCode: 'spa', languageName: 'español', languageNameInEnglish: 'Spanish', title: 'Biblia de Prueba', ot: 23_145 },
});
const WORDS = '<v b="JHN" c="3" v="16">Una frase de prueba sobre la luz</v>\n<v b="JHN" c="3" v="17">Otra frase de prueba</v>';
const BOOK_NAMES = '<book code="JHN" short="Juan"/>';

/** The open-Bible site with 1,500 texts, of which one can be downloaded. `environment` leads the program to it. */
export async function openEbibleSite() {
  const files = new Map<string, string | Buffer>([
    ['translations.csv', ebibleList([SPANISH, ...Array.from({ length: 1499 }, (_, index) => madeUp(index))])],
    ['spaprueba_vpl.zip', zip({ 'spaprueba_vpl.xml': `<verseFile>\n${WORDS}\n</verseFile>` })],
    ['spaprueba_usfx.zip', zip({ 'BookNames.xml': `<BookNames>${BOOK_NAMES}</BookNames>` })],
  ]);
  /** The names of the files that were asked for. */
  const asked: string[] = [];
  const { address, ...service } = await openService(({ url = '' }, response) => {
    const name = url.replace('/Scriptures/', '');
    asked.push(name);
    const file = files.get(name);
    if (file === undefined) response.writeHead(404).end();
    else response.writeHead(200, { 'content-length': Buffer.byteLength(file) }).end(file);
  });
  return { ...service, files, asked, environment: { EBIBLE_URL: `${address}/Scriptures` } };
}

/** As mixed as the site's own: whole Bibles, portions, texts that may not be passed on, titles with commas and quotes. */
function madeUp(index: number): CatalogueRow {
  const [languageCode, languageName, languageNameInEnglish] = LANGUAGES[index % LANGUAGES.length] ?? ['und', '', ''];
  const number = Math.floor(index / LANGUAGES.length) + 1;
  return ebibleRow(`${languageCode}${number}`, {
    ...{ languageCode, languageName, languageNameInEnglish },
    title: number % 4 === 0 ? `The "Plain" ${languageNameInEnglish} Bible, edition ${number}` : `${languageNameInEnglish} Bible ${number}`,
    description: `Made up for tests.\nEdition ${number}`,
    copyright: `© ${2000 + (number % 25)} Nobody, Inc.`,
    redistributable: number % 5 !== 0,
    ot: number % 3 === 0 ? 23_145 : 0,
    nt: number % 7 === 0 ? 678 : 7957,
  });
}
