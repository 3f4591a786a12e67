/*
 * Draws the samples of the parts page: each exported function returns one `Group` of named `State`
 * boxes. Most of the markup is written out by hand with the shared class names, so the look comes
 * from the stylesheets and not from the live components. Hover and focus are held still by a
 * `data-show` attribute, for which `showStates` adds matching rules. Colours and icons are mapped
 * from lists, so a new name there brings a new sample. The buttons have no handlers: they are
 * there to be looked at.
 */
import type { ReactNode } from 'react';
import { Icon, type IconName } from '../../kit/look/Icon.tsx';
import { PATHS } from '../../kit/look/icons.ts';
import { Split } from '../Split.tsx';
import styles from './PartsPage.module.css';
import { Group, State } from './State.tsx';

/**
 * Names of CSS custom properties without their leading dashes, split at single spaces: `on-air` is
 * painted as `var(--on-air)`. A doubled space would give a sample with an empty name, and a
 * repeated name would give two samples the same React key.
 */
const TOKENS =
  'surface panel raised control control-hover well line edge ink-off ink-quiet ink accent accent-fill accent-tint on-air on-air-fill on-air-tint error warning warning-tint good focus';

/**
 * The swatch reads its colour through the variable, so the same list serves both themes and no
 * colour value is written here.
 */
export function Colours() {
  return (
    <Group title="Colours">
      {TOKENS.split(' ').map((name) => (
        <State key={name} name={name}>
          <i className={styles.swatch} style={{ background: `var(--${name})` }} />
        </State>
      ))}
    </Group>
  );
}

/**
 * Takes its names from the table that holds the icons, so one added or removed there needs no
 * change here. `Object.keys` gives plain strings, hence the cast to `IconName`.
 */
export function Icons() {
  return (
    <Group title="Icons">
      {Object.keys(PATHS).map((name) => (
        <State key={name} name={name}>
          {/* biome-ignore lint/plugin: the keys of the table are its names */}
          <Icon name={name as IconName} />
        </State>
      ))}
    </Group>
  );
}

/**
 * What a sample row may differ in; whatever is left out falls back to the defaults of `Row` or
 * leaves no attribute behind.
 */
interface RowProps {
  icon?: IconName;
  title?: string;
  second?: string;
  /**
   * Lasting condition of the item, such as `chosen`, `live` or `locked`, written to `data-state`
   * for the stylesheets to match.
   */
  state?: string;
  /**
   * Passing effect of mouse or keyboard. It must be a word that `showStates` uses as a mark:
   * `hover`, `pressed` or `focus`. Several may be given with spaces between them, since the marks
   * match single words.
   */
  show?: string;
  /**
   * Goes after the two lines of text: a button, a badge or a short remark.
   */
  children?: ReactNode;
}

/**
 * With no props it is the normal row, so each sample in `Rows` names just what sets it apart.
 * React leaves out an attribute whose value is undefined, so a row without `state` has no
 * `data-state` at all, and selectors that test for the attribute do not match it.
 */
function Row({ icon = 'song', title = 'Abide with Me', second = 'Henry Francis Lyte · 5 slides', state, show, children }: RowProps) {
  return (
    <div className="row" data-state={state} data-show={show}>
      <Icon name={icon} />
      <div className="what">
        <span className="title cut">{title}</span>
        <span className="second cut">{second}</span>
      </div>
      {children}
    </div>
  );
}

/**
 * The width is the same for all samples so that they can be compared and long titles are cut
 * alike. The two headings at the end come from one template: `chevronDown` gives the open one,
 * `chevronRight` the folded one, which alone adds the count of its items.
 */
export function Rows() {
  return (
    <Group title="List row">
      <State name="normal" width={256}>
        <Row />
      </State>
      <State name="hover" width={256}>
        <Row show="hover">
          <span className="actions">
            <button type="button" className="button quiet small icon-only" aria-label="More">
              <Icon name="more" />
            </button>
          </span>
        </Row>
      </State>
      <State name="focus" width={256}>
        <Row show="focus" />
      </State>
      <State name="chosen among several" width={256}>
        <Row state="chosen" />
      </State>
      <State name="in Preview" width={256}>
        <Row state="preview">
          <span className="aside">5 min</span>
        </Row>
      </State>
      <State name="on Live" width={256}>
        <Row state="live">
          <span className="badge on-air">LIVE</span>
        </Row>
      </State>
      <State name="missing file" width={256}>
        <Row state="missing" icon="video" title="Kisumu water project.mp4" second="Missing" />
      </State>
      <State name="locked by someone else" width={256}>
        <Row state="locked">
          <span className="badge" style={{ '--tone': 'var(--warning)' }}>
            <Icon name="lock" />
            Maria
          </span>
        </Row>
      </State>
      {(['chevronDown', 'chevronRight'] as const).map((fold) => (
        <State key={fold} name={fold === 'chevronDown' ? 'section heading, open' : 'folded'} width={256}>
          <div className="row heading">
            <button type="button" className="button quiet small icon-only" aria-label="Fold">
              <Icon name={fold} />
            </button>
            <span className="title">Worship</span>
            {fold === 'chevronRight' && <span className="aside">3 items</span>}
          </div>
        </State>
      ))}
    </Group>
  );
}

