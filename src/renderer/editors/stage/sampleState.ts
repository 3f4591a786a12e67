/*
 * Builds a made-up show state for the preview of a stage layout: a song with its next slide,
 * chords, notes, a message and running timers. Only the translated words and the times depend on
 * the arguments, so the preview can be redrawn for each new now.
 */
import type { Translator } from '../../../i18n/translator.ts';
import { SAMPLE_CONTENT } from '../../../shared/library/templateSamples.ts';
import type { ApiState } from '../../../shared/remote/apiState.ts';

const WORDS = SAMPLE_CONTENT.lyrics.body;
/**
 * Each chord stands in square brackets right before the syllable it falls on.
 */
const CHORDS = '[G]Amazing [G7]grace, how [C]sweet the [G]sound\nThat saved a wretch like [D]me';
const NEXT = 'Through many dangers, toils and snares\nI have already come';

const MINUTE_MS = 60_000;
/**
 * Fixed once, 23 minutes before the page was loaded: loaded at 10:00, the service began at 9:37.
 * The time since then grows with now, whereas the countdown is set anew to 4.5 minutes after now
 * and stands still.
 */
const SAMPLE_STARTED = performance.timeOrigin - 23 * MINUTE_MS;

/** A service in full swing, so that every widget of a layout has something to show. */
export const sampleState = (t: Translator, now: number): ApiState => ({
  seq: 0,
  live: {
    itemId: 'sample',
    title: 'Amazing Grace',
    index: 0,
    slideCount: 4,
    slide: {
      index: 0,
      label: t('stageEditor.sampleVerse'),
      text: WORDS,
      chords: CHORDS,
      notes: t('stageEditor.sampleNotes'),
      color: '#8b5cf6',
    },
    next: { index: 1, label: t('stageEditor.sampleChorus'), text: NEXT, chords: null, notes: '', color: '#f06292' },
  },
  preview: null,
  service: null,
  layers: { background: 'color', media: null, slide: 'slide', props: null, lowerThird: null, messages: null, logo: null },
  production: {
    logo: false,
    black: false,
    clock: false,
    message: { text: t('stageEditor.sampleMessage'), style: 'banner', targets: 'stage' },
  },
  timers: { serviceStartedAt: SAMPLE_STARTED, nextAdvanceAt: null, countdownEndsAt: now + 4.5 * MINUTE_MS, countdownPausedLeft: null },
  captions: { on: false, languages: [] },
  now,
});
