/*
 * Draws the whole paired phone: header, current view, tab bar, toasts and sheet. useRemote brings
 * the computer's state and the link to it, while this component holds what belongs to the phone
 * alone, such as the view, the transposition and the captions. The views get all of it through one
 * object, so these values outlive a change of tab.
 */
import { useEffect, useState } from 'react';
import type { ReadingLanguage } from '../../shared/remote/remoteMessages.ts';
import { captionChoices, mergeCaption, pickCaptionLanguage, readCaptionSize, type ShownCaption } from '../kit/captions.ts';
import { Mark } from '../kit/Mark.tsx';
import { RemoteIcon } from '../kit/RemoteIcon.tsx';
import { StatusDot } from '../kit/StatusDot.tsx';
import { readStored, writeStored } from '../kit/storage.ts';
import { TabBar } from '../kit/TabBar.tsx';
import { Toasts } from '../kit/Toasts.tsx';
import { useServerClock } from '../kit/useServerClock.ts';
import { useToasts } from '../kit/useToasts.ts';
import { useWakeLock } from '../kit/useWakeLock.ts';
import { storedView, type ViewId, visibleViews } from '../kit/views.ts';
import { useT } from '../texts/remoteT.ts';
import styles from './MainScreen.module.css';
import { PhoneSheet } from './PhoneSheet.tsx';
import { SCREENS } from './screens.tsx';
import { useRemote } from './useRemote.ts';

interface Given {
  token: string;
  deviceName: string;
  /** The computer does not know this phone any more. */
  onUnauthorized(): void;
  onForget(): void;
}

/** All that a paired phone shows. */
export function MainScreen({ token, deviceName, onUnauthorized, onForget }: Given) {
  const t = useT();
  const { toasts, show, dismiss } = useToasts();
  const [view, setView] = useState(storedView);
  const [isSheetOpen, setSheetOpen] = useState(false);
  // Semitones by song, shared by the chords and setlist views. Unlike the view and the caption
  // settings it is not written to storage, so a reload starts from no shift.
  const [transpose, setTranspose] = useState<Readonly<Record<string, number>>>({});
  const [captionLines, setCaptionLines] = useState<readonly ShownCaption[]>([]);
  // The wish as it was stored, kept apart from the language in use: pickCaptionLanguage settles
  // that at each render from this and the languages offered at the time.
  const [captionChoice, setCaptionChoice] = useState(() => readStored('captionLanguage'));
  const [captionSize, setCaptionSize] = useState(() => readCaptionSize(readStored('captionSize')));
  const { state, status, offsetMs, remote, link } = useRemote(token, show, {
    onUnauthorized,
    // `wantedCaptions` is declared further down, which works because this runs only when a caption
    // arrives, after the render has finished. useRemote calls the handlers of the latest render,
    // so the merge sees the language wanted now.
    onCaption: (message) => setCaptionLines((lines) => mergeCaption(lines, message, wantedCaptions)),
  });
  const now = useServerClock(offsetMs);
  useWakeLock();

  const { on: captionsOn, languages } = state?.captions ?? { on: false, languages: [] };
  const captionLanguage = pickCaptionLanguage(captionChoice, languages);
  // Null, meaning no captions, unless their tab is open and the computer has them switched on.
  const wantedCaptions = view === 'captions' && captionsOn ? captionLanguage : null;
  // Effects of one component run in the order of their declaration. The one in useRemote comes
  // first, so on mount the link is already there to be told.
  useEffect(() => link.current?.setCaptions(wantedCaptions), [link, wantedCaptions]);

  function choose(chosen: ViewId) {
    setView(chosen);
    writeStored('view', chosen);
  }

  return (
    <div className={styles.screen}>
      <header className={styles.head}>
        <Mark className={styles.mark} />
        <h1 className="cut">{state?.service?.title || 'Orvella'}</h1>
        <StatusDot status={status} />
        <button type="button" className="button bare" aria-label={t('phone.title')} onClick={() => setSheetOpen(true)}>
          <RemoteIcon name="more" />
        </button>
      </header>
      <main className={styles.body}>
        {state ? (
          SCREENS[view]({
            state,
            remote,
            now,
            transpose,
            // The function form builds on the latest shifts, so two quick changes do not overwrite
            // each other.
            onTranspose: (song, semitones) => setTranspose((shifts) => ({ ...shifts, [song]: semitones })),
            captions: {
              on: captionsOn,
              lines: captionLines,
              language: captionLanguage,
              choices: captionChoices(languages),
              size: captionSize,
              onLanguage(language: ReadingLanguage) {
                setCaptionChoice(language);
                writeStored('captionLanguage', language);
              },
              onSize(size: number) {
                setCaptionSize(size);
                writeStored('captionSize', String(size));
              },
            },
          })
        ) : (
          <div className={styles.connecting}>
            <span />
            <p>{t('app.connecting', { host: location.host })}</p>
          </div>
        )}
      </main>
      <TabBar views={visibleViews(view, captionsOn)} view={view} onChange={choose} />
      <Toasts toasts={toasts} onDismiss={dismiss} />
      {isSheetOpen && <PhoneSheet deviceName={deviceName} onClose={() => setSheetOpen(false)} onForget={onForget} />}
    </div>
  );
}
