import { deepgram } from '../base/serviceAddresses.ts';
import type { CloudListener } from '../listening/AiEngine.ts';
import { DeepgramStream } from '../listening/deepgram/DeepgramStream.ts';
import type { Parts } from './parts.ts';

/** Makes one for each time that listening starts; null while the church has neither a key of its own nor a sign-in. */
export function cloudListeners(parts: Parts): () => CloudListener | null {
  let connections = 0;
  return () => {
    const { clock, log, environment, keys, hostedAi, ending } = parts;
    const key = keys.get('deepgram');
    if (key === null && !hostedAi.offers()) return null;
    const countConnection = () => ++connections;
    const stream = new DeepgramStream({ clock, log, address: deepgram(environment), key, hosted: hostedAi, countConnection });
    return {
      start: (onText, onError) => stream.start({ onResult: ({ text, final, heardAt, id }) => onText(text, final, heardAt, id), onError }),
      push: (chunk) => stream.send(chunk),
      stop() {
        // The last sentence is written down and the platform told also when the program ends.
        const stopped = stream.stop();
        const leave = ending.join('cloud speech', () => stopped);
        log.inBackground('Ending cloud speech', stopped.finally(leave));
      },
    };
  };
}
