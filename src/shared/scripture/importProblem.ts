import { failure, type SaidError } from '../../i18n/said.ts';

/** Why a Bible file was refused. The check names the problem, and after a colon what it is about: `bad-book:XYZ`. */
export function importProblem(problem: string, name: string): SaidError {
  const [, kind, detail = ''] = /^([^:]*):?(.*)$/s.exec(problem) ?? [];
  switch (kind) {
    case 'json':
      return failure('bibleMain.importJsonBroken', { name, detail });
    case 'json-format':
    case 'json-version':
      return failure('bibleMain.importJsonNotOurs', { name });
    case 'json-verses':
      return failure('bibleMain.importNoVerseList', { name });
    case 'json-verse':
      return failure('bibleMain.importVerseShape', { name, n: Number.parseInt(detail, 10) || 0 });
    case 'meta-abbreviation':
      return failure('bibleMain.importNeedsAbbreviation', { name });
    case 'meta-name':
      return failure('bibleMain.importNeedsName', { name });
    case 'meta-language':
      return failure('bibleMain.importBadLanguage', { name });
    case 'meta-license':
      return failure('bibleMain.importNeedsLicense', { name });
    case 'zefania-root':
    case 'osis-verses':
    case 'no-verses':
      return failure('bibleMain.importNoVerses', { name });
    case 'too-many':
      return failure('bibleMain.importTooMany', { name });
    case 'bad-book':
      return failure('bibleMain.importBadBook', { name, book: detail });
    case 'bad-chapter':
    case 'bad-verse':
      return failure('bibleMain.importBadReference', { name, at: detail });
    case 'duplicate':
      return failure('bibleMain.importDuplicate', { name, at: detail });
    case 'too-long':
      return failure('bibleMain.importTooLong', { name, at: detail });
    default:
      return failure('bibleMain.importUnknownFormat', { name });
  }
}
