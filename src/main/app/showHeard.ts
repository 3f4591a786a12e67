import type { ShowTarget } from '../../shared/show/showTarget.ts';
import type { SuggestionTarget, TakenBy } from '../listening/Decisions.ts';
import type { ShowEngine } from '../show/ShowEngine.ts';

/** Shows what was heard. False when the operator was faster. */
export function showHeard(show: ShowEngine, target: ShowTarget, index: number, to: SuggestionTarget, by: TakenBy): Promise<boolean> {
  if (to === 'preview') return show.preview(target, index);
  if (by === 'auto') return show.liveUnasked(target, index);
  return 'draft' in target ? show.liveDraft(target.draft, index) : show.liveAt(target.serviceItemId, index);
}
