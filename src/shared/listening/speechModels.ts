export const SPEECH_MODEL_KINDS = ['fast', 'accurate'] as const;
export type SpeechModelKind = (typeof SPEECH_MODEL_KINDS)[number];
