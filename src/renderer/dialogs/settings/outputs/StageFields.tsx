/*
 * Chooses the stage layout for an output and opens the editor for layouts. Null stands for the
 * standard layout and heads the list; the others come from the studio state.
 */
import { Choice } from '../../../kit/fields/Choice.tsx';
import { openingButton } from '../../../kit/opening.ts';
import { useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import type { OutputFieldProps } from './OutputFieldProps.ts';
import styles from './OutputRow.module.css';

/** What the band and the speaker see on the output. */
export function StageFields({ output: { stageLayoutId }, change }: OutputFieldProps) {
  const t = useT();
  // Until the state is there, only the standard layout is offered. The edit button passes on the
  // chosen id, which is null for the standard one.
  const layouts = useStudio(({ state }) => state?.stageLayouts) ?? [];
  return (
    <>
      <span>{t('outputs.layout')}</span>
      <div className={styles.line}>
        <Choice
          label={t('outputs.stageLayout')}
          value={stageLayoutId}
          options={[
            { value: null, text: t('outputs.layoutStandard') },
            ...layouts.map(({ id, name }) => ({ value: id, text: name, named: true })),
          ]}
          onChoose={(value) => change({ stageLayoutId: value })}
        />
        <button type="button" className="button" {...openingButton(t, { kind: 'stageLayouts', layoutId: stageLayoutId })}>
          {t('outputs.editLayouts')}
        </button>
      </div>
    </>
  );
}
