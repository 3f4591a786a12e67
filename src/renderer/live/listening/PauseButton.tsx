/*
 * Pauses the AI or lets it go on, and is there while the AI listens.
 */
import { firstClick } from '../../kit/firstClick.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';

/** The AI still hears, but suggests nothing. */
export function PauseButton({ className = 'button quiet small' }: { className?: string }) {
  const t = useT();
  const listening = useStudio(({ state }) => state?.ai.listening);
  // Sent back reversed as the wanted state, not as a toggle: two presses before the state has
  // changed ask for the same thing twice.
  const paused = useStudio(({ state }) => state?.ai.paused) ?? false;
  if (!listening) return null;
  return (
    <button
      type="button"
      className={className}
      title={t('suggestions.pauseHint')}
      onClick={firstClick(() => act(() => orv.ai.pause(!paused)))}
    >
      {t(paused ? 'suggestions.resumeAi' : 'suggestions.pauseAi')}
    </button>
  );
}
