/*
 * Shows the parts that float over the page or divide it: a menu, a notice, an error, a spoken
 * message, a tooltip and a split pane. Apart from the menu, the tooltip and the panes, each sample
 * is a plain button whose click calls one function of the kit, so the message appears wherever the
 * page hosts it and not inside the sample.
 */
import { MenuButton } from '../../src/renderer/kit/menus/MenuButton.tsx';
import { Pane } from '../../src/renderer/kit/Pane.tsx';
import { announce } from '../../src/renderer/kit/speech/announce.ts';
import { notify, setError } from '../../src/renderer/kit/studio.ts';
import { Split } from '../../src/renderer/shell/Split.tsx';
import styles from './ControlsPage.module.css';
import { menuEntries } from './menuEntries.ts';
import { Group, State } from './State.tsx';

/**
 * The two shares given to Split belong to its two panes in order and add up to 1. The second pane
 * is passed null to show it without content.
 */
export function Floating() {
  return (
    <Group title="Menu, toast, tooltip, panes">
      <State name="menu">
        <MenuButton label="Menu" entries={() => menuEntries('Abide with Me')} />
      </State>
      <State name="notice, 3 s">
        <button type="button" className="button" onClick={() => notify('Abide with Me added to the service')}>
          Add
        </button>
      </State>
      <State name="error, 6 s">
        <button type="button" className="button" onClick={() => setError('Nothing in Preview. Click an item first.')}>
          Fail
        </button>
      </State>
      <State name="read out by a screen reader">
        <button type="button" className="button" onClick={() => announce('Slide 2 of 5')}>
          Announce
        </button>
      </State>
      <State name="tooltip">
        <button type="button" className="button" title="Next slide (→)">
          Next
        </button>
      </State>
      <State name="panes with a line between them">
        <div className={styles.split}>
          <Split id="parts" direction="row" initial={[0.4, 0.6]}>
            <Pane label="Service">
              <p className="empty">Drag items in here.</p>
            </Pane>
            <Pane label="Resources">{null}</Pane>
          </Split>
        </div>
      </State>
    </Group>
  );
}
