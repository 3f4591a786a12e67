/*
 * Draws the text fields, choices, sliders and meters of the kit, each in a labelled State that
 * names how it is shown. Where a control needs a value and a change handler, local React state
 * closes the loop, so the samples can be typed in and moved. Nothing typed here outlives the page.
 */
import { useState } from 'react';
import { Choice } from '../../src/renderer/kit/fields/Choice.tsx';
import { CommitField } from '../../src/renderer/kit/fields/CommitField.tsx';
import { Labelled } from '../../src/renderer/kit/fields/Labelled.tsx';
import { NumberField } from '../../src/renderer/kit/fields/NumberField.tsx';
import { SearchField } from '../../src/renderer/kit/fields/SearchField.tsx';
import { Slider } from '../../src/renderer/kit/fields/Slider.tsx';
import { notify } from '../../src/renderer/kit/studio.ts';
import { LevelBar } from '../../src/renderer/live/sound/LevelBar.tsx';
import { Group, State } from './State.tsx';

/**
 * 'pressed' is left out of the states in TOUCHED. 'normal' is written to data-show like the
 * others, but showStates makes no rule for that mark, so it changes nothing.
 */
const SHOWN = ['normal', 'hover', 'focus'] as const;

export function Fields() {
  const [name, setName] = useState('Grace Notes');
  // Held as text, since the field's value and its onChange share this state, although min is a
  // number.
  const [seconds, setSeconds] = useState('10');
  const [search, setSearch] = useState('');
  // Has no case that refuses: the typed name becomes the field's value again, a notice repeats it,
  // and the promise resolves to true.
  const saveName = async (typed: string) => {
    setName(typed);
    notify(`Saved as ${typed}`);
    return true;
  };
  // Two lists below use names from SHOWN as keys. They don't clash, as React wants keys to be
  // unique only within one array.
  return (
    <Group title="Fields">
      {SHOWN.map((state) => (
        <State key={state} name={state} width={152} show={state}>
          <input className="field" aria-label="Song" defaultValue="Grace Notes" />
        </State>
      ))}
      <State name="disabled" width={152}>
        <input className="field" aria-label="Song" defaultValue="Grace Notes" disabled />
      </State>
      <State name="saved when it is left" width={152}>
        <CommitField className="field" aria-label="Output" required value={name} onCommit={saveName} />
      </State>
      <State name="error" width={184}>
        <Labelled label="Web address">
          <input className="field" data-error defaultValue="htp://example" />
          <span className="trouble">
            <span className="sign">!</span>Start with http or https.
          </span>
        </Labelled>
      </State>
      <State name="with a hint" width={184}>
        <Labelled label="Name">
          <input className="field" defaultValue="Doors open" />
          <span className="hint">Only this service calls it so.</span>
        </Labelled>
      </State>
      <State name="search" width={208}>
        <SearchField label="Search" placeholder="Search titles and lyrics" value={search} onChange={setSearch} />
      </State>
      <State name="number" width={72}>
        <NumberField aria-label="Seconds" min={1} value={seconds} onChange={setSeconds} />
      </State>
      {SHOWN.map((state) => (
        <State key={state} name={`choice, ${state}`} width={104} show={state}>
          <Bible />
        </State>
      ))}
      <State name="choice, disabled" width={104}>
        <fieldset disabled>
          <Bible />
        </fieldset>
      </State>
      <State name="several lines" width={208}>
        <textarea className="field" aria-label="Notes" rows={2} defaultValue="Last verse without the band" />
      </State>
    </Group>
  );
}

/**
 * Each use has its own state, so choosing WEB in one sample leaves the others at KJV. It takes no
 * disabled property: the disabled sample relies on the fieldset around it, which turns off the
 * form controls inside.
 */
export function Bible() {
  const [bible, choose] = useState('kjv');
  return (
    <Choice
      label="Translation"
      value={bible}
      options={[
        { value: 'kjv', text: '★ KJV', named: true },
        { value: 'web', text: 'WEB', named: true },
      ]}
      onChoose={choose}
    />
  );
}

/**
 * LevelBar gets its level as a number, while the peak meter and the progress bar are bare divs
 * that take their lengths as percentages from CSS custom properties. The 42% in the name of the
 * download sample is written by hand and has to agree with its '--to'.
 */
export function Levels() {
  return (
    <Group title="Slider, meter, progress">
      {SHOWN.map((state) => (
        <State key={state} name={`volume, ${state}`} width={152} show={state}>
          <Volume />
        </State>
      ))}
      <State name="volume, disabled" width={152}>
        <Volume disabled />
      </State>
      {[
        { name: 'sound', level: 0.08 },
        { name: 'clipping', level: 0.9 },
        { name: 'no sound', level: 0 },
      ].map(({ name, level }) => (
        <State key={name} name={name}>
          <LevelBar name={name} level={level} />
        </State>
      ))}
      <State name="sound and its peak" width={152}>
        <div className="meter" data-peak style={{ '--to': '64%', '--peak': '71%' }} />
      </State>
      <State name="Downloading 1.1.0 · 42%" width={152}>
        <div className="progress" style={{ '--to': '42%' }} />
      </State>
      <State name="can be stopped">
        <span className="trouble" style={{ color: 'inherit' }}>
          <i className="busy-mark" />
          Pushing…
          <button type="button" className="button small">
            Cancel
          </button>
        </span>
      </State>
    </Group>
  );
}

/**
 * Each slider keeps its own percentage, starting at 70 of 100, and the text beside the value is
 * made from the same number, here "70%".
 */
function Volume({ disabled = false }) {
  const [percent, set] = useState(70);
  return <Slider label="Volume" value={percent} most={100} text={`${percent}%`} disabled={disabled} onChange={set} />;
}
