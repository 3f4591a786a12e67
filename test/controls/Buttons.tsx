/*
 * Lays out buttons, toggles, tabs, badges and chips in the states they can be in, for looking at
 * and for tests to work. Each example sits in a State with a caption, and States are gathered in a
 * Group. The show property names a state to display, and on is a selector for the inner element
 * that should display it. Most examples are plain elements with fixed attributes; the check boxes
 * and the layout choice hold state and answer to clicks.
 */
import { useState } from 'react';
import { Check } from '../../src/renderer/kit/fields/Check.tsx';
import { Radios } from '../../src/renderer/kit/fields/Radios.tsx';
import { Icon } from '../../src/renderer/kit/look/Icon.tsx';
import { Group, State, TOUCHED } from './State.tsx';

/**
 * TOUCHED is gone through twice, for the plain and for the main button. The same keys may be used
 * in both, since React compares keys within one array. The key hint is part of the button's text:
 * “Go live” with its hint reads “Go liveSpace” as text content, which matters to a test that looks
 * for the exact words. The busy button carries aria-busy but is not disabled, and the disabled one
 * gives its reason in the title.
 */
export function Buttons() {
  return (
    <Group title="Button">
      {TOUCHED.map((state) => (
        <State key={state} name={state} show={state}>
          <button type="button" className="button">
            Import…
          </button>
        </State>
      ))}
      <State name="busy">
        <button type="button" className="button" aria-busy>
          <i className="busy-mark" />
          Importing…
        </button>
      </State>
      <State name="disabled: the mouse is told why">
        <button type="button" className="button" disabled title="Only an Editor or above can delete songs. You are signed in as Operator.">
          Delete song
        </button>
      </State>
      {TOUCHED.map((state) => (
        <State key={state} name={`main, ${state}`} show={state}>
          <button type="button" className="button main">
            Go live<span className="key">Space</span>
          </button>
        </State>
      ))}
      <State name="main, disabled">
        <button type="button" className="button main" disabled>
          Go live<span className="key">Space</span>
        </button>
      </State>
      <State name="destroys">
        <button type="button" className="button large danger">
          <Icon name="clear" />
          Clear<span className="key">F3</span>
        </button>
      </State>
      <State name="failed">
        <span className="trouble">
          <button type="button" className="button">
            Try again
          </button>
          <span className="sign">!</span>The file could not be read.
        </span>
      </State>
    </Group>
  );
}

/**
 * The pressed and switched states are fixed attributes, so a click on these buttons changes
 * nothing. Switches and checks are shown off and on, each in three states, which makes six frames
 * apiece. Their key joins both values, as in “true hover”, because the caption alone, “switch,
 * hover”, occurs twice. Buttons with just an icon need their aria-label, or they would have no
 * name to be found by.
 */
export function Toggles() {
  // The check frames point show at the input, as the Check around it is not what takes the focus.
  // Box has no disabled property, so the last frame puts it in a disabled fieldset, which disables
  // the controls inside.
  return (
    <Group title="Icon button and toggle">
      {TOUCHED.map((state) => (
        <State key={state} name={state} show={state}>
          <button type="button" className="button quiet icon-only" aria-label="Settings">
            <Icon name="gear" />
          </button>
        </State>
      ))}
      <State name="disabled">
        <button type="button" className="button quiet icon-only" aria-label="Delete" disabled>
          <Icon name="trash" />
        </button>
      </State>
      {[false, true].map((on) => (
        <State key={String(on)} name={on ? 'on' : 'off'}>
          <button type="button" className="button large" aria-pressed={on}>
            <Icon name="logo" />
            Logo<span className="key">F1</span>
          </button>
        </State>
      ))}
      <State name="on, focus" show="focus">
        <button type="button" className="button large" aria-pressed>
          <Icon name="black" />
          Black<span className="key">F2</span>
        </button>
      </State>
      {[false, true].flatMap((on) =>
        (['normal', 'hover', 'focus'] as const).map((state) => (
          <State key={`${on} ${state}`} name={`switch, ${state}`} show={state}>
            <button type="button" className="switch" role="switch" aria-checked={on}>
              Auto live: {on ? 'on' : 'off'}
            </button>
          </State>
        )),
      )}
      <State name="switch, disabled">
        <button type="button" className="switch" role="switch" aria-checked={false} disabled>
          Auto live: off
        </button>
      </State>
      {[false, true].flatMap((on) =>
        (['normal', 'hover', 'focus'] as const).map((state) => (
          <State key={`${on} ${state}`} name={`check, ${state}`} show={state} on="input">
            <Box ticked={on} />
          </State>
        )),
      )}
      <State name="check, disabled">
        <fieldset disabled>
          <Box ticked={false} />
        </fieldset>
      </State>
    </Group>
  );
}

