/*
 * Runs `ApiBible` against a service that is started for each test, with a real database in an
 * empty folder and a clock that moves when a test moves it. The tests change how the service
 * behaves (away, silent, refusing), read passages by their typed reference, and compare the verses
 * or the refusal with the requests and reports that the service has noted. A second `ApiBible`
 * over the same database shows what outlives a restart.
 */
import { join } from 'node:path';
import type { Database } from 'better-sqlite3';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { TRIAL } from '../../../test/LicensedService.ts';
import { openLicensedService } from '../../../test/openLicensedService.ts';
import { openService } from '../../../test/openService.ts';
import { openPlatform } from '../../../test/platform/openPlatform.ts';
import { emptyFolder } from '../../../test/startProgram.ts';
import { TestClock } from '../../../test/TestClock.ts';
import type { PassageRef } from '../../shared/scripture/passages.ts';
import { parseReference } from '../../shared/scripture/references.ts';
import { apiBible, apiBibleReports, hostedBible } from '../base/serviceAddresses.ts';
import { openDatabase } from '../library/openDatabase.ts';
import { ApiBible, type ApiBibleNeeds } from './ApiBible.ts';

const ID = `api:${TRIAL.id}`;
const DAY_MS = 24 * 60 * 60 * 1000;

let service: Awaited<ReturnType<typeof openLicensedService>>;
let db: Database;
let clock: TestClock;
/**
 * Counts the calls of `onTranslationsChanged`, by every `ApiBible` that `open` makes in a test.
 */
let changes: number;
let bible: ApiBible;

beforeEach(async () => {
  service = await openLicensedService();
  ({ db } = openDatabase(join(emptyFolder(), 'orvella.db')));
  onTestFinished(() => void db.close());
  clock = new TestClock();
  changes = 0;
  // Comes last, because `open` reads `service`, `db` and `clock` at once.
  bible = open();
});

/** As after a start of the program. */
function open(changed: Partial<ApiBibleNeeds> = {}): ApiBible {
  const { environment } = service;
  // `changed` is spread last, so that a test can replace any of the needs, such as the access and
  // the address for the platform.
  return new ApiBible({
    ...{ access: { key: environment.API_BIBLE_KEY }, address: apiBible(environment), reports: apiBibleReports(environment) },
    ...{ db, clock, onTranslationsChanged: () => changes++ },
    ...changed,
  });
}

/**
 * Takes the first passage of what was typed. A reference that cannot be read throws here, so a
 * typing error in a test is not mistaken for a refusal by `ApiBible`.
 */
function passage(typed: string): PassageRef {
  const [first] = parseReference(typed) ?? [];
  if (!first) throw new Error(`${typed} is no reference`);
  return first;
}

const read = async (typed: string, source = bible) => {
  const { verses } = await source.passage(ID, passage(typed));
  return verses.map(({ ref, text }) => `${ref.verse} ${text}`);
};
/** The words that the operator reads instead of the passage. */
const refusal = (typed: string, source = bible) => read(typed, source).then(String, (error: Error) => error.message);
/**
 * Waits for the sending too, so that a test can look at the reports right afterwards.
 */
const show = async (typed: string, source = bible) => {
  await source.shown(ID, passage(typed));
  await source.reported();
};
/**
 * One entry for each report; several tokens within one report would show as `token-1+token-2`.
 */
const reported = () => service.reports.map((report) => report.getAll('t').join('+'));

test('a passage is fetched once, and reported each time that it goes live', async () => {
  expect(await read('john 3:16-18')).toEqual(['16 Words of 3:16, made up', '17 Words of 3:17, made up', '18 Words of 3:18, made up']);
  // The Bible itself is asked for first, since the database does not know it yet. Reading alone
  // reports nothing.
  const once = [`/bibles/${TRIAL.id}`, `/bibles/${TRIAL.id}/passages/JHN.3.16-JHN.3.18`];
  expect([service.bibles.asked, reported()]).toEqual([once, []]);

  await show('john 3:16-18');
  clock.pass(7 * DAY_MS);
  // After 7 days the verses are younger than the 30 days they stay fresh, so the new `ApiBible`
  // finds 3:17 in the database and asks for nothing. Its token is that of the whole passage it
  // came with.
  const later = open();
  expect(await read('john 3:17', later)).toHaveLength(1);
  await show('john 3:17', later);
  expect([service.bibles.asked, reported()]).toEqual([once, ['token-1', 'token-1']]);
  const [first, second] = service.reports;
  expect(second?.get('dId')).toBe(first?.get('dId'));
  expect(second?.get('sId')).not.toBe(first?.get('sId'));

  // 7 and 24 days make 31, so both verses are old and are fetched again in one request. The Bible
  // is known by now and is not asked for.
  clock.pass(24 * DAY_MS);
  await read('john 3:16-17', later);
  expect(service.bibles.asked.slice(2)).toEqual([`/bibles/${TRIAL.id}/passages/JHN.3.16-JHN.3.17`]);
});

