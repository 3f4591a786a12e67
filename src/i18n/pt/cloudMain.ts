/**
 * Portuguese messages for sharing a library with a church account. They cover changes that wait,
 * for a connection or for another person's edit, and changes made in two places, where `{name}` is
 * the version kept under the old title and `{copy}` the user's own. `gaveUpBody` puts `{reason}`
 * before a new sentence, so it needs its own full stop.
 */
export const cloudMain = {
  uploadNeedsEditor:
    'Só um {role} ou superior pode enviar uma biblioteca inteira (com seus cultos) para {church}. Comece pela biblioteca da igreja.',
  signInFirst: 'Entre na sua igreja primeiro.',
  offline: 'Não é possível acessar o Meridex. As alterações esperam aqui e sobem quando for possível.',
  syncStopped: 'Sincronização parada',
  lockedWaits: 'Sendo editado por {who}; sua alteração está esperando.',
  changeWaitingTitle: 'Sua alteração em "{name}" está esperando',
  changeWaitingBody: 'Sendo editado por {who}. Ela sobe quando essa pessoa terminar, e você será avisado se a versão dela prevalecer.',
  twoPlacesTitle: '"{name}" foi alterado em dois lugares',
  twoPlacesKept: 'A versão de {who} foi mantida como "{name}", e a sua como "{copy}".',
  sameTimeKept: 'A outra versão foi mantida. "Restaurar a minha" coloca a sua de volta.',
  gaveUpBody: '{reason} Sincronize de novo mais tarde em Equipe e sincronia.',
  campusCopy: 'Esta é uma cópia de campus. Envie a partir do culto principal.',
  fileTooBig: 'Esse arquivo tem mais de {size}.',
};
