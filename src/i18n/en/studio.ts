/**
 * Texts about who may edit; `{refusal}` has to be a full sentence, as another follows it.
 */
export const studio = {
  signedInAs: '{refusal} You are signed in as {role}.',
  holderOn: '{name} ({device})',
  beingEdited: 'Being edited by {who}',
  beingEditedTryAgain: 'Being edited by {who}. Try again when they have finished.',
} as const;
