import { announce } from '../kit/speech/announce.ts';
import { actOk, useStudio } from '../kit/studio.ts';
import { getT } from '../kit/useT.ts';

/** Whether Preview and Live play their videos or show stills of them. */
export async function toggleMonitorVideo(): Promise<void> {
  const on = useStudio.getState().state?.settings['workspace.monitorVideo'] ?? true;
  if (!(await actOk(() => orv.settings.set('workspace.monitorVideo', !on)))) return;
  announce(getT()(on ? 'announce.monitorVideoOff' : 'announce.monitorVideoOn'));
}
