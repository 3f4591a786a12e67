import type { LyricCleanup } from '../../shared/import/lyricCleanup.ts';
import type { SongSection } from '../../shared/library/songs.ts';
import type { Detection } from '../../shared/listening/detections.ts';
import type { SpeechModelKind } from '../../shared/listening/speechModels.ts';

/** What sermon notes have become. */
export interface AddedNotes {
  title: string;
  /** How many items the service has got. */
  slides: number;
  by: LyricCleanup['by'];
  warnings: string[];
  /** How long it took. */
  ms: number;
}

export interface AiCalls {
  'ai.take'(suggestionId: string, to: 'live' | 'preview'): void;
  'ai.dismiss'(suggestionId: string): void;
  /** Takes all suggestions off the bar. */
  'ai.clear'(): void;
  /** Shows a verse that is suggested in another translation. */
  'ai.version'(suggestionId: string, translationId: string): void;
  /** Verses come in the church's translation again, whatever the preacher named. */
  'ai.forgetVersion'(): void;
  /** What was heard lately and what became of it, the newest first. */
  'ai.recent'(): Detection[];
  /** Nothing is suggested meanwhile; captions go on. */
  'ai.pause'(on: boolean): void;
  /** Nothing goes live by itself until `resumeAuto`. */
  'ai.hold'(): void;
  'ai.resumeAuto'(): void;
  /** Answers when the download has begun; the state shows how far it is. */
  'ai.downloadModel'(kind: SpeechModelKind): void;
  /** What has arrived is kept, and a later download goes on from there. */
  'ai.cancelModel'(kind: SpeechModelKind): void;
  'ai.removeModel'(kind: SpeechModelKind): void;
  /** Until the program ends. */
  'ai.dismissModelOffer'(kind: SpeechModelKind): void;
  /** In the system's file manager. */
  'ai.showModelsFolder'(): void;
  /** Finds the sections of pasted lyrics and fits their lines to a theme; null is the default one. Nothing is saved. */
  'ai.cleanLyrics'(text: string, title: string, themeId: string | null): LyricCleanup;
  /** Answers the sections with a translation, line for line. The language is a code such as `yo`. */
  'ai.translateSong'(sections: SongSection[], language: string): SongSection[];
  /** Puts slides at the end of the open service. For a blank text the operator chooses a file; null when he cancels. */
  'ai.notesToSlides'(text: string): AddedNotes | null;
}
