/*
 * Edits how an output is sent over NDI: on or off, under what source name, and with or without
 * transparency. What is wanted comes from the output itself, while what really happens comes from
 * the studio state, as a feed with an error or a count of connections.
 */
import type { Output } from '../../../../shared/library/outputs.ts';
import { Check } from '../../../kit/fields/Check.tsx';
import { CommitField } from '../../../kit/fields/CommitField.tsx';
import { useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import type { OutputFieldProps } from './OutputFieldProps.ts';
import styles from './OutputRow.module.css';

/** The same picture as a source for other computers. */
export function NdiRow({ output: { id, name, ndi }, change }: OutputFieldProps) {
  const t = useT();
  const available = useStudio(({ state }) => state?.ndi.available);
  // Used both as the tooltip of the box and as the warning, with a general text when the state
  // gives no reason.
  const message = useStudio(({ state }) => state?.ndi.message) ?? t('outputs.ndiUnavailable');
  const feed = useStudio(({ state }) => state?.outputStatus[id]?.ndi);
  // A patch carries the whole `ndi` object, so the parts that did not change are copied in first.
  const set = (part: Partial<Output['ndi']>) => change({ ndi: { ...ndi, ...part } });
  // The box is locked only when NDI is missing and sending is off, so an output that is already on
  // can still be switched off. A feed error equal to the warning is not said twice. An emptied
  // name is stored as null, and the placeholder then shows the output's name.
  return (
    <>
      <span data-i18n-skip>NDI®</span>
      <div className={styles.line}>
        <Check
          title={available ? undefined : message}
          aria-label={t('outputs.ndiSend', { name })}
          checked={ndi.enabled}
          disabled={!available && !ndi.enabled}
          onChange={(enabled) => set({ enabled })}
        >
          {t('outputs.send')}
        </Check>
        <CommitField
          className="field"
          aria-label={t('outputs.ndiSourceName')}
          placeholder={name}
          maxLength={60}
          value={ndi.name ?? ''}
          onCommit={(text) => set({ name: text || null })}
        />
        <Check
          title={t('outputs.ndiAlphaHint')}
          aria-label={t('outputs.ndiAlpha')}
          checked={ndi.alpha}
          onChange={(alpha) => set({ alpha })}
        >
          {t('outputs.transparent')}
        </Check>
        {feed?.error && (available || feed.error !== message) && <span className={styles.failure}>{feed.error}</span>}
        {feed && !feed.error && (
          <span className={styles.good}>{t('outputs.ndiSending', { source: feed.source, count: feed.connections })}</span>
        )}
        {!available && <p className={styles.warning}>{message}</p>}
      </div>
    </>
  );
}
