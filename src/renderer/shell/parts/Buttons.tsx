/*
 * Lays out samples of buttons, toggles, tabs, badges and chips, each in a named `State` within a
 * `Group`. The samples use the shared class names and ARIA attributes directly, so what appears
 * depends on the stylesheets and not on any component's logic. States that a browser enters only
 * through the mouse or keyboard are given as `data-show`; the others, such as disabled, busy,
 * pressed or checked, are set with the real attributes. There are no handlers, so clicking a
 * button changes nothing.
 */
import { Icon } from '../../kit/look/Icon.tsx';
import { Group, State } from './State.tsx';

/**
 * Each name serves as React key, as caption and as the `data-show` value, so renaming one also
 * changes what the styling has to match. Several lists within a group can reuse the names as keys,
 * because React compares keys only within one array.
 */
const SHOWN = ['normal', 'hover', 'focus', 'pressed'];

/**
 * Plain and main buttons run through the same four states, so the two rows can be compared one to
 * one. Busy is marked with `aria-busy` and a spinner element, not with `disabled`. The reason for
 * a disabled button stands in a span beside it, because a disabled button cannot take the focus to
 * explain itself. In the failed state the way to try again and the message share one wrapper.
 */
export function Buttons() {
  return (
    <Group title="Button">
      {SHOWN.map((state) => (
        <State key={state} name={state}>
          <button type="button" className="button" data-show={state}>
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
      <State name="disabled, with its reason">
        <span className="tooltip">Only an Editor or above can delete songs. You are signed in as Operator.</span>
        <button type="button" className="button" disabled>
          Delete
        </button>
      </State>
      {SHOWN.map((state) => (
        <State key={state} name={`main, ${state}`}>
          <button type="button" className="button main" data-show={state}>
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
 * Three kinds of on and off are shown, each with its own attribute: a toggle button has
 * `aria-pressed`, a switch has `role="switch"` with `aria-checked`, and a check is a real
 * checkbox. The checkbox uses `defaultChecked`, so it can be ticked here without a handler, while
 * the others keep the value they are given. Where both values are crossed with three states,
 * `flatMap` makes one array of six, so the key needs both parts: 'false hover' and 'true hover'
 * would otherwise collide.
 */
export function Toggles() {
  return (
    <Group title="Icon button and toggle">
      {SHOWN.map((state) => (
        <State key={state} name={state}>
          <button type="button" className="button quiet icon-only" aria-label="Settings" data-show={state}>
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
      <State name="on, focus">
        <button type="button" className="button large" aria-pressed data-show="focus">
          <Icon name="black" />
          Black<span className="key">F2</span>
        </button>
      </State>
      {[false, true].flatMap((on) =>
        ['normal', 'hover', 'focus'].map((state) => (
          <State key={`${on} ${state}`} name={`switch, ${state}`}>
            <button type="button" className="switch" role="switch" aria-checked={on} data-show={state}>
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
        ['normal', 'hover', 'focus'].map((state) => (
          <State key={`${on} ${state}`} name={`check, ${state}`}>
            <label className="check">
              <input type="checkbox" defaultChecked={on} data-show={state} />
              All versions
            </label>
          </State>
        )),
      )}
    </Group>
  );
}

/**
 * Selection, focus and hover fall on different items, to show that they can be told apart: the
 * first is selected while the third has the focus look. Only the selected item has `tabIndex` 0
 * and the rest have -1, so the Tab key stops once in each set. The looks of the tabs come from an
 * array read by position, where index 2 gives 'focus' and index 3 gives 'hover'; a tab inserted
 * before them shifts which one gets which.
 */
export function Choices() {
  return (
    <Group title="Tabs and choice of a few">
      <State name="third has the focus, fourth the mouse">
        <div className="tabs" role="tablist">
          {['Songs', 'Scripture', 'Media', 'Live inputs'].map((tab, index) => (
            <button
              key={tab}
              type="button"
              role="tab"
              aria-selected={index === 0}
              tabIndex={index === 0 ? 0 : -1}
              data-show={['', '', 'focus', 'hover'][index]}
            >
              {tab}
            </button>
          ))}
        </div>
      </State>
      <State name="third has the focus">
        <div className="choice" role="radiogroup">
          {['Classic', 'Live focus', 'Contiguous'].map((layout, index) => (
            // biome-ignore lint/a11y/useSemanticElements: as the title bar has them
            <button
              key={layout}
              type="button"
              role="radio"
              aria-checked={index === 0}
              tabIndex={index === 0 ? 0 : -1}
              data-show={index === 2 ? 'focus' : ''}
            >
              {layout}
            </button>
          ))}
        </div>
      </State>
    </Group>
  );
}

/**
 * Badges are spans because they only tell something; chips are buttons because they can be
 * pressed. Colour is passed as the custom property `--tone` on the element, so one class serves
 * several meanings and the sample names a theme variable instead of a fixed colour. On air and
 * replaced have classes of their own, since they do not set a tone.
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
      {SHOWN.map((state) => (
        <State key={state} name={`chip, ${state}`}>
          <button type="button" className="chip" data-show={state}>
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