test('Preview and Live ask for a passage together', async () => {
  // Makes the Bible known beforehand. Otherwise both reads would ask for it, and those requests
  // are not joined as the ones for a passage are.
  await bible.list('every');
  await Promise.all([read('john 3:16'), read('john 3:16')]);
  expect(service.bibles.asked).toEqual(['/bibles', `/bibles/${TRIAL.id}/verses/JHN.3.16`]);
});

test('a verse that the Bible lacks is left out and not asked for again', async () => {
  service.bibles.lacks.add('MAT.17.21');
  // The missing verse is stored with an empty text, which counts as being here. The second round
  // and the read of 17:21 alone therefore need no request: the two are for the Bible and for the
  // first passage.
  for (const typed of ['matt 17:20-22', 'matt 17:20-22']) expect(await read(typed)).toHaveLength(2);
  expect(await read('matt 17:21')).toEqual([]);
  expect(service.bibles.asked).toHaveLength(2);
});

test('a long passage comes in pieces, around what is here already; a longer one is refused', async () => {
  await read('psalm 119:5');
  service.bibles.asked.length = 0;
  expect(await read('psalm 117-119')).toHaveLength(207);
  expect(await read('psalm 90-106')).toHaveLength(321);
  // Psalm 119:5 is here already and splits the first passage into 35 and 171 verses. The second
  // has 321 and is cut after 200, the most for one request, which leaves 121.
  const runs = ['PSA.117.1-PSA.119.4', 'PSA.119.6-PSA.119.176', 'PSA.90.1-PSA.104.7', 'PSA.104.8-PSA.106.48'];
  expect(service.bibles.asked.map((path) => path.split('/').at(-1))).toEqual(runs);

  expect(await refusal('psalm 1-40')).toBe('API.Bible allows 500 verses at a time; Psalms 1–40 has 603.');
  // Still four: the limit of 500 is checked before anything is fetched.
  expect(service.bibles.asked).toHaveLength(4);
});

test('without the network a passage that was shown once is here, and another one says why it is not', async () => {
  // The English list holds this one Bible, which is what the translations are compared with below.
  await bible.list('english');
  const words = await read('john 3:16');
  service.is('away');
  clock.pass(31 * DAY_MS);
  expect(await read('john 3:16')).toEqual(words);
  // Verse 16 is here, but the message names the span from the first missing verse to the last.
  expect(await refusal('john 3:15-18')).toBe('Not available offline: John 3:15–18 (TRIAL) has never been shown.');
  expect([...open().translations().values()]).toMatchObject([
    { id: ID, abbreviation: 'TRIAL', name: 'The Trial Version', source: 'licensed' },
  ]);
});

test.each([
  ['has used up its requests', 429, 'API.Bible says this API key has used up its requests (HTTP 429); try again later.'],
  ['is refused', 401, 'API.Bible refused this computer’s key (HTTP 401); check whether it is still valid.'],
  ['meets a fault', 500, 'API.Bible could not answer for John 3:17 (HTTP 500).'],
])('a key that %s still shows what is here', async (_title, status, reason) => {
  const words = await read('john 3:16');
  service.bibles.refusal = [status, {}];
  // Makes the kept verse old, so that the service is asked and its refusal met; a fresh one would
  // be shown without a request.
  clock.pass(31 * DAY_MS);
  expect(await read('john 3:16')).toEqual(words);
  expect(await refusal('john 3:17')).toBe(`${reason} John 3:17 (TRIAL) has not been cached yet.`);
});

test.each([
  ['no JSON', '<html>Welcome, guest</html>', 'API.Bible sent an unreadable answer for John 3:16.'],
  ['another form', { data: { content: '<p>John 3:16</p>' } }, 'API.Bible sent the passage in an unexpected form'],
  ['no words', { data: { content: [] } }, 'API.Bible sent no text for John 3:16.'],
])('an answer with %s is not kept', async (_title, body, reason) => {
  // With the Bible known, the bad answer meets the request for the passage and not the one for the
  // Bible.
  await bible.list('every');
  service.bibles.refusal = [200, body];
  expect(await refusal('john 3:16')).toContain(reason);
  // Had the bad answer been stored, this read would find it in the database instead of fetching
  // the verse.
  service.bibles.refusal = null;
  expect(await read('john 3:16')).toHaveLength(1);
});

test('a service that says nothing keeps nobody waiting: 2 seconds for what is here, 10 for what is not', async () => {
  await read('john 3:16');
  clock.pass(31 * DAY_MS);
  service.is('silent');
  for (const [typed, seconds] of [
    ['john 3:16', 2],
    ['john 3:17', 10],
  ] as const) {
    const answer = vi.fn();
    const asked = refusal(typed).then(answer);
    // The clock may move only once the request has arrived.
    await expect.poll(service.waiting).toBe(1);
    clock.pass(seconds * 1000 - 1);
    // Lets promises that are already settled run, so that an answer given a millisecond too early
    // would be noticed.
    await new Promise(setImmediate);
    expect(answer).not.toHaveBeenCalled();
    clock.pass(1);
    await asked;
    // The request that was given up must be gone, or the next round would count it as its own.
    await expect.poll(service.waiting).toBe(0);
  }
});