/**
 * A check box that can be worked. The property is the starting value and no more: after the first
 * render the state decides, and a changed ticked would have no effect.
 */
function Box({ ticked }: { ticked: boolean }) {
  const [checked, tick] = useState(ticked);
  return (
    <Check checked={checked} onChange={tick}>
      All versions
    </Check>
  );
}

/**
 * The words as const keep each value a literal, so the state in Choices can hold one of these
 * three and no other string. Labels and hints are dotted names, not finished wording.
 */
const LAYOUTS = [
  { value: 'classic', label: 'titleBar.layoutClassic', hint: 'titleBar.layoutClassicHint' },
  { value: 'focus', label: 'titleBar.layoutFocus', hint: 'titleBar.layoutFocusHint' },
  { value: 'contiguous', label: 'titleBar.layoutContiguous', hint: 'titleBar.layoutContiguousHint' },
] as const;

/**
 * The tabs are fixed: the first is selected and has tabIndex 0, the others -1, so the Tab key
 * stops at one of them. Focus is shown on the third, to tell the look of focus from that of
 * selection. nth-child(3) counts buttons inside their parent, so both controls need at least three
 * side by side.
 */
export function Choices() {
  // The type comes from LAYOUTS, so a new entry there is allowed here without another change.
  const [layout, choose] = useState<(typeof LAYOUTS)[number]['value']>('classic');
  return (
    <Group title="Tabs and choice of a few">
      <State name="third has the focus" show="focus" on="button:nth-child(3)">
        <div className="tabs" role="tablist">
          {['Songs', 'Scripture', 'Media', 'Live inputs'].map((tab, index) => (
            <button key={tab} type="button" role="tab" aria-selected={index === 0} tabIndex={index === 0 ? 0 : -1}>
              {tab}
            </button>
          ))}
        </div>
      </State>
      <State name="third has the focus" show="focus" on="button:nth-child(3)">
        <Radios label="Layout" value={layout} options={LAYOUTS} onChange={choose} />
      </State>
    </Group>
  );
}

/**
 * Badges are spans and chips are buttons. Colour variants keep the same class and set just the
 * custom property --tone on the element, so the stylesheet has to take its colours from that.
 * Without a tone the look of the class itself applies.
 */
export function Badges() {
  return (
    <Group title="Badge and chip">
      <State name="badge">
        <span className="badge">From master</span>
      </State>
      <State name="changed">
        <span className="badge" style={{ '--tone': 'var(--warning)' }}>
          Changed here
        </span>
      </State>
      <State name="locked">
        <span className="badge" style={{ '--tone': 'var(--warning)' }}>
          <Icon name="lock" />
          Maria
        </span>
      </State>
      <State name="muted">
        <span className="badge" style={{ '--tone': 'var(--error)' }}>
          <Icon name="speakerOff" />
          MUTED
        </span>
      </State>
      <State name="on air">
        <span className="badge on-air">LIVE</span>
      </State>
      <State name="person">
        <span className="person">MK</span>
      </State>
      {TOUCHED.map((state) => (
        <State key={state} name={`chip, ${state}`} show={state}>
          <button type="button" className="chip">
            Psalm 23
          </button>
        </State>
      ))}
      <State name="went live">
        <button type="button" className="chip" style={{ '--tone': 'var(--good)' }}>
          Psalm 100:4
        </button>
      </State>
      <State name="needs review">
        <button type="button" className="chip" style={{ '--tone': 'var(--warning)' }}>
          1 John 4:19
        </button>
      </State>
      <State name="replaced">
        <button type="button" className="chip replaced">
          John 3:6
        </button>
      </State>
      <State name="disabled">
        <button type="button" className="chip" disabled>
          Unknown
        </button>
      </State>
    </Group>
  );
}
