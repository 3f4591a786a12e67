import { useEffect } from 'react';
import { COMMANDS, type Command } from '../../shared/app/commands.ts';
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
  // The browser would mark every word of the studio.
  if (key.toLowerCase() === 'a' && (ctrlKey || metaKey) && situation.field !== 'typed') event.preventDefault();
  const command = shortcutOf({ key, code, altKey, ctrlKey, metaKey, shiftKey, altGraph }, situation);
  if (!command) return;
  event.preventDefault();
  if (!repeat || goesOn(command)) runCommand(command, code);
}

/** While its key is held down. A step stays within the live item then: a hand that rests on an arrow key must not run through the service. */
function goesOn(command: Command): boolean {
  if (!('repeats' in COMMANDS[command])) return false;
  const { item, index = 0 } = useStudio.getState().show?.live ?? {};
  if (command === 'next') return item !== undefined && index + 1 < item.slides.length;
  if (command === 'previous') return index > 0;
  return true;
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
