/** Between numbers the model takes "verse" for a match of two teams: "Isaiah 40, versus 31". */
const VERSUS = /(?<=\d,? )(?:versus|vs\.?)(?= \d)/gi;

/** What the speech model has written, on one line. */
export const tidyTranscript = (written: string): string => written.replace(/\s+/g, ' ').trim().replace(VERSUS, 'verse');
