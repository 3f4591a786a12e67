/*
 * Lays out the whole outputs page: displays, graphics, minimized video, and the list of outputs
 * with a button to add one. Lists come from the studio state and are empty until it is there.
 * Adding an output is a round trip: `create` notes the count it expects, the app makes the output,
 * and once the list has grown the effect brings the new row into view.
 */
import { useEffect, useRef } from 'react';
import { MAX_OUTPUTS } from '../../../../shared/library/outputs.ts';
import { firstClick } from '../../../kit/firstClick.ts';
import { actOk, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import { DisplayCard } from './DisplayCard.tsx';
import { GraphicsCard } from './GraphicsCard.tsx';
import { MinimizedVideo } from './MinimizedVideo.tsx';
import { OutputRow } from './OutputRow.tsx';
import styles from './OutputsPanel.module.css';

/** The displays of this computer, and what is drawn on them or sent away. */
export function OutputsPanel() {
  const t = useT();
  const displays = useStudio(({ state }) => state?.displays) ?? [];
  const outputs = useStudio(({ state }) => state?.outputs) ?? [];
  const count = outputs.length;
  // At the limit the button is disabled and its tooltip names the maximum.
  const full = count >= MAX_OUTPUTS;
  const list = useRef<HTMLUListElement>(null);
  /** How many there will be once the operator's new one is there. */
  const awaited = useRef<number | null>(null);
  // It stands below the others, out of sight: without this the button seems to do nothing, and is pressed again.
  useEffect(() => {
    // Other changes of the count, such as a removal, must not move the view or the selection.
    if (count !== awaited.current) return;
    // Cleared at once, or a later return to the same count would be taken for a new output.
    awaited.current = null;
    const added = list.current?.lastElementChild;
    // The first input in a row is meant for its name, so the operator can type over the given one.
    added?.querySelector('input')?.select();
    added?.scrollIntoView({ block: 'nearest' });
  }, [count]);
  async function create() {
    // Set before the call, because the new state may arrive before the promise resolves. With 2
    // outputs it waits for 3; if the call fails, the wait is dropped.
    awaited.current = count + 1;
    if (!(await actOk(() => orv.outputs.create()))) awaited.current = null;
  }
  const add = (
    <button
      type="button"
      className="button small push"
      disabled={full}
      title={full ? t('outputs.maxOutputs', { count: MAX_OUTPUTS }) : undefined}
      onClick={firstClick(create)}
    >
      {t('outputs.addOutput')}
    </button>
  );
  return (
    <section aria-label={t('outputs.label')}>
      <Section title={t('outputs.displays')} hint={t('outputs.displaysHint')}>
        <ul className={styles.displays} aria-label={t('outputs.connectedDisplays')}>
          {displays.map((display) => (
            <DisplayCard key={display.id} display={display} />
          ))}
        </ul>
      </Section>
      <GraphicsCard />
      <MinimizedVideo />
      <Section title={t('outputs.outputs')} action={add}>
        {outputs.length === 0 && <p>{t('outputs.noOutputs')}</p>}
        <ul ref={list} className={styles.outputs} aria-label={t('outputs.outputs')}>
          {outputs.map((output) => (
            <OutputRow key={output.id} output={output} />
          ))}
        </ul>
      </Section>
    </section>
  );
}
