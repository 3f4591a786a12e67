/*
 * Shows the state of the AI in a window, with what it heard lately and buttons to steer it. Most
 * of it follows the studio state and redraws when that changes; the history is instead fetched
 * again at a fixed pace while the window is open. Both lists of detections go through the same
 * rows, which tell verses from other detections by their fields and add timings for them.
 */
import { type ReactNode, useEffect, useState } from 'react';
import type { Translator } from '../../../i18n/translator.ts';
import type { Detection, VerseDetection } from '../../../shared/listening/detections.ts';
import { firstClick } from '../../kit/firstClick.ts';
import { Modal } from '../../kit/modals/Modal.tsx';
import { reuse } from '../../kit/reuse.ts';
import { act, open, useStudio } from '../../kit/studio.ts';
import { parts, percentText } from '../../kit/texts.ts';
import { useT } from '../../kit/useT.ts';
import styles from './AiStatusPanel.module.css';
import { OUTCOME, OUTCOME_TONE, outcomeText, SOURCE } from './detectionWords.ts';
import { HoldButton } from './HoldButton.tsx';
import { engineText, HELD, troubleOf } from './listeningWords.ts';
import { PauseButton } from './PauseButton.tsx';

/**
 * Milliseconds between two readings of the history.
 */
const READ_MS = 2000;

/** What the AI does, what it heard, and what became of it. */
export function AiStatusPanel({ onClose }: { onClose: () => void }) {
  const t = useT();
  const ai = useStudio(({ state }) => state?.ai);
  const auto = useStudio(({ state }) => state?.settings['ai.auto']);
  const live = useStudio(({ show }) => show?.live?.item.title);
  // Called before the early return below, as hooks must run in the same order on every render; the
  // history is therefore read even while there is no AI state yet.
  const history = useHistory();
  if (!ai) return null;
  const { listening, last, detections } = ai;
  // Any trouble takes the place of the activity and the engine in the state row, so the two are
  // not shown side by side.
  const trouble = troubleOf(ai);
  // Shown while the AI listens; otherwise the row says that it is off, whatever this setting
  // holds.
  const mode = auto ? 'suggestions.modeAuto' : 'suggestions.modeAssist';
  return (
    <Modal title={t('suggestions.statusTitle')} onClose={onClose}>
      <dl className={styles.facts}>
        <Fact label={t('suggestions.mode')}>
          {listening ? <span className={auto ? styles.auto : undefined}>{t(mode)}</span> : t('suggestions.modeOff')}
        </Fact>
        <Fact label={t('suggestions.input')}>{ai.mics.sermon?.label ?? t('suggestions.noInput')}</Fact>
        <Fact label={t('suggestions.state')}>
          {trouble ? <span className="trouble">{trouble}</span> : parts(doing(ai, t), engineText(ai, t))}
        </Fact>
        <Fact label={t('suggestions.lastDetected')}>
          {last
            ? parts(last.reference, t(SOURCE[last.source]), percentText(last.confidence, 1, t), t(OUTCOME[last.outcome]))
            : t('suggestions.nothingYet')}
        </Fact>
        <Fact label={t('suggestions.liveNow')}>{live ?? '—'}</Fact>
        <Fact label={t('suggestions.inPreview')}>{ai.previewCandidate ?? '—'}</Fact>
      </dl>
      {ai.versesError && <p className="trouble">{ai.versesError}</p>}
      <div className={styles.buttons}>
        <PauseButton className="button" />
        <HoldButton className="button" short />
        <button type="button" className="button" onClick={firstClick(() => act(() => orv.settings.set('ai.listen', !listening)))}>
          {t(listening ? 'suggestions.stopListening' : 'suggestions.startListening')}
        </button>
        <button type="button" className="button" onClick={() => open({ kind: 'settings', tab: 'ai' })}>
          {t('suggestions.settings')}
        </button>
      </div>
      <Detections title={t('scripture.aiHeard')} empty={t('scripture.aiNone')} detections={detections} />
      <Detections title={t('suggestions.history')} empty={t('suggestions.historyEmpty')} detections={history} />
    </Modal>
  );
}

