/*
 * Shows the named colours as swatches, and the icons of the icon table, each under its name.
 */
import { Icon, type IconName } from '../../src/renderer/kit/look/Icon.tsx';
import { PATHS } from '../../src/renderer/kit/look/icons.ts';
import styles from './ControlsPage.module.css';
import { Group, State } from './State.tsx';

/**
 * Names of custom properties without their dashes: panel is drawn with var(--panel). A new colour
 * has to be added here to be seen.
 */
const COLOURS =
  'surface panel raised control control-hover well line edge ink-off ink-quiet ink accent accent-fill accent-tint on-air on-air-fill on-air-tint error warning warning-tint good focus';

export function Colours() {
  return (
    <Group title="Colours">
      {COLOURS.split(' ').map((name) => (
        <State key={name} name={name}>
          <i className={styles.swatch} style={{ background: `var(--${name})` }} />
        </State>
      ))}
    </Group>
  );
}

/**
 * Goes through the table itself, so a new icon appears without a change here.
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
