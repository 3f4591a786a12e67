/**
 * Holds the Spanish wording for going live and recording. The status strings pair a number or time
 * with its unit; statusViewers has identical one and other forms because "viendo" does not change
 * with the count. The doubled backslash in defaultFolder is an escape, so the value has a single
 * one.
 */
export const broadcast = {
  title: 'Transmitir en vivo',
  defaultFolder: 'Videos\\Orvella',
  statusViewers: { one: '{count} viendo (máximo {peak})', other: '{count} viendo (máximo {peak})' },
  statusBitrate: '{kbps} kbps',
  statusDropped: { one: '{count} cuadro perdido', other: '{count} cuadros perdidos' },
  statusRecording: 'Grabando {time} · {size} MB',
  stopConfirm: '¿Detener la transmisión? Los espectadores verán que termina.',
  record: 'Grabar',
  stopStream: 'Detener transmisión',
  goLive: 'Transmitir en vivo',
  noEncoder: 'Falta el codificador de video en esta instalación, por eso transmitir y grabar están desactivados. Reinstale Orvella.',
  pictureHint:
    'La transmisión es de 1280×720 a 30 cuadros por segundo: la cámara, con la letra, las Escrituras, los mensajes y el logo encima.',
};
