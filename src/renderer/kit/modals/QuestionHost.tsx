/*
 * Shows each question in the store as an alert dialog of its own. Yes answers true; No, Escape and
 * a press beside the frame all answer false.
 */
import { useId } from 'react';
import { useT } from '../useT.ts';
import { ModalFrame } from './ModalFrame.tsx';
import styles from './QuestionHost.module.css';
import { type Asked, useQuestions } from './questions.ts';

/** Where `ask` asks. */
export function QuestionHost() {
  const asked = useQuestions((questions) => questions.asked);
  // Keyed by id, so that a question keeps its frame, and the focus this has to give back, when
  // another one goes.
  return asked.map((question) => <Question key={question.id} asked={question} />);
}

/** The answer that changes nothing comes first, has the focus, and is meant by Escape. */
function Question({ asked: { text, answer } }: { asked: Asked }) {
  const t = useT();
  // There is no heading, so the text itself names the dialog.
  const words = useId();
  return (
    <ModalFrame className={styles.question} role="alertdialog" aria-labelledby={words} onClose={() => answer(false)}>
      <p id={words} className="body">
        {typeof text === 'string' ? text : text(t)}
      </p>
      <footer>
        <span />
        <button type="button" className="button large" data-autofocus onClick={() => answer(false)}>
          {t('common.no')}
        </button>
        <button type="button" className="button large" onClick={() => answer(true)}>
          {t('common.yes')}
        </button>
      </footer>
    </ModalFrame>
  );
}
