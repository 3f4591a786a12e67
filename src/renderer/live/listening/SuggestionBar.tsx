/*
 * Draws the strip that tells the operator what listening is doing and which suggestions wait. The
 * outermost component decides from the studio state whether the strip is there, and it holds the
 * open state of the status panel, which the strip can only ask to open. Inside the strip, the
 * light, the switches and the heard words each select their own part of the state instead of
 * getting it handed down. Presses go out through `act` to `orv`, and what is drawn changes when
 * the state does.
 */
import { useState } from 'react';
import { useShallow } from 'zustand/react/shallow';
import type { Suggestion } from '../../../shared/listening/suggestions.ts';
import { firstClick } from '../../kit/firstClick.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { percentText } from '../../kit/texts.ts';
import { useNow } from '../../kit/useNow.ts';
import { useT } from '../../kit/useT.ts';
import { AiStatusPanel } from './AiStatusPanel.tsx';
import { Chip } from './Chip.tsx';
import { HoldButton } from './HoldButton.tsx';
import { engineText, PHASE, PHASE_TONE, shownPhase, silenceOf, troubleOf } from './listeningWords.ts';
import { ModelNotice } from './ModelNotice.tsx';
import { PauseButton } from './PauseButton.tsx';
import { PreacherVersion } from './PreacherVersion.tsx';
import styles from './SuggestionBar.module.css';

/**
 * Suggestions keep the order they have in the state: of six, the first four become chips, and just
 * the one at index 0 is marked as top.
 */
const SHOWN = 4;
const NONE: readonly Suggestion[] = [];

/** What listening does, and what it has heard that could be shown. It is there as long as there is any of that. */
export function SuggestionBar() {
  // Kept here and not in the bar, so that an open panel stays when listening ends with no
  // suggestions left and the bar is unmounted.
  const [statusOpen, setStatusOpen] = useState(false);
  // Suggestions that are left over keep the bar up after listening has ended; without a state
  // there is no bar.
  const shown = useStudio(({ state }) => state !== null && (state.ai.listening || state.suggestions.length > 0));
  return (
    <>
      {shown && <Bar onStatus={() => setStatusOpen(true)} />}
      {statusOpen && <AiStatusPanel onClose={() => setStatusOpen(false)} />}
    </>
  );
}

function Bar({ onStatus }: { onStatus: () => void }) {
  const t = useT();
  const version = useStudio(({ state }) => state?.ai.preacherVersion);
  const suggestions = useStudio(({ state }) => state?.suggestions) ?? NONE;
  return (
    <section className={`bar ${styles.bar}`} data-pane tabIndex={-1} aria-label={t('suggestions.label')}>
      <Phase onStatus={onStatus} />
      <Switches />
      <HoldButton />
      <PauseButton />
      <ModelNotice />
      {version && <PreacherVersion version={version} />}
      <Heard spare={suggestions.length > 0} />
      {suggestions.length === 0 ? (
        <p className={`cut ${styles.empty}`}>{t('suggestions.empty')}</p>
      ) : (
        <>
          <ul className={`sideways ${styles.chips}`} aria-label={t('suggestions.list')}>
            {suggestions.slice(0, SHOWN).map((suggestion, index) => (
              <Chip key={suggestion.id} s={suggestion} top={index === 0} />
            ))}
          </ul>
          <button type="button" className="button quiet small" onClick={() => act(() => orv.ai.clear())}>
            {t('suggestions.clear')}
          </button>
        </>
      )}
    </section>
  );
}

function Phase({ onStatus }: { onStatus: () => void }) {
  const t = useT();
  // The selector builds a new object at each call. Without the shallow comparison each call would
  // look like a change of state, even with all three values the same.
  const ai = useStudio(useShallow(({ state }) => state && (({ listening, phase, phaseAt }) => ({ listening, phase, phaseAt }))(state.ai)));
  const silence = useStudio(({ state }) => state && silenceOf(state.ai));
  // Wider than silence. With an engine error while the phase is 'detected', silence is null and
  // the light does not turn to error, but the tooltip tells the error and the engine's name gets
  // the trouble style.
  const trouble = useStudio(({ state }) => state && troubleOf(state.ai));
  const engine = useStudio(({ state }) => state && engineText(state.ai, t));
  // A phase such as 'detected' passes by time alone, with no change of state to redraw it, so a
  // clock is wanted as long as there is a time to count from.
  const now = useNow(typeof ai?.phaseAt === 'number');
  // Has to stay below the hooks: React needs the same hooks in the same order at each render, with
  // a state or without.
  if (!ai) return null;
  const phase = shownPhase(ai, silence, now);
  const tone = PHASE_TONE[phase];
  // In these two phases the words keep the inherited colour and the tone reaches just the dot,
  // through `--tone`.
  const isPlain = phase === 'listening' || phase === 'off';
  return (
    <button type="button" className={styles.phase} title={trouble ?? t('suggestions.statusHint')} onClick={onStatus}>
      <span aria-live="polite" style={{ color: isPlain ? undefined : tone }}>
        <i className={`dot ${phase === 'listening' ? 'runs' : ''}`} style={{ '--tone': tone }} />
        {t(PHASE[phase])}
      </span>
      <small className={trouble ? styles.trouble : undefined} data-i18n-skip>
        {engine}
      </small>
    </button>
  );
}

function Switches() {
  const t = useT();
  // Nothing is kept locally: a press sends the opposite of the value drawn, and the switch turns
  // once the settings in the state have changed. Before there is a state it reads as off.
  const auto = useStudio(({ state }) => state?.settings['ai.auto']) ?? false;
  // A share of 1, which is why the hint passes 1 as the total: 0.8 is told as 80%.
  const threshold = useStudio(({ state }) => state?.settings['ai.autoThreshold']) ?? 1;
  const scriptureOnly = useStudio(({ state }) => state?.settings['ai.scriptureOnly']) ?? false;
  return (
    <>
      <button
        type="button"
        className="switch"
        role="switch"
        aria-checked={auto}
        title={t('suggestions.autoLiveHint', { percent: percentText(threshold, 1, t) })}
        onClick={firstClick(() => act(() => orv.settings.set('ai.auto', !auto)))}
      >
        {t(auto ? 'suggestions.autoLiveOn' : 'suggestions.autoLiveOff')}
      </button>
      <button
        type="button"
        className="switch"
        role="switch"
        aria-checked={scriptureOnly}
        title={t('suggestions.scriptureOnlyHint')}
        onClick={firstClick(() => act(() => orv.settings.set('ai.scriptureOnly', !scriptureOnly)))}
      >
        {t('suggestions.scriptureOnly')}
      </button>
    </>
  );
}

/** The words that were heard last, or why there are none. In a narrow window suggestions go first. */
function Heard({ spare }: { spare: boolean }) {
  const hearing = useStudio(({ state }) => state?.ai.hearing);
  const silence = useStudio(({ state }) => state && silenceOf(state.ai));
  // A reason for silence takes the place of the last words, so old words do not look as if they
  // were still being heard.
  if (silence) {
    return (
      <p className={`${styles.heard} ${styles.twoLines} ${styles.trouble}`} title={silence}>
        {silence}
      </p>
    );
  }
  return (
    <p className={`cut ${styles.heard} ${spare ? 'wide' : ''}`} title={hearing} data-i18n-skip>
      {hearing ? `“${hearing}”` : '…'}
    </p>
  );
}
