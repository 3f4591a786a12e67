import { useId } from 'react';
import { useT } from '../useT.ts';
import { ModalFrame } from './ModalFrame.tsx';
import styles from './QuestionHost.module.css';
import { useQuestions } from './questions.ts';

/** Where `ask` asks. */
export function QuestionHost() {
  const asked = useQuestions((questions) => questions.asked);
  return asked.map(({ id, text, answer }) => <Question key={id} text={text} onAnswer={answer} />);
}

/** The answer that changes nothing comes first, has the focus, and is meant by Escape. */
function Question({ text, onAnswer }: { text: string; onAnswer: (yes: boolean) => void }) {
  const t = useT();
  const words = useId();
  return (
    <ModalFrame className={styles.question} role="alertdialog" aria-labelledby={words} onClose={() => onAnswer(false)}>
      <p id={words} className="body">
        {text}
      </p>
      <footer>
        <span />
        <button type="button" className="button large" data-autofocus onClick={() => onAnswer(false)}>
          {t('common.no')}
        </button>
        <button type="button" className="button large" onClick={() => onAnswer(true)}>
          {t('common.yes')}
        </button>
      </footer>
    </ModalFrame>
  );
}
