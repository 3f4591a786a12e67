export const SPEECH_MODEL_KINDS = ['fast', 'accurate'] as const;
export type SpeechModelKind = (typeof SPEECH_MODEL_KINDS)[number];

/** How far the download of a model is. Sizes are in bytes. */
export type ModelDownloadState =
  | { stage: 'downloading'; done: number; total: number; bytesPerSec: number | null; etaSec: number | null }
  /** The whole file is here and is compared with its checksum. `done` is the total. */
  | { stage: 'verifying'; done: number; total: number }
  /** A part of it is here, and nothing fetches the rest. */
  | { stage: 'paused'; done: number; total: number }
  | { stage: 'error'; done: number; total: number; message: string };

/** A model and where it is; `bundled` came with the program. */
export interface SpeechModelStatus {
  kind: SpeechModelKind;
  name: string;
  /** In bytes. */
  size: number;
  where: 'downloaded' | 'bundled' | null;
  download: ModelDownloadState | null;
}

/** A model that the operator's choice asks for and that is not here. */
export interface SpeechModelOffer {
  kind: SpeechModelKind;
  name: string;
  /** In bytes. */
  size: number;
  /** Nothing can be heard before it is here. */
  blocking: boolean;
  /** The one that is used until then. */
  meanwhile: SpeechModelKind | null;
}
