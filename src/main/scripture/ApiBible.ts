import type { Database } from 'better-sqlite3';
import { failure, mainT, SaidError } from '../../i18n/said.ts';
import { cleanLine, cleanList, cleanText, partOf } from '../../shared/library/cleaning.ts';
import { API_PREFIX, LICENSED_SOURCE, type Passage, type Translation } from '../../shared/scripture/bibles.ts';
import { eachVerse, type PassageRef, type VersePoint } from '../../shared/scripture/passages.ts';
import { formatReference } from '../../shared/scripture/references.ts';
import type { Clock } from '../base/clock.ts';
import { joined } from '../base/joined.ts';
import { type ApiBibleAccess, ApiBibleClient, RequestFailure } from './ApiBibleClient.ts';
import type { LicensedBibles } from './BibleService.ts';
import { DisplayReports } from './DisplayReports.ts';
import { LicensedVerses, type ListedBible } from './LicensedVerses.ts';
import { verseTexts } from './verseTexts.ts';

const LICENSED_ORIGIN = 'API.Bible';

const DAY_MS = 24 * 60 * 60 * 1000;
/** Older verses are fetched again. */
const REFRESH_MS = 30 * DAY_MS;
/** The operator, who has asked for a passage, waits as long. */
const ANSWERS_WITHIN_MS = 10_000;
/** The same when the passage can be shown as it is here. */
const REFRESHED_WITHIN_MS = 2000;
/** The Bible Library asks for the list at every change of the Bibles. */
const LISTED_FOR_MS = 10 * 60 * 1000;

/** Verses that the service lets anyone show at once. */
const SHOW_LIMIT = 500;
/** Verses that it sends at once. */
const REQUEST_LIMIT = 200;
const MAX_BIBLES = 10_000;

/** The words alone, verse by verse, with what their display is reported by. */
const CONTENT_QUERY = {
  'content-type': 'json',
  'include-notes': 'false',
  'include-titles': 'false',
  'include-chapter-numbers': 'false',
  'include-verse-numbers': 'false',
  'include-verse-spans': 'false',
  'fums-version': '3',
};

export interface ApiBibleNeeds {
  access: ApiBibleAccess;
  /** Of the service, without a slash at its end. */
  address: string;
  /** Where its licensors hear what was shown. */
  reports: string;
  /** The library, which keeps every verse that was fetched. */
  db: Database;
  clock: Clock;
  /** `translations` answers otherwise than before. */
  onTranslationsChanged(): void;
}

/** Licensed Bibles of the network. What was fetched once is here for a month without a request, and without a network for good. */
export class ApiBible implements LicensedBibles {
  readonly #needs: ApiBibleNeeds;
  readonly #client: ApiBibleClient;
  readonly #kept: LicensedVerses;
  readonly #reports: DisplayReports;
  /** In the language of this process. Every passage of the service asks for one at every change of the service. */
  #translations: { locale: string; byId: ReadonlyMap<string, Translation> } | null = null;
  /** By the path of the request. */
  readonly #fetching = new Map<string, Promise<void>>();
  /** By language. */
  readonly #lists = new Map<string, { askedAt: number; done: Promise<void> }>();

  constructor(needs: ApiBibleNeeds) {
    this.#needs = needs;
    this.#client = new ApiBibleClient(needs);
    this.#kept = new LicensedVerses(needs.db);
    this.#reports = new DisplayReports({ ...needs, address: needs.reports });
  }

