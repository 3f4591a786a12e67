/*
 * Shows samples of text fields, choices, sliders, meters and progress bars in fixed states. Values
 * are given as `defaultValue`, which leaves the inputs uncontrolled: they can be edited on the
 * page without any handler or state. Widths go to `State`, so that a control meant to fill its
 * place has one to fill.
 */
import { Icon } from '../../kit/look/Icon.tsx';
import { Group, State } from './State.tsx';

/**
 * Has no 'pressed', unlike the list for the buttons. The names are used as keys and captions and
 * go out as `data-show`.
 */
const SHOWN = ['normal', 'hover', 'focus'];

/**
 * Where an icon or a spinner shares the box with the input, the `field` class is on the label
 * around them; a lone input carries it itself. The wrong address is marked by `data-error` on the
 * input, and its message stands inside the same label.
 */
export function Fields() {
  return (
    <Group title="Fields">
      {SHOWN.map((state) => (
        <State key={state} name={state} width={152}>
          <input className="field" aria-label="Title" defaultValue="Grace Notes" data-show={state} />
        </State>
      ))}
      <State name="disabled" width={152}>
        <input className="field" aria-label="Title" defaultValue="Grace Notes" disabled />
      </State>
      <State name="error" width={184}>
        <label className="labelled">
          <span>Web address</span>
          <input className="field" data-error defaultValue="htp://example" />
          <span className="trouble">
            <span className="sign">!</span>Start with http or https.
          </span>
        </label>
      </State>
      <State name="search" width={208}>
        <label className="field">
          <Icon name="search" />
          <input aria-label="Search" placeholder="Search titles and lyrics" />
        </label>
      </State>
      <State name="search, busy" width={152}>
        <label className="field">
          <Icon name="search" />
          <input aria-label="Search" defaultValue="grace" />
          <i className="busy-mark" />
        </label>
      </State>
      <State name="number" width={72}>
        <input className="field" type="number" aria-label="Seconds" defaultValue={10} />
      </State>
      {SHOWN.map((state) => (
        <State key={state} name={`choice, ${state}`} width={104}>
          <select className="field" aria-label="Translation" data-show={state}>
            <option>★ KJV</option>
          </select>
        </State>
      ))}
      <State name="disabled" width={104}>
        <select className="field" aria-label="Translation" disabled>
          <option>KJV</option>
        </select>
      </State>
      <State name="several lines" width={208}>
        <textarea className="field" aria-label="Notes" rows={2} defaultValue="Last verse without the band" />
      </State>
    </Group>
  );
}

/**
 * Bars get their lengths as percentages in custom properties: the sound sample sets `--to` to 64%
 * and `--peak` to 71%. At zero `data-peak` becomes undefined and React leaves the attribute out;
 * false would be written as the text 'false', and a selector for the bare attribute would still
 * match.
 */
export function Levels() {
  // The same 70 as the sliders' `defaultValue`, given again for the styling. The two have to be
  // changed together.
  const at = { '--at': '70%' };
  return (
    <Group title="Slider, meter, progress">
      {SHOWN.map((state) => (
        <State key={state} name={`volume, ${state}`} width={152}>
          <input className="slider" type="range" aria-label="Volume" defaultValue={70} style={at} data-show={state} />
        </State>
      ))}
      <State name="disabled" width={152}>
        <input className="slider" type="range" aria-label="Volume" defaultValue={70} style={at} disabled />
      </State>
      {[
        { name: 'sound', to: 64, peak: 71 },
        { name: 'clipping', to: 97, peak: 98 },
        { name: 'no sound', to: 0, peak: 0 },
      ].map(({ name, to, peak }) => (
        <State key={name} name={name} width={152}>
          <div className="meter" data-peak={to > 0 || undefined} style={{ '--to': `${to}%`, '--peak': `${peak}%` }} />
        </State>
      ))}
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