/**
 * A fragment, because dt and dd have to stand directly in the list for its layout and for screen
 * readers.
 */
const Fact = ({ label, children }: { label: string; children: ReactNode }) => (
  <>
    <dt>{label}</dt>
    <dd>{children}</dd>
  </>
);

/**
 * The order of the checks decides: not listening outweighs paused, and paused outweighs held. An
 * AI that is both paused and held is thus reported as paused.
 */
function doing(
  { listening, paused, held }: { listening: boolean; paused: boolean; held: keyof typeof HELD | null },
  t: Translator,
): string {
  if (!listening) return t('suggestions.notListening');
  if (paused) return t('suggestions.paused');
  return t(held ? HELD[held] : 'suggestions.listening');
}

/** The newest first, read while the panel is open. */
function useHistory(): Detection[] {
  const [history, setHistory] = useState<Detection[]>([]);
  useEffect(() => {
    // What was read before stays when a reading fails; the next one comes soon.
    const read = () =>
      orv.ai.recent().then(
        (next) => setHistory((before) => reuse(before, next)),
        () => {},
      );
    // The interval fires for the first time after a full READ_MS; without this reading the list
    // would stay empty until then.
    void read();
    const timer = setInterval(read, READ_MS);
    // Ends the readings when the panel closes; otherwise each opening would leave one more timer
    // running.
    return () => clearInterval(timer);
  }, []);
  return history;
}

interface DetectionsProps {
  title: string;
  empty: string;
  /**
   * Both kinds may be mixed in one list, since each row finds out for itself which it has.
   */
  detections: readonly (Detection | VerseDetection)[];
}

/**
 * Rows are keyed by their place, so a new detection on top makes each row take over the content of
 * another. That works because a row draws everything from its detection and keeps nothing of its
 * own.
 */
function Detections({ title, empty, detections }: DetectionsProps) {
  return (
    <section className={styles.heard} aria-label={title}>
      <h3>{title}</h3>
      {detections.length === 0 && <p className="hint">{empty}</p>}
      <ol>
        {detections.map((detection, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: several may have come in the same moment
          <Row key={index} detection={detection} />
        ))}
      </ol>
    </section>
  );
}

function Row({ detection }: { detection: Detection | VerseDetection }) {
  const t = useT();
  const { at, reference, source, confidence, outcome } = detection;
  // The field heardAt marks a verse detection; the check also narrows the type, which opens the
  // translation and the timings below.
  const verse = 'heardAt' in detection ? detection : null;
  // A verse shows the time at which it was heard, anything else the time of the detection. The
  // outcome of a verse is worded from the whole detection, that of others from the outcome alone.
  return (
    <li>
      <time>{new Date(verse?.heardAt ?? at).toLocaleTimeString(t.locale)}</time>
      <span className="cut">
        <b data-i18n-skip>{reference}</b> <small>{parts(verse?.translation, t(SOURCE[source]))}</small>
      </span>
      <span>{percentText(confidence, 1, t)}</span>
      <span style={{ color: OUTCOME_TONE[outcome] }}>{verse ? outcomeText(detection, t) : t(OUTCOME[outcome])}</span>
      {verse && <small className={styles.timing}>{timing(verse, t)}</small>}
    </li>
  );
}

/**
 * Both spans count from the moment of hearing, so the second includes the first. Heard at 10000,
 * detected at 10850 and projected at 11200 gives 850 and 1200 ms, not 850 and 350.
 */
function timing({ heardAt, detectedAt, projectedAt }: VerseDetection, t: Translator): string {
  // Never below zero, even if a time lies before the hearing.
  const after = (at: number) => ({ ms: Math.max(0, Math.round(at - heardAt)) });
  // A verse that was not projected has no second time, and its part is left out of the reckoning.
  return parts(
    t('suggestions.timingFound', after(detectedAt)),
    projectedAt !== undefined && t('suggestions.timingLive', after(projectedAt)),
  );
}
