import { encodeOut, matchesIn } from '../../../shared/remote/midi.ts';
import { errorText, setError, useStudio } from '../../kit/studio.ts';
import { getT } from '../../kit/useT.ts';
import { type Heard, midi } from './MidiPorts.ts';
import { type LivePicture, livePicture, showEvents } from './showEvents.ts';

/** Does what MIDI devices ask for, and tells them what happens on Live, while there are cues for it. The answer ends that. */
export function followMidiCues(): () => void {
  /** What each controller said last, whichever device it is of. */
  const values = new Map<string, number>();
  let stopHearing: (() => void) | null = null;
  /** Null without outgoing cues: the first of them tells nothing of what is live already. */
  let seen: LivePicture | null = null;

  function hear(heard: Heard): void {
    const controller = `${heard.channel}:${heard.number}`;
    const before = values.get(controller);
    if (heard.message === 'cc') values.set(controller, heard.value);
    if (heard.learned) return;
    for (const cue of cues()) if (cue.action && matchesIn(cue, heard, before)) orv.control.act(cue.action, cue.args).catch(tell);
  }

  function follow(): void {
    const { state, show } = useStudio.getState();
    if (!state || !show) return;
    const all = cues();
    if (all.length > 0 && !stopHearing) {
      stopHearing = midi.onMessage(hear);
      void midi.open();
    } else if (all.length === 0) {
      stopHearing?.();
      stopHearing = null;
    }

    const outgoing = all.filter(({ direction }) => direction === 'out');
    const before = seen;
    seen = outgoing.length > 0 ? livePicture(show.live, state.layers) : null;
    const events = before && seen ? showEvents(before, seen) : [];
    const messages = outgoing.filter(({ event }) => event && events.includes(event)).flatMap(encodeOut);
    if (messages.length > 0) void midi.open().then((open) => open && midi.send(messages));
  }

  follow();
  const stopFollowing = useStudio.subscribe(follow);
  return () => {
    stopFollowing();
    stopHearing?.();
  };
}

const cues = () => useStudio.getState().state?.settings['midi.mappings'] ?? [];

const tell = (problem: unknown) => setError(getT()('midiIn.cueFailed', { message: errorText(problem) }));
