/*
 * Plays schedules in a sample church whose clock moves only when a test moves it, and looks at
 * Live, the screens and the log. The clock starts at midnight, so a schedule for 00:01 begins at
 * second 60, and the seconds given to pass add up from there. The automation hears of a change of
 * the show one turn of the event loop later, so a test that acts on the show has to settle or pass
 * time before it asks the automation. Each test opens a church of its own.
 */
import { expect, onTestFinished, test } from 'vitest';
import { openChurch } from '../../../test/church.ts';
import { makeShow } from '../../../test/makeShow.ts';
import { onScreens } from '../../../test/onScreens.ts';
import { slowPassage } from '../../../test/slowPassage.ts';
import { emptyFolder } from '../../../test/startProgram.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { cleanItem } from '../../shared/library/cleanItem.ts';
import { DEFAULT_MEDIA_SETTINGS } from '../../shared/library/media.ts';
import { cleanDraft } from '../../shared/show/cleanDraft.ts';
import { cleanMessage } from '../../shared/show/messages.ts';
import { cleanSchedules, type Schedule } from '../../shared/show/schedules.ts';
import { describeItem } from '../library/records/describeItem.ts';
import { Automation } from './Automation.ts';

/**
 * Names rows of the Sunday service by id, so the schedule depends on those rows still being there;
 * drafts carry their content with them.
 */
const items = (...itemIds: string[]) => ({ kind: 'items', serviceId: 'sunday', itemIds });
const drafts = (...given: object[]) => ({ kind: 'drafts', drafts: given.map(cleanDraft) });
/**
 * Has one slide, so by default it plays for 10 s.
 */
const notice = (text: string) => ({ type: 'announcement', title: text, text });

/** The automation of the sample church at midnight, with these schedules: each once, at 00:01, and 10 s for a slide, if nothing else is said. */
async function openAutomation(...schedules: Given[]) {
  const clock = new TestClock();
  const church = await openChurch(emptyFolder(), clock);
  const { settings, services, media } = church;
  let automation: Automation | null = null;
  // The show exists before the automation does, so the variable is read at the time of the call.
  // Waiting for setImmediate lets the change finish before the automation reacts to it.
  const { show, layers } = makeShow(church, { onChange: () => setImmediate(() => automation?.showChanged()) });
  const save = (list: readonly Given[]) => settings.set('automation.schedules', cleanSchedules(list.map(withDefaults)));
  save(schedules);
  // An object, so that a test can change the answer while the automation runs.
  const isDevice = { now: true };
  // Also serves as restart. The variable then holds the new automation, and only that one is told
  // of changes and stopped at the end, so a test stops the old one first.
  const start = () => {
    automation = new Automation({
      clock,
      settings,
      media,
      show,
      layers,
      log: { inBackground: (_what, work) => void work },
      itemsOf: (id) => services.items(id),
      serviceItems: () => services.items('sunday'),
      titleOf: (draft) => describeItem(draft, church).title,
      slideCount: (draft) => describeItem(draft, church).slideCount,
      isDevice: () => isDevice.now,
      fetchMissing() {},
      onChange() {},
    });
    automation.start();
    return automation;
  };
  // The automation stops first, because it reads from the church that is closed next.
  onTestFinished(() => {
    automation?.stop();
    church.close();
  });
  /** Second after second, and all that follows from each. */
  const pass = async (seconds: number) => {
    // In steps of one second, since what one timer starts may set the next. A single jump would
    // not give promises their turn in between.
    for (let second = 0; second < seconds; second++) {
      clock.pass(1000);
      await settle();
    }
  };
  return {
    ...church,
    automation: start(),
    restart: start,
    clock,
    show,
    layers,
    isDevice,
    pass,
    // Saves first, so that the automation finds the new list when it is told.
    change(list: readonly Given[]) {
      save(list);
      automation?.changed();
    },
    screens: () => onScreens(layers.get()),
    live: () => show.state().live?.item.title ?? null,
    log: () => settings.get('automation.log').map(({ name, outcome, reason }) => [name, outcome, reason].filter(Boolean).join(': ')),
  };
}

