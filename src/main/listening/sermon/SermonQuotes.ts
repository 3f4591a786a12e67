import type { SavedQuote } from '../../../shared/library/savedQuotes.ts';
import { reasonOf } from '../../base/reasonOf.ts';
import { Tickets } from '../../base/Tickets.ts';
import type { SettingsRepo } from '../../library/records/SettingsRepo.ts';
import type { QuoteMatch } from '../matchQuote.ts';
import { type OfferNeeds, offer, recognise } from '../recognise.ts';
import { quoteKey } from '../refKey.ts';
import { type HeardText, type HeardWord, WordTimes } from '../WordTimes.ts';

/** Finished ones before the newest: a quotation may go over several. */
const SENTENCES = 3;
const SHOWN_CHARACTERS = 160;

export interface SermonQuotesNeeds extends OfferNeeds {
  settings: Pick<SettingsRepo, 'get'>;
  /** For every finished sentence, with those before it. Without it, no quotation is known. */
  matchQuote?(heard: string[], quotes: SavedQuote[]): Promise<QuoteMatch | null>;
  /** The saved quotation that is live. */
  liveQuoteId?(): string | null;
}

/** Knows the church's saved quotations when the preacher says them. */
export class SermonQuotes {
  readonly #needs: SermonQuotesNeeds;
  readonly #times = new WordTimes();
  /** Lapse when listening stops. */
  readonly #listening = new Tickets();
  #sentences: HeardWord[][] = [];

  constructor(needs: SermonQuotesNeeds) {
    this.#needs = needs;
  }

  reset(): void {
    this.#listening.take();
    this.#sentences = [];
  }

  async hear({ final, ...heard }: HeardText & { final: boolean }): Promise<void> {
    const words = this.#times.read(heard);
    if (!final) return;
    const sentences = [...this.#sentences, words];
    this.#sentences = sentences.slice(-SENTENCES);
    try {
      await this.#recogniseQuote(sentences.flat(), heard.heardAt);
    } catch (error) {
      this.#needs.log.warn(`Recognising quotations failed: ${reasonOf(error)}`);
    }
  }

  async #recogniseQuote(words: HeardWord[], heardAt: number): Promise<void> {
    const { settings, list, decisions, matchQuote, liveQuoteId } = this.#needs;
    if (!matchQuote || settings.get('ai.scriptureOnly') || !settings.get('ai.quotes')) return;
    const quotes = settings.get('quotes.saved');
    if (quotes.length === 0) return;
    const listening = this.#listening.share();
    const match = (heard: string[]) => matchQuote(heard, quotes);
    const said = await recognise(words, match, ({ quote }) => list.leftAt(quoteKey(quote.id)));
    if (!said || !listening() || decisions.paused) return;
    const { quote, confidence } = said;
    const { id: quoteId, text, attribution, heading } = quote;
    // The preacher reads what is live: it does not come up when something else is.
    if (quoteId === liveQuoteId?.()) return list.settle(quoteKey(quoteId));
    const heard = said.heard.slice(-SHOWN_CHARACTERS);
    await offer(this.#needs, { kind: 'quote', quoteId, text, attribution, heading, confidence, heard, heardAt });
  }
}
