import { inTurn } from '../../base/inTurn.ts';
import { reasonOf } from '../../base/reasonOf.ts';
import { type Ticket, Tickets } from '../../base/Tickets.ts';
import type { SettingsRepo } from '../../library/records/SettingsRepo.ts';
import { wordsOf } from '../lineCoverage.ts';
import { type OfferNeeds, offer, recognise } from '../recognise.ts';
import { songKey } from '../refKey.ts';
import { type HeardText, type HeardWord, textOf, WordTimes } from '../WordTimes.ts';
import type { SungSong } from './matchSong.ts';
import { sectionJump, shouldAdvance } from './shouldAdvance.ts';

/** After the operator has moved Live, it is his for so long. */
const OPERATOR_WINS_MS = 8000;
const SUNG_WORDS = 40;
const SHOWN_CHARACTERS = 120;

/** The live item, as singers are followed through it. */
export interface LiveSlides {
  /** Another one for every slide. */
  key: string;
  /** Texts of slides; there is no next one after the last. */
  current: string;
  next: string | null;
  pages: string[];
  index: number;
  /** Null when it is no song. */
  songId: string | null;
}

export interface WorshipNeeds extends OfferNeeds {
  settings: Pick<SettingsRepo, 'get'>;
  /** Asked with all sound of the singers; null when nothing is live. */
  liveSlides(): LiveSlides | null;
  /** To another slide of the live item. False when it did not come to that, as below. */
  selectLive(index: number): Promise<boolean>;
  /** To the next slide, or after the last one to the next item. */
  advance(): Promise<boolean>;
  /** For every finished piece. Null when no song that may be recognised fits well. */
  matchSong(heard: string[]): Promise<SungSong | null>;
}

/** Turns the slides as the band sings, and knows the song when another one is sung than that which is live. */
export class Worship {
  readonly #needs: WorshipNeeds;
  readonly #times = new WordTimes();
  readonly #reading = inTurn();
  /** Lapse when listening stops. */
  readonly #listening = new Tickets();
  /** Of finished pieces. */
  #sung: HeardWord[] = [];
  /** What was sung until then counts no more: the slides have moved since. */
  #movedAt = 0;
  /** The slide that was live when it was looked at last; empty when there was none, null until there is one. */
  #position: string | null = null;
  #isMoving = false;
  #standsBackUntil = 0;

  constructor(needs: WorshipNeeds) {
    this.#needs = needs;
  }

  reset(): void {
    this.#listening.take();
    this.#sung = [];
    this.#position = null;
    this.#standsBackUntil = 0;
  }

  /** Sees whether somebody else has moved Live. */
  look(): void {
    if (this.#isMoving) return;
    const position = this.#liveKey();
    if (position === (this.#position ?? '')) return;
    if (this.#position !== null) this.#standsBackUntil = this.#needs.clock.now() + OPERATOR_WINS_MS;
    this.#position = position;
  }

  hear(heard: HeardText & { final: boolean }): Promise<void> {
    const listening = this.#listening.share();
    return this.#reading(() => this.#read(heard, listening));
  }

  async #read({ final, ...heard }: HeardText & { final: boolean }, listening: Ticket): Promise<void> {
    const read = this.#times.read(heard);
    if (!listening() || this.#needs.decisions.paused) return;
    const words = [...this.#sung, ...read].filter(({ at }) => at > this.#movedAt);
    if (final) this.#sung = words.slice(-SUNG_WORDS);
    const isShown = final && !this.#standsBack() && (await this.#recogniseSong(words, listening));
    if (isShown || this.#standsBack()) this.#movedAt = heard.heardAt;
    else if (listening()) await this.#follow(wordsOf(textOf(words)), heard.heardAt);
  }

  #standsBack(): boolean {
    this.look();
    return this.#needs.clock.now() < this.#standsBackUntil;
  }

  /** True when it went live. */
  async #recogniseSong(words: HeardWord[], listening: Ticket): Promise<boolean> {
    const { clock, log, settings, list, decisions, matchSong, liveSlides } = this.#needs;
    if (settings.get('ai.scriptureOnly') || settings.get('ai.songsFrom') === 'off') return false;
    const song = await recognise(words, matchSong, ({ songId }) => list.leftAt(songKey(songId))).catch((error) => {
      // The slides turn all the same.
      log.warn(`Recognising songs failed: ${reasonOf(error)}`);
      return null;
    });
    if (!song || !listening() || decisions.paused || this.#standsBack() || song.songId === liveSlides()?.songId) return false;
    const heard = song.heard.slice(-SHOWN_CHARACTERS);
    return this.#move(() => offer(this.#needs, { kind: 'song', ...song, heard, heardAt: clock.now() }));
  }

  async #follow(heard: string[], heardAt: number): Promise<void> {
    const { log, decisions, liveSlides, selectLive, advance } = this.#needs;
    const live = liveSlides();
    if (!live || decisions.paused) return;
    const step = shouldAdvance(heard, live.current, live.next);
    const page = step.advance || decisions.held ? null : sectionJump(heard, live.pages, live.index);
    if (!step.advance && page === null) return;
    this.#movedAt = heardAt;
    const hasMoved = await this.#move(() => (page === null ? advance() : selectLive(page)));
    if (hasMoved) log.info(`Follow-the-singer: ${page === null ? `next slide (${step.why})` : `back to page ${page + 1}`}`);
  }

  /** Its own moves are not the operator's. */
  async #move(step: () => Promise<boolean>): Promise<boolean> {
    this.#isMoving = true;
    try {
      const hasMoved = await step();
      if (hasMoved) this.#position = this.#liveKey();
      return hasMoved;
    } finally {
      this.#isMoving = false;
    }
  }

  #liveKey(): string {
    return this.#needs.liveSlides()?.key ?? '';
  }
}