/**
 * The parts of "when" that tests vary stand at the top level here, and withDefaults puts them in
 * their place.
 */
interface Given extends Partial<Omit<Schedule, 'target' | 'when'>> {
  target: object;
  time?: string;
  repeat?: string;
}

/**
 * The name is also the id, so tests can address a schedule by its name, and a list saved with the
 * same name changes that schedule.
 */
const withDefaults = ({ name = 'Notices', time = '00:01', repeat = 'once', ...schedule }: Given) => ({
  id: name,
  name,
  when: { date: '1970-01-01', time, timeZone: 'UTC', repeat },
  ...schedule,
});

/**
 * Several turns, because one step may wait for a promise that itself waits for another.
 */
const settle = async () => {
  for (let turn = 0; turn < 5; turn++) await new Promise(setImmediate);
};

test('a schedule plays its slides at its time, and then what was live comes back', async () => {
  const { show, pass, live, log, screens, automation } = await openAutomation({ target: items('notices', 'gloire'), after: 'return' });
  await show.liveAt('grace', 1);
  const before = screens();

  // Notices starts at second 60, shows its second slide at 70 and gives way to the song at 80. The
  // song's two slides last until 100, when the second slide of Amazing Grace returns.
  await pass(59);
  expect(live()).toBe('Amazing Grace');
  await pass(1);
  expect([live(), automation.status().running?.step]).toEqual(['Notices', 'Notices']);
  await pass(10);
  expect(show.state().live?.index).toBe(1);
  await pass(10);
  expect(live()).toBe('À toi la gloire');
  await pass(20);
  expect([live(), screens()]).toEqual(['Amazing Grace', before]);
  expect(show.state().live).toMatchObject({ serviceItemId: 'grace', index: 1 });
  expect(log()).toEqual(['Notices: started', 'Notices: done']);
});

// Showing something else and clearing Live both end the schedule, but the log gives different
// reasons.
test.each([
  ['Stopped for Amazing Grace', 'Amazing Grace', (show: Shown) => show.liveAt('grace', 0)],
  ['Skipped from the panel', null, (show: Shown) => show.clear()],
])('what the operator shows in the middle of a schedule stays: %s', async (reason, shown, act) => {
  const { show, pass, live, log, automation } = await openAutomation({ target: items('notices', 'gloire'), after: 'return' });
  await pass(65);
  await act(show);
  await settle();
  expect(automation.status().running).toBeNull();
  // Goes on to second 125, past 100 where the schedule would have ended, so a timer left over
  // would bring back the earlier slide and be noticed.
  await pass(60);
  expect(live()).toBe(shown);
  expect(log()).toEqual(['Notices: started', `Notices: skipped: ${reason}`]);
});
type Shown = Awaited<ReturnType<typeof openAutomation>>['show'];

test('the operator’s passage that is on its way comes live, and the schedule’s own is dropped when he is faster', async () => {
  const { item, source, arrive } = slowPassage();
  const { bibles, show, pass, live } = await openAutomation(
    { target: items('notices', 'gloire') },
    { name: 'Reading', time: '00:10', target: drafts(item) },
  );
  bibles.useLicensed(source);
  await pass(65);
  const wanted = show.goLiveWith({ draft: item });
  // A request that still waits does not stop the schedule: at second 95 the song is in its turn as
  // planned.
  await pass(30);
  expect(live()).toBe('À toi la gloire');
  await arrive('For God so loved');
  await wanted;
  await pass(60);
  expect(live()).toBe('John 3:16');

  show.clear();
  // Now it is second 695. The reading was due at 600 and still waits for its passage, which
  // arrives only after the operator has shown the song.
  await pass(9 * 60);
  await show.liveAt('grace', 0);
  await arrive('For God so loved');
  await pass(60);
  expect(live()).toBe('Amazing Grace');
});

