/*
 * Lists the items of one channel's loop and lets the user add to them by drag or from Preview,
 * take them out, set the pace, and start or stop the loop. No copy of the loop is kept here: it
 * comes in with the channel's state, and changes go out as calls. Removing and pacing go through
 * change, which sends the loop whole; adding, starting and stopping have calls of their own. While
 * the loop is on and nextAt is known, NextStep counts down to it.
 */
import { useRef, useState } from 'react';
import type { ChannelState } from '../../../bridge/state/channels.ts';
import { cleanLoop, type ChannelLoop as Loop, MAX_LOOP_ITEMS, MAX_LOOP_SEC, MIN_LOOP_SEC } from '../../../shared/show/channels.ts';
import { CommitField } from '../../kit/fields/CommitField.tsx';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { firstClick } from '../../kit/firstClick.ts';
import { type DragPayload, useDropZone } from '../../kit/lists/drag.ts';
import { announce } from '../../kit/speech/announce.ts';
import { act, actOk } from '../../kit/studio.ts';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import { addPreviewToLoop } from '../../live/showPreviewOn.ts';
import { useTick } from '../../live/thumbnails/useTick.ts';
import styles from './ChannelLoop.module.css';
import { droppedTargets } from './droppedTargets.ts';

/** What the channel shows by itself, again and again. */
export function ChannelLoop({ channel: { id, name, loop, loopTitles, nextAt } }: { channel: ChannelState }) {
  const t = useT();
  const [over, setOver] = useState(false);
  const { once } = useOnce();
  const addButton = useRef<HTMLButtonElement>(null);
  const full = loop.items.length >= MAX_LOOP_ITEMS;
  const zone = useDropZone({
    accepts: (payload) => !full && droppedTargets(payload).length > 0,
    hover: () => setOver(true),
    leave: () => setOver(false),
    drop: (payload) => act(() => addAll(payload)),
  });

  // One after the other, so that the items are sent in the order of the drag. If a call fails, the
  // rest of the drag is not sent.
  async function addAll(payload: DragPayload) {
    for (const target of droppedTargets(payload)) await orv.channels.addToLoop(id, target);
  }
  // The loop is sent whole, built on the one this render was given, so a caller names just the
  // fields that differ.
  const change = (changes: Partial<Loop>) => orv.channels.setLoop(id, { ...loop, ...changes });
  async function remove(index: number) {
    // Removed by place, not by target, as the same item may come twice: index 2 of [A, B, A]
    // leaves [A, B]. toSpliced makes a new array, so the loop in the state is not touched. The
    // wait matters too: the focus is looked at after the call.
    await once(() => change({ items: loop.items.toSpliced(index, 1) }));
    // The last one took the focus with it, and Space would then send Preview live.
    if (document.activeElement === document.body) addButton.current?.focus();
  }
  async function setPace(text: string) {
    // The typed text goes through cleanLoop first, so it is the cleaned pace that is compared and
    // sent.
    const { everySec } = cleanLoop({ everySec: Number(text) });
    // False without any call when the pace is the same as before; otherwise the result of actOk.
    return everySec !== loop.everySec && actOk(() => change({ everySec }));
  }
  async function toggle() {
    if (!(await actOk(() => (loop.on ? orv.channels.stopLoop(id) : orv.channels.startLoop(id))))) return;
    // `loop` is still the one from the click, even if the state has changed during the wait, so
    // this names what was asked for.
    announce(t(loop.on ? 'announce.channelLoopStopped' : 'announce.channelLoopStarted', { name }));
  }

  // An empty loop cannot be started, but one that is on can still be stopped after its last item
  // has gone.
  return (
    <fieldset className={styles.loop}>
      <legend className="hint">{t('resources.chLoop')}</legend>
      <div ref={zone} className={`scroll ${styles.items}`} data-drop={over}>
        {loop.items.length === 0 && <p className="hint">{t('resources.chLoopEmpty')}</p>}
        <ol>
          {loopTitles.map((title, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: an item may come several times, and the focus stays at its place
            <li key={index}>
              <span className={styles.place}>{index + 1}</span>
              <span className="cut" title={title} data-i18n-skip>
                {title}
              </span>
              <ToolButton small name={t('resources.chRemoveItem', { title })} onClick={firstClick(() => remove(index))}>
                ×
              </ToolButton>
            </li>
          ))}
        </ol>
      </div>
      <div className={styles.controls}>
        <button
          ref={addButton}
          type="button"
          className="button"
          disabled={full}
          title={full ? t('resources.chLoopFull', { max: MAX_LOOP_ITEMS }) : undefined}
          onClick={firstClick(() => addPreviewToLoop(id))}
        >
          {t('resources.chAddPreview')}
        </button>
        <button type="button" className="button" disabled={!loop.on && loop.items.length === 0} onClick={firstClick(toggle)}>
          {t(loop.on ? 'resources.chStop' : 'resources.chStart')}
        </button>
        <Labelled label={t('resources.chEvery')}>
          <CommitField
            className="field"
            type="number"
            min={MIN_LOOP_SEC}
            max={MAX_LOOP_SEC}
            value={`${loop.everySec}`}
            onCommit={setPace}
          />
        </Labelled>
      </div>
      {loop.on && nextAt !== null && <NextStep at={nextAt} />}
    </fieldset>
  );
}

/** `at` is in ms since 1970. */
function NextStep({ at }: { at: number }) {
  const t = useT();
  useTick(true);
  // Rounded up, and never below 0: 4200 ms ahead reads 5, and a moment already past reads 0. The
  // clock is read while rendering, so the number needs new renders to move.
  return <p className="hint">{t('resources.chLooping', { seconds: Math.max(0, Math.ceil((at - Date.now()) / 1000)) })}</p>;
}
