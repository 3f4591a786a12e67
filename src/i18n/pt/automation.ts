/**
 * Portuguese texts for scheduling playback and for choosing the computer that carries it out. The
 * hints set out the rule that schedules play only while that computer is on with the program open,
 * or on a web player's own screen, where missed times are skipped and recorded. `badge` and
 * `badgeLabel` differ only in the capital, one standing alone and the other fit for the middle of
 * a phrase. `targetItems` and `targetDrafts` add "em ordem" only in the plural, since one item has
 * no order.
 */
export const automation = {
  tab: 'Automação',
  deviceThis: 'Este computador executa a automação',
  becomeDevice: 'Fazer deste computador o da automação',
  becomeDeviceConfirm:
    'As programações vão tocar a partir deste computador em vez de {name}. Ele precisa estar ligado, com o Orvella aberto, nesses horários. Continuar?',
  playerIsDevice:
    'Um reprodutor web toca cada programação no horário, na própria tela, sem computador. Horários perdidos enquanto estava desligado são pulados e registrados; para executar uma agora, torne um computador o dispositivo de automação.',
  needsLaptop: 'As programações só tocam enquanto o computador da automação está ligado com o Orvella aberto, e nas telas e saídas dele.',
  runNow: 'Executar agora',
  schedulesTitle: 'Programações',
  empty:
    'Nenhuma programação ainda. Use ⋯ → Programar… em um item do culto, uma seção, linhas escolhidas ou um arquivo, ou programe o culto inteiro aqui.',
  scheduleService: 'Programar este culto…',
  cancelConfirm: 'Cancelar a programação {name}? Ela não vai tocar de novo.',
  badge: 'Programado {when}',
  badgeLabel: 'programado {when}',
  dialogNew: 'Programar {name}',
  slideSeconds: 'Cada imagem ou slide, segundos',
  priority: 'Prioridade (a mais alta vai primeiro)',
  targetItem: '{title}',
  targetItems: { one: '{count} item de {service}', other: '{count} itens de {service}, em ordem' },
  targetDrafts: { one: '{count} arquivo ou terço inferior', other: '{count} arquivos ou terços inferiores, em ordem' },
};
