import { eachVerse, type VersePoint } from '../src/shared/scripture/passages.ts';
import type { Answer } from './openService.ts';

interface Listed {
  id: string;
  abbreviation: string;
  name: string;
  language: string;
}

/** Made-up translations: no licensed text is here. */
export const TRIAL = { id: '71c6eab17ae5b667-01', abbreviation: 'TRIAL', name: 'The Trial Version', language: 'eng' };
const PRUEBA = { id: '592420522e16049f-01', abbreviation: 'PRUEBA', name: 'Versión de Prueba', language: 'spa' };

/** What the service for licensed Bibles answers to those whom it knows, whether they ask it or the platform. */
export class LicensedService {
  /** The paths that were asked for, in their order. */
  readonly asked: string[] = [];
  readonly bibles = [TRIAL, PRUEBA];
  /** Verses that its Bibles do not have: "MAT.17.21". */
  readonly lacks = new Set<string>();
  /** What everybody is answered instead. */
  refusal: Answer | null = null;
  /** Grows with each passage that it sends, so that every answer has its own token. */
  #sent = 0;

  answer(path: string): Answer {
    this.asked.push(path.replace(/\?content-type=.*/, ''));
    if (this.refusal) return this.refusal;
    const { pathname, searchParams } = new URL(path, 'http://service');
    const [, , id, , place] = pathname.split('/');
    const language = searchParams.get('language');
    if (id === undefined) return [200, { data: this.bibles.filter((bible) => !language || bible.language === language).map(described) }];
    const bible = this.bibles.find((known) => known.id === id);
    if (!bible) return [404, { statusCode: 404, error: 'Not Found', message: 'Bible not found' }];
    return place === undefined ? [200, { data: described(bible) }] : this.#passage(bible, place);
  }

  #passage({ abbreviation }: Listed, place: string): Answer {
    const [start, end = start] = place.split('-').map(versePoint);
    if (!start || !end) return [400, { statusCode: 400, error: 'Bad Request' }];
    const verses = [...eachVerse({ start, end })].filter((verse) => !this.lacks.has(verseId(verse)));
    if (verses.length === 0) return [404, { statusCode: 404, error: 'Not Found', message: 'Passage not found' }];
    const copyright = `${abbreviation} © 2026 Nobody, Inc.`;
    return [200, { data: { id: place, content: paragraphs(verses), copyright }, meta: { fumsToken: `token-${++this.#sent}` } }];
  }
}

const described = ({ id, abbreviation, name, language }: Listed) => ({
  ...{ id, dblId: id.slice(0, 16), abbreviation: `${language}${abbreviation}`, abbreviationLocal: abbreviation },
  ...{ name: `${name} (in English)`, nameLocal: name, language: { id: language, name: language }, description: 'common' },
});

function versePoint(id: string): VersePoint {
  const [book = '', chapter, verse] = id.split('.');
  return { book, chapter: Number(chapter), verse: Number(verse) };
}

const verseId = ({ book, chapter, verse }: VersePoint) => `${book}.${chapter}.${verse}`;

/** As the service writes them: its numbers and notes stand between the words, and a verse can go on in the next paragraph. */
function paragraphs(verses: VersePoint[]) {
  const tag = (name: string, items: object[], attrs = {}) => ({ name, type: 'tag', attrs, items });
  return verses.flatMap((verse) => {
    const text = (words: string) => ({ type: 'text', text: words, attrs: { verseId: verseId(verse) } });
    const number = tag('verse', [{ type: 'text', text: `${verse.verse}` }], { number: `${verse.verse}` });
    const note = tag('note', [text('Or another word')], { style: 'f' });
    const place = `${verse.chapter}:${verse.verse}`;
    return [
      tag('para', [number, text('Words of '), tag('char', [text(place)], { style: 'nd' }), note, text(',')], { style: 'q1' }),
      tag('para', [text('made up\n')], { style: 'q2' }),
    ];
  });
}
