import type { CallGateNeeds } from '../cloud/CallGate.ts';
import { operatorAnswers, undeclaredAnswers } from './answers.ts';
import type { Parts } from './parts.ts';
import { serviceId } from './services.ts';

export const callGateNeeds = (parts: Parts): CallGateNeeds => ({
  team: {
    // Without a team everybody may do everything, and nobody else edits the library.
    role: () => 'owner',
    lockedBy: () => null,
    serviceOf: (itemId) => parts.services.item(itemId)?.serviceId ?? null,
    openService: () => serviceId(parts),
  },
  answers: { ...undeclaredAnswers, ...operatorAnswers(parts) },
});