test('displays that could not be reported wait for the next one, in their order', async () => {
  // Read one by one, so that each verse has a token of its own.
  for (const verse of [1, 2, 3]) await read(`john 3:${verse}`);
  service.is('away');
  await show('john 3:1');
  await show('john 3:2');
  service.is('there');
  await show('john 3:3');
  expect(reported()).toEqual(['token-1', 'token-2', 'token-3']);
});

test('when a thousand displays wait, the oldest gives way', async () => {
  await read('john 3:1');
  await read('john 3:2');
  service.is('silent');
  // `shown` is called without `show`, which would also wait for the report to be sent.
  await bible.shown(ID, passage('john 3:1'));
  await expect.poll(service.waiting).toBe(1);
  // With the first display already on its way, these bring the number to 1001, one more than may
  // wait.
  for (let n = 0; n < 1000; n++) await bible.shown(ID, passage('john 3:2'));
  service.is('there');
  clock.pass(10_000);
  await expect.poll(reported).toContain('token-2');
  expect(reported()).not.toContain('token-1');
});

test('the key is not shown to a host to which the service sends us on', async () => {
  const headers: unknown[] = [];
  const stranger = await openService((request, response) => {
    headers.push(request.headers);
    response.end('{}');
  });
  // Nothing is known of the Bible yet, so the very first request is sent on. The 302 is taken as a
  // refusal and its location is not followed.
  service.bibles.refusal = [302, '', { location: stranger.address }];
  expect(await refusal('john 3:16')).toContain('(HTTP 302)');
  expect(headers).toEqual([]);
});

test('the list of Bibles is asked for once, however often the library looks at it, and again after a failure', async () => {
  service.is('away');
  // A failed list is forgotten before the caller hears of it, so the next call asks again without
  // waiting for the 10 minutes to pass.
  await expect(bible.list('every')).rejects.toThrow('API.Bible could not be reached.');
  service.is('there');
  await Promise.all([bible.list('every'), bible.list('every')]);
  await bible.list('every');
  expect([service.bibles.asked, changes, bible.translations().size]).toEqual([['/bibles'], 1, 2]);

  clock.pass(DAY_MS);
  await bible.list('every');
  // A day later the list is asked for again, but it is the same as before and changes nothing.
  expect([service.bibles.asked.length, changes]).toEqual([2, 1]);
  await read('john 3:16');
  expect(Array.from(bible.translations().values(), ({ license }) => license)).toEqual([
    'TRIAL © 2026 Nobody, Inc.',
    'Licensed through API.Bible.',
  ]);
});

test('a church that is signed in reads licensed Bibles through the platform, and hears what that says', async () => {
  const platform = await openPlatform({ token: 'the-sign-in' });
  let token: string | null = 'the-sign-in';
  // The token is read at each request, so the assignments to `token` below take effect without a
  // new `ApiBible`.
  const hosted = open({ access: { token: () => token }, address: hostedBible(platform.environment) });
  expect(await read('john 3:16', hosted)).toHaveLength(1);
  await show('john 3:16', hosted);
  expect(reported()).toEqual(['token-1']);

  const refusals: string[] = [];
  for (const code of ['bible_unconfigured', 'bible_busy', 'bible_upstream', 'other']) {
    // John 3:17 is never fetched here, so each refusal has to give its reason. `other` is no code
    // of the platform's own and falls back to the text for the status.
    platform.bibles.refusal = [503, { code }];
    refusals.push(await refusal('john 3:17', hosted));
  }
  // The loop assigns to the outer `token`. The old one is refused by the platform, while null
  // fails before a request is made.
  for (token of ['of-yesterday', null]) refusals.push(await refusal('john 3:17', hosted));
  platform.is('away');
  // Signed in again, so that the missing network is what is reported and not the missing sign-in.
  token = 'the-sign-in';
  refusals.push(await refusal('john 3:17', hosted));
  expect(refusals).toEqual([
    expect.stringContaining("Orvella's licensed Bibles are not set up yet."),
    expect.stringContaining("Orvella's licensed Bibles have answered all they may for now."),
    expect.stringContaining('API.Bible could not be reached. John 3:17 (TRIAL) has not been cached yet.'),
    expect.stringContaining('API.Bible could not answer for John 3:17 (HTTP 503).'),
    expect.stringContaining('Sign in to your church in Team & sync'),
    expect.stringContaining('Sign in to your church in Team & sync'),
    'Not available offline: John 3:17 (TRIAL) has never been shown.',
  ]);
});
