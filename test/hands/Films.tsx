/*
 * Shows the length in seconds of the film whose button was pressed last.
 */
import { useState } from 'react';
import { useMediaDuration } from '../../src/renderer/kit/media/mediaFacts.ts';
import { mediaUrl } from '../../src/shared/library/mediaUrl.ts';

/** The length of the chosen film. */
export function Films() {
  const [film, choose] = useState<string | null>(null);
  // Until a film is chosen the hook gets null; 'short' then asks for the address of short.webm.
  const seconds = useMediaDuration(film && mediaUrl(film, `${film}.webm`));
  return (
    <p>
      {['short', 'lost'].map((name) => (
        <button key={name} type="button" className="button" onClick={() => choose(name)}>
          Film {name}
        </button>
      ))}
      <output>{film && `${film}: ${seconds} s`}</output>
    </p>
  );
}
