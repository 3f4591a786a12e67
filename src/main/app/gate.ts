import type { OperatorCalls } from '../../bridge/calls.ts';
import type { CallGateNeeds } from '../cloud/CallGate.ts';
import { operatorAnswers, undeclaredAnswers } from './answers.ts';
import type { Parts } from './parts.ts';
import { serviceId } from './services.ts';

/** Who does any of it has taken Live over from the AI; `navigate` only moves within what is live. */
const CHANGES_LIVE: ReadonlyMap<string, 'navigate' | 'change'> = new Map<keyof OperatorCalls, 'navigate' | 'change'>([
  ['show.selectLive', 'navigate'],
  ['show.next', 'navigate'],
  ['show.previous', 'navigate'],
  ['show.goLive', 'change'],
  ['show.liveAt', 'change'],
  ['show.logo', 'change'],
  ['show.black', 'change'],
  ['show.clear', 'change'],
  ['layers.set', 'change'],
  ['layers.clear', 'change'],
  ['layers.clearAll', 'change'],
]);

export const callGateNeeds = (parts: Parts): CallGateNeeds => ({
  team: {
    // Without a team everybody may do everything, and nobody else edits the library.
    role: () => 'owner',
    lockedBy: () => null,
    serviceOf: (itemId) => parts.services.item(itemId)?.serviceId ?? null,
    openService: () => serviceId(parts),
  },
  answers: { ...undeclaredAnswers, ...operatorAnswers(parts) },
  onDone: (call) => {
    const kind = CHANGES_LIVE.get(call);
    if (kind) parts.ai.operatorActed(kind);
  },
});
