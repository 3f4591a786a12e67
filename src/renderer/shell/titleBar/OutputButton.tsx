/*
 * Draws one title bar button for an output: a coloured dot, the name and sometimes a mark. useAir
 * joins the output's settings, its reported status and a toggle under way into one air state, and
 * the dot, mark, label and press handling all follow from that state. A press toggles the output,
 * except in noScreen, where it opens or closes a menu of choices, and during a change, when it
 * does nothing.
 */
import { type MouseEvent, memo, useState } from 'react';
import type { Translator } from '../../../i18n/translator.ts';
import { COMMANDS } from '../../../shared/app/commands.ts';
import type { Output } from '../../../shared/library/outputs.ts';
import { closeMenu, type MenuEntry, openMenu, useMenuOpenFor } from '../../kit/menus/menu.ts';
import { act, open, useStudio } from '../../kit/studio.ts';
import { useNow } from '../../kit/useNow.ts';
import { useT } from '../../kit/useT.ts';
import { type AirState, airState, PROBLEMS, problemOf } from './airState.ts';
import styles from './OutputButton.module.css';
import { toggleOutput, useTurning } from './toggleOutput.ts';

interface OutputButtonProps {
  output: Output;
  /** In the title bar, from 1. */
  place: number;
}

/** Says whether people can see this output, and turns it on or off. */
export const OutputButton = memo(function OutputButton({ output, place }: OutputButtonProps) {
  const t = useT();
  // Held in state and not in a ref, so that mounting renders once more and useMenuOpenFor gets the
  // real element.
  const [button, setButton] = useState<HTMLButtonElement | null>(null);
  const menuOpen = useMenuOpenFor(button);
  const standIn = useStudio(({ state }) => state?.outputStatus[output.id]?.standIn ?? false);
  const air = useAir(output);
  const waiting = air === 'noScreen';
  const going = air === 'starting' || air === 'stopping';
  const words = wordsFor(t, output, air, standIn);
  // Place 1 reads keys[0]. A place beyond the list gives undefined, and the title then leaves the
  // key out.
  const key = COMMANDS.output.keys[place - 1];

  function press(event: MouseEvent<HTMLButtonElement>) {
    // aria-disabled, unlike disabled, still lets clicks through, so a press during a change has to
    // be turned away here.
    if (going) return;
    if (!waiting) return void toggleOutput(output);
    if (menuOpen) closeMenu();
    else openMenu(output.name, choices(t, output), event.currentTarget);
  }

  return (
    <button
      ref={setButton}
      type="button"
      className={`button quiet ${styles.button}`}
      title={key ? t('titleBar.outputKeyHint', { words, key }) : words}
      aria-label={words}
      aria-pressed={output.enabled}
      aria-disabled={going}
      aria-haspopup={waiting ? 'menu' : undefined}
      aria-expanded={waiting ? menuOpen : undefined}
      onClick={press}
    >
      <span className={going ? 'dot runs' : 'dot'} style={{ '--tone': TONES[air] ?? 'var(--warning)' }} />
      <span className="cut">{output.name}</span>
      <Mark air={air} />
    </button>
  );
});

/**
 * The states left out are the problems; the dot gives those the warning tone as its fallback.
 */
const TONES: { [State in AirState]?: string } = {
  on: 'var(--on-air)',
  off: 'var(--ink-off)',
  starting: 'var(--ink-quiet)',
  stopping: 'var(--ink-quiet)',
};

function Mark({ air }: { air: AirState }) {
  const t = useT();
  if (air === 'on') return <span className={`badge ${styles.onAir}`}>{t('titleBar.onAir')}</span>;
  if (air === 'noScreen') return <span className={`badge ${styles.trouble}`}>{t('titleBar.waiting')}</span>;
  return air in PROBLEMS ? <span className={`sign ${styles.trouble}`}>!</span> : null;
}

/** As its window opens or its screen is found, an output is given a few seconds before it counts as a problem. */
function useAir(output: Output): AirState {
  const problem = useStudio(({ state }) => problemOf(output, state?.outputStatus[output.id]));
  const turning = useTurning((outputs) => outputs[output.id]);
  const waits = output.enabled && problem !== null;
  const [waitsSince, setWaitsSince] = useState(waits ? Date.now() : null);
  // Set while rendering, so that the clock starts or clears before this state is painted. It
  // settles after one more pass, as waitsSince is then a number exactly when waits is true. One
  // problem giving way to another does not start the clock again.
  if (waits !== (waitsSince !== null)) setWaitsSince(waits ? Date.now() : null);
  const now = useNow(waits);
  // With waitsSince at 10,000, a now of 15,999 gives 5,999 and still reads as starting; at 16,000
  // the problem itself comes out. Without a start the wait is 0.
  return airState({ enabled: output.enabled, turning, problem, waitedMs: now - (waitsSince ?? now) });
}

/**
 * An empty displayLabel also falls back to the general words. Only problems other than noScreen
 * reach the default case, so PROBLEMS has a reason for each of them.
 */
function wordsFor(t: Translator, { name, displayLabel }: Output, air: AirState, standIn: boolean): string {
  const display = displayLabel || t('titleBar.itsScreen');
  switch (air) {
    case 'on':
      return standIn ? t('titleBar.outputStandIn', { name, display }) : t('titleBar.outputOnAir', { name });
    case 'off':
      return t('titleBar.outputOff', { name });
    case 'starting':
      return t('titleBar.outputStarting', { name });
    case 'stopping':
      return t('titleBar.outputStopping', { name });
    case 'noScreen':
      return t('titleBar.outputWaiting', { name, display });
    default:
      return t('titleBar.outputProblem', { name, reason: t(PROBLEMS[air]) });
  }
}

/**
 * The menu opens only in noScreen, which needs an enabled output, so toggleOutput sends enabled:
 * false from here.
 */
const choices = (t: Translator, output: Output): MenuEntry[] => [
  { id: 'window', label: t('titleBar.windowForNow'), onSelect: () => act(() => orv.outputs.windowForNow(output.id)) },
  { id: 'screen', label: t('titleBar.chooseScreen'), onSelect: () => open({ kind: 'settings', tab: 'outputs' }) },
  { kind: 'separator', id: 'line' },
  { id: 'off', label: t('titleBar.turnOff'), onSelect: () => toggleOutput(output) },
];
