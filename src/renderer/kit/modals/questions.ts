import { create } from 'zustand';

interface Asked {
  id: number;
  text: string;
  answer(yes: boolean): void;
}

/** Questions that wait for their answer, the latest on top. */
export const useQuestions = create<{ asked: readonly Asked[] }>()(() => ({ asked: [] }));

let lastId = 0;

/** Asks the operator before something happens that he might regret. False unless he says yes. */
export function ask(text: string): Promise<boolean> {
  const id = ++lastId;
  return new Promise((resolve) => {
    function answer(yes: boolean) {
      useQuestions.setState(({ asked }) => ({ asked: asked.filter((other) => other.id !== id) }));
      resolve(yes);
    }
    useQuestions.setState(({ asked }) => ({ asked: [...asked, { id, text, answer }] }));
  });
}
