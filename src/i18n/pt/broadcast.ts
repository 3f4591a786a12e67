/**
 * Portuguese texts for streaming and recording. The double backslash in `defaultFolder` is an
 * escape, so the text shows a single one. `statusViewers` has the same words in both forms but
 * still asks for `count`, alongside `{peak}`. The picture size and frame rate are fixed in
 * `pictureHint`.
 */
export const broadcast = {
  title: 'Transmitir ao vivo',
  defaultFolder: 'Vídeos\\Orvella',
  statusViewers: { one: '{count} assistindo (pico {peak})', other: '{count} assistindo (pico {peak})' },
  statusBitrate: '{kbps} kbps',
  statusDropped: { one: '{count} quadro perdido', other: '{count} quadros perdidos' },
  statusRecording: 'Gravando {time} · {size} MB',
  stopConfirm: 'Parar a transmissão? Os espectadores vão ver que ela terminou.',
  record: 'Gravar',
  stopStream: 'Parar transmissão',
  goLive: 'Transmitir ao vivo',
  noEncoder: 'O codificador de vídeo não está nesta instalação, por isso transmitir e gravar estão desativados. Reinstale o Orvella.',
  pictureHint: 'A transmissão é em 1280×720 a 30 quadros por segundo: a câmera, com letras, Escrituras, mensagens e o logo por cima.',
};