test('the end of a schedule leaves the operator’s message, strap and black on the screens', async () => {
  // No "after" is given, so Amazing Grace does not come back, and only the three things that the
  // operator added remain.
  const { show, layers, pass, screens } = await openAutomation({ target: items('notices', 'picture') });
  await show.liveAt('grace', 0);
  await pass(65);
  show.message(cleanMessage('Car park', undefined, undefined));
  layers.set('lowerThird', { kind: 'text', text: 'Ana Souza' });
  show.black();
  await pass(60);
  expect(screens()).toEqual({ lowerThird: 'Ana Souza', messages: 'Car park', logo: '#000000' });
});

test('a name strap goes over what is live, and goes again; one without a time stays', async () => {
  const strap = { type: 'lowerThird', lowerThird: { id: 'ana', line1: 'Ana Souza' } };
  const { show, pass, screens, live } = await openAutomation(
    { target: drafts(strap) },
    { name: 'Stays', time: '00:02', target: drafts(strap), overlaySeconds: null },
  );
  await show.liveAt('grace', 0);
  const words = screens();
  await pass(60);
  expect(screens()).toEqual({ ...words, lowerThird: 'Ana Souza' });
  // At second 75 the strap has had its time. The second one starts at 120 and, with null for its
  // seconds, still stands at 195.
  await pass(15);
  expect(screens()).toEqual(words);
  await pass(120);
  expect([screens(), live()]).toEqual([{ ...words, lowerThird: 'Ana Souza' }, 'Amazing Grace']);
});

test('a sound ends with its time, and leaves the screens as they are', async () => {
  const { show, media, pass, screens, live } = await openAutomation({ target: items('chime'), media: 'duration', mediaSeconds: 20 });
  media.setSettings('bell', DEFAULT_MEDIA_SETTINGS);
  await show.liveAt('grace', 1);
  const words = screens();
  await pass(60);
  expect(show.state().audio?.title).toBe('bell.ogg');
  // The sound starts at second 60 and has 20 s: it is still there at 79 and gone at 80.
  await pass(19);
  expect(show.state().audio).not.toBeNull();
  await pass(1);
  expect([show.state().audio, screens(), live()]).toEqual([null, words, 'Amazing Grace']);
});

test('a countdown that the operator lengthens is played to its end, and then the service goes on with its own row', async () => {
  const { show, pass, live } = await openAutomation({ target: items('soon'), after: 'next' });
  await pass(60);
  expect(live()).toBe('We begin soon');
  // With the added minute the countdown ends at second 420, so it is still live at 419 and over by
  // 421. The next row of the service follows, from its first slide.
  await pass(200);
  await show.countdown('add', 60);
  await pass(159);
  expect(live()).toBe('We begin soon');
  await pass(2);
  expect(show.state().live).toMatchObject({ serviceItemId: 'grace', index: 0 });
});

test('a schedule waits for the end of a film, and goes back to what the operator shows by then', async () => {
  const { show, media, pass, live } = await openAutomation({ target: items('notices'), after: 'return' });
  media.saveProbe('film', { width: 640, height: 360, durationMs: 40_000, thumbnail: null });
  // The film runs from second 50 to 90, across the schedule's time at 60. The picture replaces it
  // at 89, so the picture is what returns at 110, after the two slides.
  await pass(50);
  await show.liveAt('baptism', 0);
  await pass(39);
  expect(live()).toBe('redThenBlue.webm');
  await show.liveAt('picture', 0);
  await pass(1);
  expect(live()).toBe('Notices');
  await pass(20);
  expect(live()).toBe('dawn.jpg');
});

test('a film that is live begins anew for its schedule, and afterwards stands where it was', async () => {
  const { show, media, layers, clock, pass } = await openAutomation({ target: drafts({ type: 'media', refId: 'film' }), after: 'return' });
  media.saveProbe('film', { width: 640, height: 360, durationMs: 20_000, thumbnail: null });
  const film = { type: 'media', refId: 'film', overrides: { playMode: 'stop' } };
  media.setSettings('film', { ...DEFAULT_MEDIA_SETTINGS, playMode: 'stop' });
  await show.goLiveWith({ draft: cleanItem(film) });
  // The film has been over since second 20. The schedule plays it from 0 at second 60, and at 80
  // it stands paused at its end again, as the operator had left it.
  await pass(60);
  expect(layers.transports().media).toEqual({ paused: false, at: 0, since: clock.now() });
  await pass(20);
  expect(layers.transports().media).toEqual({ paused: true, at: 20, since: clock.now() });
});

