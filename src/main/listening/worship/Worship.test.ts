/*
 * Checks that the live slides follow a band as it sings, from the words that are heard to the
 * title and slide number that are live. openWorship starts a church that already hears worship; a
 * test then puts a song live, feeds in sung pieces and looks at the slide after each. What was
 * sung stays with the same Worship until the slides move, so the order of calls within a test
 * matters, while every test opens a church of its own.
 */
import { expect, test } from 'vitest';
import { openSermon } from '../../../../test/openSermon.ts';
import { slowPassage } from '../../../../test/slowPassage.ts';
import { cleanItem } from '../../../shared/library/cleanItem.ts';
import { cleanSong } from '../../../shared/library/cleanSong.ts';
import type { Settings } from '../../../shared/library/settings.ts';
import type { AiEngineNeeds } from '../AiEngine.ts';

const VERSE = [
  'Amazing grace, how sweet the sound that saved a wretch like me.',
  'I once was lost but now am found, was blind but now I see.',
];

/**
 * Settings of a test come last and win over the two given here. `needs` replaces parts of what the
 * engine works with, as where matchSong is made to fail.
 */
async function openWorship(settings: Partial<Settings> = {}, needs: Partial<AiEngineNeeds> = {}) {
  const church = await openSermon({ settings: { 'ai.listen': false, 'ai.follow': true, ...settings }, needs: () => needs });
  const { show, songs, ai, hear, quiet } = church;
  // Nothing is live yet, so Worship's #position stays null, and the first item that a test puts
  // live starts no wait of eight seconds.
  await hear(quiet, 200, 'worship');
  /** What is live, with the number of its slide. */
  const slide = () => {
    const { live } = show.state();
    return live && `${live.item.title} ${live.index + 1}`;
  };
  /** A song that is in no service goes live. */
  const begin = async (...pages: string[]) => {
    // The id is set after the spread, so it wins over one from cleanSong, and liveDraft below
    // finds the song by it.
    songs.put({
      ...cleanSong({ title: 'Bless', sections: [{ label: 'Refrain', type: 'chorus', text: pages.join('\n\n') }] }),
      id: 'bless',
    });
    await show.liveDraft({ type: 'song', refId: 'bless', themeId: null, advanceEverySec: null });
  };
  // An offer that is no song becomes `false` and stays in the list, so that an unexpected one
  // fails the comparison.
  const offered = () => ai.list().map((found) => found.kind === 'song' && `${found.title} ${found.index + 1}: ${found.line}`);
  return { ...church, slide, begin, offered };
}

test('the slides turn as the band sings, and go back with it to the first verse', async () => {
  const { show, sing, slide, ai } = await openWorship();
  await show.liveAt('grace', 0);
  await sing('Amazing grace', 'Amazing grace how sweet the sound', 'Amazing grace how sweet the sound that saved a wretch like me');
  expect(slide()).toBe('Amazing Grace 2');
  await sing('I once was lost but now am found');
  expect(slide()).toBe('Amazing Grace 2');
  await sing('was blind but now I see');
  expect(slide()).toBe('Amazing Grace 3');
  // The second verse is left out.
  await sing('I once was lost but now am found');
  // Slides 2 and 6 both begin with this line. From slide 3, sectionJump takes a page that follows
  // before one that lies behind.
  expect(slide()).toBe('Amazing Grace 6');
  await sing('was blind but now I see');
  // Slide 6 is the last, so advance() goes on to the next item of the service.
  expect(slide()).toBe('Notices 1');
  expect(ai.get()).toMatchObject({ listening: true, following: true, engine: 'whisper' });
});

test('a refrain that every slide ends with turns one slide each time, and a line that stands there twice is sung twice', async () => {
  const { begin, sing, slide } = await openWorship();
  const refrain = 'Bless the Lord my soul';
  await begin(`${refrain}\n${refrain}`, `Worship his holy name\n${refrain}`, `Sing like never before\n${refrain}`);
  await sing(refrain);
  // The line stands there twice: five of ten words are heard, and 0.5 × 2 - 1 gives 0, far below
  // the 0.7 that ends a slide.
  expect(slide()).toBe('Bless 1');
  // Slide 2 ends with the refrain too. Words up to #movedAt no longer count, so the longer
  // versions of the same piece do not turn it again.
  await sing(refrain, `${refrain} oh`, `${refrain} oh oh oh`, `${refrain} oh oh oh.`);
  expect(slide()).toBe('Bless 2');
  await sing('Worship his', `Worship his holy name ${refrain}`, `Worship his holy name ${refrain} oh`, `Worship his holy name ${refrain}.`);
  expect(slide()).toBe('Bless 3');
});

