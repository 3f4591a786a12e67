/**
 * French labels for streaming and recording, with the status line built from separate pieces.
 * Units sit in the text, so {kbps} and {size} take bare numbers: 4500 gives '4500 kbps'. The
 * doubled backslash in defaultFolder is an escape and shows as one. The picture size and frame
 * rate in pictureHint are fixed words, not slots.
 */
export const broadcast = {
  title: 'Diffuser en direct',
  defaultFolder: 'Vidéos\\Orvella',
  statusViewers: { one: '{count} spectateur (pic {peak})', other: '{count} spectateurs (pic {peak})' },
  statusBitrate: '{kbps} kbps',
  statusDropped: { one: '{count} image perdue', other: '{count} images perdues' },
  statusRecording: 'Enregistrement {time} · {size} MB',
  stopConfirm: 'Arrêter le flux ? Les spectateurs le verront se terminer.',
  record: 'Enregistrer',
  stopStream: 'Arrêter le flux',
  goLive: 'Diffuser en direct',
  noEncoder:
    'L’encodeur vidéo manque dans cette installation : la diffusion en direct et l’enregistrement sont désactivés. Réinstallez Orvella.',
  pictureHint:
    'Le flux est en 1280×720 à 30 images par seconde : la caméra, avec les paroles, les Écritures, les messages et le logo par-dessus.',
};