// Three schedules are due at second 60 and play by priority: Usual until 70, Low until 80, then
// Long. The operator ends Long at once with the song, so First, at 120, finds the song on Live and
// returns to it at 130.
test('schedules that meet play in turn; one that goes first ends the other and takes over what was live before it', async () => {
  const { show, pass, live, log } = await openAutomation(
    { name: 'Low', target: drafts(notice('Low')), priority: -1 },
    { name: 'Usual', target: drafts(notice('Usual')) },
    { name: 'First', time: '00:02', target: drafts(notice('First')), priority: 5, interrupt: 'interrupt', after: 'return' },
    { name: 'Long', target: drafts(notice('Long')), priority: -2, slideSeconds: 600 },
  );
  await show.liveAt('grace', 0);
  await pass(60);
  expect(live()).toBe('Usual');
  await pass(10);
  expect(live()).toBe('Low');
  await pass(10);
  expect(live()).toBe('Long');
  await show.liveAt('grace', 0);
  await pass(40);
  expect(live()).toBe('First');
  await pass(10);
  expect(live()).toBe('Amazing Grace');
  expect(log()).toContain('Long: skipped: Stopped for Amazing Grace');
});

// First must return to the song that was live before Long, not to the slide of Long that it pushed
// away.
test('what an interrupted schedule has left on Live goes with the one that interrupts it', async () => {
  const { show, pass, live, log } = await openAutomation(
    { name: 'Long', target: drafts(notice('Long')), slideSeconds: 600 },
    { name: 'First', time: '00:02', target: drafts(notice('First')), priority: 5, interrupt: 'interrupt', after: 'return' },
  );
  await show.liveAt('grace', 2);
  await pass(120);
  expect(live()).toBe('First');
  await pass(10);
  expect(show.state().live).toMatchObject({ serviceItemId: 'grace', index: 2 });
  expect(log()).toEqual(['Long: started', 'Long: skipped: Stopped for First', 'First: started', 'First: done']);
});

test('a schedule that cannot be played says why, and nothing of it stays on the screens', async () => {
  // The three fail at different points: "gone" is no row of the service, "lost" is no file of the
  // library, and Half plays its first row before it comes to one that cannot be shown.
  const { services, pass, screens, log } = await openAutomation(
    { name: 'Gone', target: items('gone') },
    { name: 'Lost', target: drafts({ type: 'media', refId: 'lost' }) },
    { name: 'Half', target: items('notices', 'removed') },
  );
  // The row itself exists, but its song does not, so the failure shows only when its turn comes.
  services.setItems('sunday', [...services.items('sunday'), { ...cleanItem({ type: 'song', refId: 'gone' }), id: 'removed' }]);
  await pass(65);
  expect(screens()).not.toEqual({});
  await pass(60);
  expect(screens()).toEqual({});
  expect(log()).toEqual([
    'Gone: failed: Nothing to play: its items are no longer there',
    'Lost: failed: Files not on this laptop: lost',
    'Half: started',
    expect.stringContaining('Half: failed'),
  ]);
});