test('for eight seconds after a key of the operator the slides stand still, and no song is recognised', async () => {
  const { show, sing, slide, hear, quiet, offered } = await openWorship();
  await show.liveAt('grace', 0);
  // Worship has to see slide 1 before the key is pressed. With #position still null, the slide
  // after next() would pass for the first one live, and no wait would begin.
  await hear(quiet, 200, 'worship');
  await show.next();
  await hear(quiet, 3000, 'worship');
  await sing(VERSE[1] ?? '');
  await sing('À toi la gloire, ô Ressuscité, à toi la victoire pour l’éternité.');
  expect([slide(), offered()]).toEqual(['Amazing Grace 2', []]);
  await hear(quiet, 4000, 'worship');
  await sing('and still');
  expect(slide()).toBe('Amazing Grace 2');
  // The line must be sung anew: during the wait #movedAt moves up with every piece that is read,
  // so words from that time never turn a slide later.
  await sing(VERSE[1] ?? '');
  expect(slide()).toBe('Amazing Grace 3');
});

test('another song of the service is offered at the page that is sung, and stays away once dismissed', async () => {
  const { show, sing, offered, ai, slide, history, previewed } = await openWorship();
  await show.liveAt('gloire', 0);
  await sing(VERSE[1] ?? '');
  expect(offered()).toEqual(['Amazing Grace 2: I once was lost, but now am found']);
  expect([slide(), previewed(), history()]).toEqual(['À toi la gloire 1', 'Amazing Grace', ['Amazing Grace preview']]);
  ai.dismiss(ai.list()[0]?.id ?? '');
  // The verse is still among the last forty words that are matched with this piece, yet it must
  // not bring the dismissed song back. Only new words of the song do, below.
  await sing('oh yes');
  expect(offered()).toEqual([]);
  await sing('Twas grace that taught my heart to fear and grace my fears relieved');
  expect(offered()).toEqual(['Amazing Grace 3: ’Twas grace that taught my heart to fear']);
  await ai.take(ai.list()[0]?.id ?? '', 'live');
  expect(slide()).toBe('Amazing Grace 3');
});

// In the last two rows #recogniseSong returns before it matches anything. Nothing goes live, so
// there is nothing to follow either.
test.each([
  ['goes live where it is sung, and is followed at once', {}, ['Amazing Grace 1', 'Amazing Grace 2']],
  ['is left alone when only verses are wanted', { 'ai.scriptureOnly': true }, [null, null]],
  ['is left alone when no songs are wanted', { 'ai.songsFrom': 'off' }, [null, null]],
] as const)('in Auto mode a song %s', async (_what, settings, slides) => {
  const { sing, slide } = await openWorship({ 'ai.auto': true, ...settings });
  await sing('Amazing grace how sweet the sound that saved a wretch');
  expect(slide()).toBe(slides[0]);
  // The song went live by Worship's own #move, which is not taken for the operator's, so no wait
  // holds this up. The first line of slide 2 is heard whole, above the 0.75 that turns to it.
  await sing('like me. I once was lost but now am found');
  expect(slide()).toBe(slides[1]);
});

test('while Auto mode is held the slides still turn, but nobody jumps; while all is paused they stand', async () => {
  const { show, sing, slide, ai } = await openWorship();
  await show.liveAt('grace', 0);
  ai.hold();
  // This opens slide 3, which is not the next one. Only sectionJump could go there, and it is not
  // asked while Auto mode is held.
  await sing('Twas grace that taught my heart to fear');
  expect(slide()).toBe('Amazing Grace 1');
  await sing('that saved a wretch like me');
  expect(slide()).toBe('Amazing Grace 2');
  ai.pause(true);
  await sing('was blind but now I see');
  expect(slide()).toBe('Amazing Grace 2');
});

test('a passage that the operator has asked for comes although the slides turn meanwhile', async () => {
  const { show, sing, slide, bibles, settle } = await openWorship();
  const { item, source, arrive } = slowPassage();
  bibles.useLicensed(source);
  await show.liveAt('grace', 0);
  // Not awaited yet: the text comes only with arrive(), and the band has to turn a slide in
  // between.
  const own = show.liveDraft(cleanItem({ ...item }));
  await sing('that saved a wretch like me');
  expect(slide()).toBe('Amazing Grace 2');
  await arrive('For God so loved');
  await own;
  await settle();
  expect(slide()).toBe('John 3:16 1');
});

test('the slides turn also when no song can be looked for', async () => {
  // #recogniseSong catches the failure and returns false, so #read still goes on to #follow.
  const { show, sing, slide, log } = await openWorship({}, { matchSong: () => Promise.reject(new Error('The worker ended')) });
  await show.liveAt('grace', 0);
  await sing('that saved a wretch like me');
  expect(slide()).toBe('Amazing Grace 2');
  expect(log).toContain('Recognising songs failed: The worker ended');
});
