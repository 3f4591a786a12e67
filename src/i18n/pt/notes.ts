export const notes = {
  title: 'Slides a partir das anotações da pregação',
  made: {
    one: '{count} slide de “{title}” adicionado ao culto em {seconds} s',
    other: '{count} slides de “{title}” adicionados ao culto em {seconds} s',
  },
  madeWithWarning: {
    one: '{count} slide de “{title}” adicionado ao culto em {seconds} s · {warning}',
    other: '{count} slides de “{title}” adicionados ao culto em {seconds} s · {warning}',
  },
  cloud: 'O Claude lê as anotações; se não puder ser acessado, o esboço é lido aqui.',
  local: 'O esboço é lido neste computador (títulos, pontos numerados, referências).',
  openFile: 'Abrir um arquivo…',
  making: 'Criando slides…',
  make: 'Criar slides',
  intro:
    'Cole as anotações como estão. A primeira linha vira o título; linhas numeradas ou com marcadores viram pontos; as referências viram slides de Escrituras.',
  label: 'Anotações da pregação',
  example:
    'Fé em vez de medo\nTexto: Jos 1:9\n\n1. Deus está conosco — Isa 41:10\n2. O medo diminui quando lembramos o que Deus já fez\n3. A fé dá o próximo passo — Heb 11:8',
};