/**
 * Runs one slide template over a table of states, so the samples differ in their attributes and
 * not in their content.
 */
export function Slides() {
  // Being selected, being live and having the focus are separate facts that can meet in one slide,
  // as in the last entry. The names serve as React keys and must stay different from each other.
  const states = [
    { name: 'normal' },
    { name: 'hover', show: 'hover' },
    { name: 'in Preview', selected: true },
    { name: 'on Live', selected: true, live: true },
    { name: 'key focus', show: 'focus' },
    { name: 'on Live, key focus', selected: true, live: true, show: 'focus' },
  ];
  // `selected` defaults to false because `aria-selected` should be written out as "false", while a
  // missing `live` stays undefined so that `data-live` is left off. The slide "on Live" therefore
  // gets `aria-selected="true"` and `data-live="true"`, the normal one just
  // `aria-selected="false"`.
  return (
    <Group title="Slide">
      {states.map(({ name, show, selected = false, live }) => (
        <State key={name} name={name} width={168}>
          <div className="slide" role="option" tabIndex={-1} aria-selected={selected} data-live={live} data-show={show}>
            <div className="picture">
              <p>
                Be Thou my wisdom,
                <br />
                and Thou my true word
              </p>
            </div>
            <div className="label">
              <i style={{ '--section': 'var(--section-verse)' }} />
              <span className="cut">Verse 2</span>
              <span>3</span>
            </div>
          </div>
        </State>
      ))}
    </Group>
  );
}

/**
 * Shows pieces that otherwise lie over the page as plain blocks within their `State` boxes,
 * without timers or anchors. The toasts share one class and get their colour from `--tone`, set in
 * place. The last sample uses the real `Split`, with first shares of 0.4 and 0.6, which add up to
 * the whole.
 */
export function Floating() {
  return (
    <Group title="Menu, toast, tooltip, panes">
      <State name="menu">
        <div className="menu" role="menu">
          <button type="button" role="menuitem" data-show="focus">
            Send to Live
          </button>
          <button type="button" role="menuitem">
            <span>Move to section</span>
            <Icon name="chevronRight" />
          </button>
          <hr />
          <button type="button" role="menuitem" aria-disabled>
            Rename
          </button>
          <button type="button" role="menuitem" className="danger">
            <span>Remove from service</span>
            <span>Delete</span>
          </button>
        </div>
      </State>
      <State name="error, 6 s">
        <div className="toast" style={{ '--tone': 'var(--error)' }}>
          <span className="sign">!</span>
          Nothing in Preview. Click an item first.
          <button type="button" className="button quiet small icon-only" aria-label="Dismiss">
            ×
          </button>
        </div>
      </State>
      <State name="notice, 3 s">
        <div className="toast" style={{ '--tone': 'var(--good)' }}>
          <Icon name="check" />
          Abide with Me added to the service
          <button type="button" className="button quiet small icon-only" aria-label="Dismiss">
            ×
          </button>
        </div>
      </State>
      <State name="tooltip">
        <span className="tooltip">Next slide (→)</span>
      </State>
      <State name="panes with a line between them">
        <div className={styles.split}>
          <Split id="parts" direction="row" initial={[0.4, 0.6]}>
            <section className="pane">
              <p className="empty">Drag items in here.</p>
            </section>
            <section className="pane" />
          </Split>
        </div>
      </State>
    </Group>
  );
}

/**
 * Uses plain sections with the dialog class instead of opening a modal, so both samples can stand
 * on the page at once and neither covers the rest. The text field has a `defaultValue`, which lets
 * React leave it uncontrolled without a change handler. In the question the focus mark is on "No",
 * the answer that deletes nothing.
 */
export function Dialogs() {
  return (
    <Group title="Dialog and question">
      <State name="dialog" width={448}>
        <section className="dialog" aria-label="Be Thou My Vision">
          <header>
            <h3>Be Thou My Vision</h3>
            <button type="button" className="button quiet icon-only" aria-label="Close">
              ✕
            </button>
          </header>
          <div className="body">
            <label className="labelled">
              <span>Theme for this item</span>
              <select className="field">
                <option>Its own theme, or the default</option>
              </select>
            </label>
            <label className="labelled">
              <span>Notes for the team</span>
              <input className="field" defaultValue="Last verse without the band" />
            </label>
          </div>
          <footer>
            <button type="button" className="button large quiet danger">
              Remove from service
            </button>
            <button type="button" className="button large">
              Cancel
            </button>
            <button type="button" className="button large main">
              Save
            </button>
          </footer>
        </section>
      </State>
      <State name="question" width={360}>
        <section className="dialog" aria-label="Question">
          <p className="body" style={{ paddingTop: 'var(--space-5)' }}>
            Delete “Abide with Me”? You can undo this.
          </p>
          <footer>
            <span />
            <button type="button" className="button large" data-show="focus">
              No
            </button>
            <button type="button" className="button large">
              Yes
            </button>
          </footer>
        </section>
      </State>
    </Group>
  );
}
