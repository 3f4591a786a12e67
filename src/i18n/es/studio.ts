/**
 * Spanish notices about who holds an edit; signedInAs follows a refusal with the user's role.
 */
export const studio = {
  signedInAs: '{refusal} Inició sesión como {role}.',
  holderOn: '{name} ({device})',
  beingEdited: 'En edición por {who}',
  beingEditedTryAgain: 'En edición por {who}. Inténtelo de nuevo cuando termine.',
};
