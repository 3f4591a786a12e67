export const studio = {
  signedInAs: '{refusal} Você entrou como {role}.',
  holderOn: '{name} ({device})',
  beingEdited: 'Sendo editado por {who}',
  beingEditedTryAgain: 'Sendo editado por {who}. Tente de novo quando terminar.',
};
