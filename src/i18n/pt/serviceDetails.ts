export const serviceDetails = {
  title: 'Plano do culto',
  campusCopy: 'O título, a data e as anotações de uma cópia de campus seguem o culto principal. Altere-os lá e depois envie para os campi.',
  saved: '{title} salvo',
  serviceTitle: 'Título',
  serviceTitleLabel: 'Título do culto',
  date: 'Data',
  dateLabel: 'Data do culto',
  startsAt: 'Começa às',
  startsAtLabel: 'Horário de início',
  startsAtHint: 'Com um horário de início e a duração dos itens, o painel Culto mostra quando cada item começa.',
  notes: 'Anotações para a equipe',
  notesLabel: 'Anotações do culto',
};
