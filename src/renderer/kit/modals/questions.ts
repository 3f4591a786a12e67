import { create } from 'zustand';
import type { Translator } from '../../../i18n/translator.ts';

export interface Asked {
  id: number;
  text: string | ((t: Translator) => string);
  answer(yes: boolean): void;
}

/** Questions that wait for their answer, the latest on top. */
export const useQuestions = create<{ asked: readonly Asked[] }>()(() => ({ asked: [] }));

let lastId = 0;

/** Asks the operator before something happens that he might regret. False unless he says yes. */
export function ask(text: Asked['text']): Promise<boolean> {
  const id = ++lastId;
  return new Promise((resolve) => {
    function answer(yes: boolean) {
      useQuestions.setState(({ asked }) => ({ asked: asked.filter((other) => other.id !== id) }));
      resolve(yes);
    }
    useQuestions.setState(({ asked }) => ({ asked: [...asked, { id, text, answer }] }));
  });
}

const LOSE_CHANGES: Asked['text'] = (t) => t('slideEditor.discardConfirm');
const askedAboutChanges = () => useQuestions.getState().asked.find(({ text }) => text === LOSE_CHANGES);

/** For what takes changes away that are not saved: it is done when the operator agrees. However often he tries, he is asked once. */
export async function loseChanges(goOn: () => void): Promise<void> {
  if (!askedAboutChanges() && (await ask(LOSE_CHANGES))) goOn();
}

/** They have been saved while he was asked about them, or are gone. */
export const changesSettled = (): void => askedAboutChanges()?.answer(false);
