/*
 * Draws one output with all its settings: name, switch, display, mode, kind, the fields for that
 * kind, NDI and the footer. Nothing is kept here: values come in with `output`, edits go out as
 * patches, and the new values return through the studio state. The child fields all get the same
 * `change`, so every edit in the row except reload and remove takes one path.
 */
import type { Output } from '../../../../shared/library/outputs.ts';
import type { OutputPatch } from '../../../../shared/outputs/cleanOutputPatch.ts';
import { Check } from '../../../kit/fields/Check.tsx';
import { Choice } from '../../../kit/fields/Choice.tsx';
import { CommitField } from '../../../kit/fields/CommitField.tsx';
import { actOk, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { AudienceFields } from './AudienceFields.tsx';
import { DisplayChoice } from './DisplayChoice.tsx';
import { NdiRow } from './NdiRow.tsx';
import { OutputFooter } from './OutputFooter.tsx';
import styles from './OutputRow.module.css';
import { StageFields } from './StageFields.tsx';

/**
 * Pairs of stored value and text key, in the order they are listed; `as const` keeps the exact
 * strings, so `t` and the patch accept them.
 */
const MODES = [
  ['fullscreen', 'outputs.modeFullscreen'],
  ['window', 'outputs.modeWindow'],
  ['headless', 'outputs.modeHeadless'],
] as const;
const KINDS = [
  ['audience', 'outputs.kindAudience'],
  ['stage', 'outputs.kindStage'],
] as const;

export function OutputRow({ output }: { output: Output }) {
  const t = useT();
  const { id, name, enabled, mode, kind, displayId } = output;
  // True when the chosen display also holds the operator's window. With no display chosen nothing
  // matches. The warning further needs the output to be on and fullscreen, since only then would
  // it cover that window.
  const coversStudio = useStudio(({ state }) => state?.displays.some((display) => display.id === displayId && display.hasOperatorWindow));
  // Each patch holds just the changed fields and is bound to this output's id. The promised
  // boolean is what OutputFieldProps asks for.
  const change = (patch: OutputPatch) => actOk(() => orv.outputs.update(id, patch));

  return (
    <li className={styles.output} aria-label={name}>
      <div className={styles.line}>
        <CommitField
          className={`field ${styles.name}`}
          aria-label={t('outputs.outputName')}
          maxLength={60}
          required
          value={name}
          onCommit={(text) => change({ name: text })}
        />
        <Check aria-label={t('outputs.outputOn', { name })} checked={enabled} onChange={(checked) => change({ enabled: checked })}>
          {t('outputs.on')}
        </Check>
      </div>
      <div className={styles.places}>
        <DisplayChoice output={output} change={change} />
        <Choice
          label={t('outputs.mode')}
          value={mode}
          options={MODES.map(([value, text]) => ({ value, text: t(text) }))}
          onChoose={(value) => change({ mode: value })}
        />
        <Choice
          label={t('outputs.kind')}
          value={kind}
          options={KINDS.map(([value, text]) => ({ value, text: t(text) }))}
          onChoose={(value) => change({ kind: value })}
        />
      </div>
      <div className={styles.fields}>
        {kind === 'audience' ? <AudienceFields output={output} change={change} /> : <StageFields output={output} change={change} />}
        <NdiRow output={output} change={change} />
      </div>
      <OutputFooter output={output} />
      {enabled && mode === 'fullscreen' && coversStudio && <p className={styles.warning}>{t('outputs.coversStudio')}</p>}
    </li>
  );
}