test('times that passed while the computer was off or asleep are offered, not played', async () => {
  const { automation, clock, restart, pass, live, log, isDevice } = await openAutomation({ target: items('notices'), repeat: 'daily' });
  const missed = () => automation.status().missed.map(({ at }) => new Date(at).toISOString().slice(5, 16));
  // The jump ends at 00:05, four minutes after the time, which is too late to play. In the next
  // test a schedule that is 90 s late still plays.
  clock.sleep(5 * 60_000);
  await settle();
  expect([live(), missed()]).toEqual([null, ['01-01T00:01']]);
  automation.skipMissed('Notices');
  expect(missed()).toEqual([]);

  automation.stop();
  // Ninety days lead to 1 April, 00:05. A daily schedule has missed many times by then, but only
  // the latest is offered; month 3 is April, as months count from 0.
  clock.sleep(90 * 86_400_000);
  const next = restart();
  expect(next.status().missed).toMatchObject([{ at: Date.UTC(1970, 3, 1, 0, 1) }]);
  isDevice.now = false;
  // A refused start must leave the missed time on offer.
  expect(() => next.runNow('Notices')).toThrow('Schedules play only while');
  expect(next.status().missed).toHaveLength(1);
  isDevice.now = true;
  // Asked for twice, it still plays once: after its 20 s Live is empty.
  next.runNow('Notices');
  next.runNow('Notices');
  await pass(1);
  expect([live(), next.status().missed]).toEqual(['Notices', []]);
  await pass(20);
  expect(live()).toBeNull();
  expect(log().slice(0, 2)).toEqual([
    expect.stringMatching(/missed: Orvella was not running at .*1970/),
    'Notices: skipped: Skipped from the panel',
  ]);
});

test('a short sleep makes a schedule only late', async () => {
  const { clock, live } = await openAutomation({ target: items('notices') });
  clock.sleep(150_000);
  await settle();
  expect(live()).toBe('Notices');
});

// Long lasts from second 60 to 120. At 70 the waiting schedule is removed and one for 00:01 is
// added, whose time is already over, so neither may follow Long.
test('a time that has passed is not played after all when its schedule is saved, nor one that is cancelled while it waits', async () => {
  const long = { name: 'Long', target: drafts(notice('Long')), slideSeconds: 60 };
  const waits = { name: 'Waits', target: drafts(notice('Waits')) };
  const { change, pass, live, log } = await openAutomation(long, waits);
  await pass(70);
  change([long, { name: 'Late', target: drafts(notice('Late')) }]);
  await pass(60);
  expect(live()).toBeNull();
  expect(log()).toEqual(['Long: started', 'Long: done']);
});

test('the library is left alone while no schedule is on, and one that is added then plays at its time', async () => {
  const { settings, pass, change, live } = await openAutomation({ target: items('notices'), enabled: false });
  // Must stay the same for the 300 s in which the only schedule is off.
  const since = settings.get('automation.checkedAt');
  await pass(300);
  expect(settings.get('automation.checkedAt')).toBe(since);
  // Saved at second 300: 00:03 is over and must not be made up for, while 00:06 is 60 s ahead.
  change([
    { name: 'Passed', target: items('gloire'), time: '00:03' },
    { target: items('notices'), time: '00:06' },
  ]);
  await pass(60);
  expect(live()).toBe('Notices');
});

// Loop shows two slides of 600 s, so it runs from 10:00 to 10:20 and meets Bell at 10:15, but not
// Later at 11:00. The missing file is reported before its schedule is due, and what comes next is
// listed by time, not in the order given.
test('it is told which schedules would run into each other, and which lack a file', async () => {
  const { automation } = await openAutomation(
    { name: 'Loop', time: '10:00', target: items('notices'), slideSeconds: 600, repeat: 'daily' },
    { name: 'Bell', time: '10:15', target: items('chime'), repeat: 'weekly' },
    { name: 'Later', time: '11:00', target: items('notices') },
    { name: 'Lost', time: '00:30', target: drafts({ type: 'media', refId: 'lost' }) },
  );
  await settle();
  const { overlaps, warnings, upcoming } = automation.status();
  expect(overlaps).toEqual([{ a: 'Loop', b: 'Bell', at: Date.UTC(1970, 0, 1, 10, 15) }]);
  expect(warnings).toEqual([{ scheduleId: 'Lost', text: 'Files not on this laptop: lost' }]);
  expect(upcoming.map(({ scheduleId }) => scheduleId)).toEqual(['Lost', 'Loop', 'Bell', 'Later']);
});
