/*
 * Draws three buttons for what covers or empties the screens: logo, black and clear. Each looks
 * pressed by the state received, not by the press itself, so it changes only with the next state.
 * The same action is sent whether the button is pressed in or not.
 */
import type { ApiState } from '../../shared/remote/apiState.ts';
import { type IconName, RemoteIcon } from '../kit/RemoteIcon.tsx';
import { allLayersEmpty } from '../kit/shownState.ts';
import type { Remote } from '../screen/remote.ts';
import { useT } from '../texts/remoteT.ts';
import styles from './ScreenToggles.module.css';

export function ScreenToggles({ state, remote }: { state: ApiState; remote: Remote }) {
  const t = useT();
  return (
    <section className={styles.toggles} aria-label={t('control.screen')}>
      <ToggleButton icon="logo" label={t('common.logo')} pressed={state.production.logo} onPress={() => remote.act('logo')} />
      <ToggleButton icon="black" label={t('common.black')} pressed={state.production.black} onPress={() => remote.act('black')} />
      <ToggleButton icon="clear" label={t('control.clear')} pressed={allLayersEmpty(state)} onPress={() => remote.act('clear')} />
    </section>
  );
}

interface ToggleGiven {
  /**
   * Serves as both the name of the drawing and the name of a class in this card's stylesheet, so a
   * new button needs an entry in each.
   */
  icon: IconName & keyof typeof styles;
  label: string;
  pressed: boolean;
  onPress(): void;
}

const ToggleButton = ({ icon, label, pressed, onPress }: ToggleGiven) => (
  <button type="button" className={`button ${styles[icon]}`} aria-pressed={pressed} onClick={onPress}>
    <RemoteIcon name={icon} />
    <span className="cut">{label}</span>
  </button>
);
