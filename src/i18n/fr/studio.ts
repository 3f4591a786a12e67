/**
 * French wording for refused or locked edits. `{refusal}` must arrive as a finished sentence,
 * because another sentence follows it directly.
 */
export const studio = {
  signedInAs: '{refusal} Vous êtes connecté en tant que {role}.',
  holderOn: '{name} ({device})',
  beingEdited: 'En cours de modification par {who}',
  beingEditedTryAgain: 'En cours de modification par {who}. Réessayez quand la modification sera terminée.',
};
