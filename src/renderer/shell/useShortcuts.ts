import { useEffect } from 'react';
import { COMMANDS } from '../../shared/app/commands.ts';
import { modalOpen } from '../kit/modals/modalLayers.ts';
import { useStudio } from '../kit/studio.ts';
import { runCommand } from './runCommand.ts';
import { type Situation, shortcutOf } from './shortcuts/shortcutOf.ts';

/** The keys that do something wherever the operator is in the studio. A control that has the focus comes first. */
export function useShortcuts(): void {
  useEffect(() => {
    window.addEventListener('keydown', press);
    return () => window.removeEventListener('keydown', press);
  }, []);
}

function press(event: KeyboardEvent): void {
  const { key, code, altKey, ctrlKey, metaKey, shiftKey, repeat } = event;
  const altGraph = event.getModifierState('AltGraph');
  const situation = situationOf(event);
  // The browser would press a button again and again: the screens would flicker between black and the slide.
  if (repeat && key === 'Enter' && situation.needs.enter) event.preventDefault();
  const command = shortcutOf({ key, code, altKey, ctrlKey, metaKey, shiftKey, altGraph }, situation);
  if (!command) return;
  event.preventDefault();
  if (!repeat || 'repeats' in COMMANDS[command]) runCommand(command, code);
}

const ARROW_OWNERS =
  '[role=radiogroup], [role=radio], [role=tablist], [role=slider], [role=separator], [role=listbox], [role=menu], [role=spinbutton], input[type=range], input[type=radio]';
const SPACE_OWNERS = '[role=checkbox], [role=radio], [role=switch], input[type=checkbox], input[type=radio]';
const ENTER_OWNERS = 'button, a, [role=option], [role=listbox], [role=tab]';

function situationOf({ target, defaultPrevented }: KeyboardEvent): Situation {
  const { dialog, state } = useStudio.getState();
  const within = (owners: string) => target instanceof Element && target.closest(owners) !== null;
  return {
    field: fieldOf(target),
    needs: { arrows: within(ARROW_OWNERS), space: within(SPACE_OWNERS), enter: within(ENTER_OWNERS) },
    taken: defaultPrevented,
    covered: modalOpen(),
    ownUndo:
      dialog?.kind === 'slides' ||
      dialog?.kind === 'template' ||
      (dialog?.kind === 'theme' && state?.themes.some(({ id, def }) => id === dialog.themeId && def.layout !== undefined) === true),
    suggestion: (state?.suggestions.length ?? 0) > 0,
  };
}

function fieldOf(target: EventTarget | null): Situation['field'] {
  if (!(target instanceof HTMLElement)) return null;
  if (target.matches('select')) return 'list';
  // Nothing is typed into a slider: Space goes live though a volume was moved last.
  return target.isContentEditable || target.matches('input:not([type=range]), textarea') ? 'typed' : null;
}
