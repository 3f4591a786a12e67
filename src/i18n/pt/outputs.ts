export const outputs = {
  label: 'Telas e saídas',
  displays: 'Telas',
  addOutput: '+ Adicionar saída',
  maxOutputs: { one: 'Até {count} saída', other: 'Até {count} saídas' },
  noDisplay: 'Automática (uma tela sem o Orvella)',
  layers: 'Camadas',
  captions: 'Legendas',
  captionsHint: 'Legendas ao vivo na parte de baixo (Configurações → IA e legendas)',
  backgroundNdi: 'NDI: {name}',
  backgroundHint:
    'Uma câmera escolhida aqui substitui o fundo ao vivo só nesta saída; o texto, os terços inferiores e as mensagens ficam por cima.',
  layout: 'Layout',
  editLayouts: 'Editar layouts…',
  ndiSend: 'Enviar {name} por NDI',
  ndiAlphaHint: 'Transparente onde nada é desenhado, para o OBS ou o vMix fazer o key do texto sobre o vídeo',
  ndiSending: { one: 'Enviando como “{source}” · {count} receptor', other: 'Enviando como “{source}” · {count} receptores' },
  noScreenNdiOff: 'Sem tela: ative o NDI para enviá-la',
  fps: '{fps} fps',
  autoWindow: 'em uma janela: conecte uma segunda tela para preenchê-la',
  stoppedAfter: {
    one: 'Parada após {count} falha em um minuto · mantendo o último quadro',
    other: 'Parada após {count} falhas em um minuto · mantendo o último quadro',
  },
  recoveredIn: 'recuperada em {seconds} s ({reason})',
  reloadHint:
    'Carregar de novo a página desta saída; o público mantém o último quadro até ela ser redesenhada ({key} recarrega todas as saídas paradas)',
  coversStudio: 'Esta saída cobre a tela do estúdio. Pressione Esc na saída para passá-la para uma janela.',
};
