import type { SavedQuote } from '../../../../shared/library/savedQuotes.ts';
import type { ItemDraft } from '../../../../shared/library/serviceItems.ts';
import { changeSetting } from '../../../kit/changeSetting.ts';
import { actOk } from '../../../kit/studio.ts';
import { BASE } from '../../../panes/service/addToService.ts';

export const changeQuotes = (change: (saved: readonly SavedQuote[]) => SavedQuote[]): Promise<boolean> =>
  actOk(() => changeSetting(({ 'quotes.saved': saved }) => ['quotes.saved', change(saved)]));

/** By the id the AI knows that what it hears is on the screens already. */
export const quoteDraft = ({ id, text, attribution, heading }: SavedQuote): ItemDraft => ({
  ...BASE,
  type: 'quotation',
  quotation: { text, attribution, heading },
  quoteId: id,
});

export const quoteTitle = ({ text, attribution }: SavedQuote): string => attribution || text.slice(0, 40);

/** A service keeps no quotations: there it is an announcement with the same words. */
export const plannedQuote = (quote: SavedQuote): ItemDraft => ({
  ...BASE,
  type: 'announcement',
  title: quoteTitle(quote),
  text: [`“${quote.text}”`, quote.attribution && `— ${quote.attribution}`].filter(Boolean).join('\n'),
});