  translations(): ReadonlyMap<string, Translation> {
    const t = mainT();
    if (this.#translations?.locale === t.locale) return this.#translations.byId;
    const byId = new Map<string, Translation>();
    for (const { id: bible, abbreviation, name, language, copyright } of this.#kept.bibles()) {
      const id = `${API_PREFIX}${bible}`;
      const license = copyright ?? t('bibleMain.licensed');
      byId.set(id, { id, abbreviation, name, language, license, source: LICENSED_SOURCE, offline: false, origin: LICENSED_ORIGIN });
    }
    this.#translations = { locale: t.locale, byId };
    return byId;
  }

  list(languages: 'english' | 'every'): Promise<void> {
    const now = this.#needs.clock.now();
    const last = this.#lists.get(languages);
    if (last && now - last.askedAt < LISTED_FOR_MS) return last.done;
    const done = this.#list(languages === 'english' ? { language: 'eng' } : {});
    this.#lists.set(languages, { askedAt: now, done });
    // Whoever asks after a failure asks the service again.
    done.catch(() => this.#lists.delete(languages));
    return done;
  }

  async passage(id: string, passage: PassageRef): Promise<Passage> {
    const bible = withoutPrefix(id);
    const reference = formatReference(passage);
    const wanted = [...eachVerse(passage)];
    if (wanted.length === 0) throw failure('bibleMain.noVerses', { reference });
    if (wanted.length > SHOW_LIMIT) throw failure('bibleMain.tooManyVerses', { limit: SHOW_LIMIT, reference, count: wanted.length });

    const problem = await this.#refresh(bible, wanted);
    const found = wanted.map((ref) => ({ ref, text: this.#kept.verse(bible, ref)?.text }));
    const [start, ...others] = found.flatMap(({ ref, text }) => (text === undefined ? ref : []));
    if (start) throw this.#notHere(bible, { start, end: others.at(-1) ?? start }, problem);
    const verses = found.flatMap(({ ref, text }) => (text ? { ref, text } : []));
    return { translation: `${API_PREFIX}${bible}`, reference, verses };
  }

  async shown(id: string, passage: PassageRef): Promise<void> {
    const verses = Array.from(eachVerse(passage), (verse) => this.#kept.verse(withoutPrefix(id), verse));
    this.#reports.add([...new Set(verses.flatMap((verse) => (verse?.text && verse.token) || []))]);
  }

  reported(): Promise<void> {
    return this.#reports.sent();
  }

  async #list(query: Record<string, string>): Promise<void> {
    const what = mainT()('bibleMain.bibleList');
    const { data } = partOf(await this.#client.get({ path: '/bibles', query, what, withinMs: ANSWERS_WITHIN_MS }));
    if (!Array.isArray(data)) throw new RequestFailure(failure('bibleMain.listForm'));
    this.#record(cleanList(data, MAX_BIBLES, cleanBible));
  }

  #record(bibles: readonly ListedBible[]): void {
    if (this.#kept.putBibles(bibles, this.#isoTime())) this.#changed();
  }

  #changed(): void {
    this.#translations = null;
    this.#needs.onTranslationsChanged();
  }

  /** Fetches what is not here or old. Answers what went wrong: the passage may be here all the same. */
  async #refresh(bible: string, wanted: readonly VersePoint[]): Promise<RequestFailure | null> {
    const oldest = this.#isoTime(-REFRESH_MS);
    const kept = wanted.map((verse) => this.#kept.verse(bible, verse));
    const runs = runsOf(wanted, (index) => (kept[index]?.fetchedAt ?? '') < oldest);
    if (runs.length === 0) return null;
    const withinMs = kept.includes(null) ? ANSWERS_WITHIN_MS : REFRESHED_WITHIN_MS;
    try {
      if (!this.#kept.bible(bible)) await this.#recordBible(bible, withinMs);
      for (const run of runs) await this.#fetch(bible, run, withinMs);
      return null;
    } catch (error) {
      if (error instanceof RequestFailure) return error;
      throw error;
    }
  }

  async #recordBible(id: string, withinMs: number): Promise<void> {
    const what = mainT()('bibleMain.oneBible', { id });
    const { data } = partOf(await this.#client.get({ path: `/bibles/${encodeURIComponent(id)}`, what, withinMs }));
    const bible = cleanBible(data);
    if (!bible) throw new RequestFailure(failure('bibleMain.bibleForm', { id }));
    this.#record([{ ...bible, id }]);
  }

  #fetch(bible: string, run: readonly [VersePoint, ...VersePoint[]], withinMs: number): Promise<void> {
    const [start] = run;
    const end = run.at(-1) ?? start;
    const place = run.length === 1 ? `verses/${verseId(start)}` : `passages/${verseId(start)}-${verseId(end)}`;
    const path = `/bibles/${encodeURIComponent(bible)}/${place}`;
    const what = formatReference({ start, end });
    // Preview and Live may ask for the same passage at once.
    return joined(this.#fetching, path, async () => {
      const { data, meta } = partOf(await this.#client.get({ path, query: CONTENT_QUERY, what, withinMs }));
      const { content, copyright } = partOf(data);
      const texts = verseTexts(content);
      if (!texts) throw new RequestFailure(failure('bibleMain.passageForm'));
      if (![...texts.values()].some(Boolean)) throw new RequestFailure(failure('bibleMain.noText', { passage: what }));
      const token = cleanText(partOf(meta).fumsToken, 2000) || null;
      const fetchedAt = this.#isoTime();
      // Also those that the Bible lacks, so that they are not asked for again.
      this.#kept.putVerses(
        bible,
        run.map((verse) => ({ ...verse, text: texts.get(verseId(verse)) ?? '', token, fetchedAt })),
      );
      const line = cleanLine(copyright, 1000);
      if (line && this.#kept.putCopyright(bible, line)) this.#changed();
    });
  }

  #notHere(bible: string, missing: PassageRef, problem: RequestFailure | null): SaidError {
    const where = { passage: formatReference(missing), bible: this.#kept.bible(bible)?.abbreviation ?? bible };
    if (!problem || problem.offline) return failure('bibleMain.notOffline', where);
    return new SaidError((t) => t('bibleMain.notCached', { reason: problem.say(t), ...where }));
  }

  #isoTime(fromNowMs = 0): string {
    return new Date(this.#needs.clock.now() + fromNowMs).toISOString();
  }
}

/** What stands side by side is asked for together. */
function runsOf(verses: readonly VersePoint[], isWanted: (index: number) => boolean): [VersePoint, ...VersePoint[]][] {
  const runs: [VersePoint, ...VersePoint[]][] = [];
  let isOpen = false;
  for (const [index, verse] of verses.entries()) {
    const run = runs.at(-1);
    if (!isWanted(index)) isOpen = false;
    else if (isOpen && run && run.length < REQUEST_LIMIT) run.push(verse);
    else {
      runs.push([verse]);
      isOpen = true;
    }
  }
  return runs;
}

/** Null when it has no id. Its own names go before the English ones. */
function cleanBible(value: unknown): ListedBible | null {
  const { id, abbreviation, abbreviationLocal, name, nameLocal, language } = partOf(value);
  const known = cleanText(id, 60);
  if (!known) return null;
  return {
    id: known,
    abbreviation: cleanLine(abbreviationLocal, 40) || cleanLine(abbreviation, 40) || known,
    name: cleanLine(nameLocal, 200) || cleanLine(name, 200) || known,
    language: cleanText(partOf(language).id, 40) || 'und',
  };
}

const verseId = ({ book, chapter, verse }: VersePoint) => `${book}.${chapter}.${verse}`;
const withoutPrefix = (id: string) => (id.startsWith(API_PREFIX) ? id.slice(API_PREFIX.length) : id);
