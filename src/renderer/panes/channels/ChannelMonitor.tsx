/*
 * Shows the channel's layers on a monitor that is also a place to drop things. A drag passes
 * through droppedTargets twice: to decide whether it is accepted, and again on the drop to find
 * what to show. `over` follows the drag and puts the hint on top of the picture.
 */
import { useState } from 'react';
import type { ChannelState } from '../../../bridge/state/channels.ts';
import { DropHere } from '../../kit/lists/DropHere.tsx';
import { type DragPayload, useDropZone } from '../../kit/lists/drag.ts';
import { announce } from '../../kit/speech/announce.ts';
import { actOk } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { MonitorView } from '../../live/monitors/MonitorView.tsx';
import styles from './ChannelMonitor.module.css';
import { droppedTargets } from './droppedTargets.ts';

/** What the channel's screens show; the first of what is dropped here is shown on them. */
export function ChannelMonitor({ channel: { id, name, layers, starts } }: { channel: ChannelState }) {
  const t = useT();
  const [over, setOver] = useState(false);
  const zone = useDropZone({
    accepts: (payload) => droppedTargets(payload).length > 0,
    hover: () => setOver(true),
    leave: () => setOver(false),
    drop: show,
  });

  async function show(payload: DragPayload) {
    // Of a drag of three, the second and third are ignored. With nothing to show, target is
    // undefined and no call is made.
    const [target] = droppedTargets(payload);
    // Announced after the call has succeeded, so a failed one is not read out as showing.
    if (target && (await actOk(() => orv.channels.show(id, target))))
      announce(t('announce.channelShowing', { title: payload.label, name }));
  }

  return (
    <div ref={zone} className={styles.monitor}>
      <MonitorView layers={layers} starts={starts} label={name} />
      {over && <DropHere words={t('resources.chDrop', { name })} />}
    </div>
  );
}
