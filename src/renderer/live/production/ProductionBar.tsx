/*
 * Lays out the bar of live controls: three show commands, the message control, and then the sound,
 * rehearsal, broadcast and timer parts. It reads just two layers of the studio's state, to mark
 * what is on; the parts to the right of the message control read their own state. A press sends a
 * command, and the marks change when the state does, not with the click itself.
 */
import { COMMANDS } from '../../../shared/app/commands.ts';
import { firstClick } from '../../kit/firstClick.ts';
import { Icon, type IconName } from '../../kit/look/Icon.tsx';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { MessageControl } from '../messages/MessageControl.tsx';
import { AudioPlayer } from '../sound/AudioPlayer.tsx';
import { BroadcastButton } from './BroadcastButton.tsx';
import { MasterSound } from './MasterSound.tsx';
import styles from './ProductionBar.module.css';
import { RehearsalButton } from './RehearsalButton.tsx';
import { ServiceTimer } from './ServiceTimer.tsx';

/** What the operator needs at any moment, whatever the panes show. */
export function ProductionBar() {
  const t = useT();
  // Logo and black share this one layer, told apart by its kind, so at most one of the two buttons
  // can be pressed. With neither kind there, both are unpressed.
  const logo = useStudio(({ state }) => state?.layers.logo?.kind);
  // This layer can hold other kinds too; the control gets the text of a message and null for the
  // rest.
  const message = useStudio(({ state }) => state?.layers.messages);
  return (
    <section className={`bar ${styles.bar}`} data-pane tabIndex={-1} aria-label={t('production.label')}>
      <ProdButton
        pressed={logo === 'slide'}
        keyCap={COMMANDS.logo.keys[0]}
        label={t('production.logo')}
        icon="logo"
        onClick={() => act(() => orv.show.logo())}
      />
      <ProdButton
        pressed={logo === 'color'}
        keyCap={COMMANDS.black.keys[0]}
        label={t('production.black')}
        icon="black"
        onClick={() => act(() => orv.show.black())}
      />
      <ProdButton
        danger
        keyCap={COMMANDS.clear.keys[0]}
        label={t('production.clear')}
        icon="clear"
        onClick={() => act(() => orv.show.clear())}
      />
      <span className="stroke" />
      <MessageControl shown={message?.kind === 'message' ? message.text : null} />
      <span className="push" />
      {/* In the free room: no button moves when a sound begins or ends. */}
      <AudioPlayer />
      <MasterSound />
      <RehearsalButton />
      <BroadcastButton />
      <ServiceTimer />
    </section>
  );
}

interface ProdButtonProps {
  /** Of what stays on until it is pressed again. */
  pressed?: boolean;
  /** Does the same anywhere in the studio. */
  keyCap: string;
  label: string;
  icon: IconName;
  danger?: boolean;
  onClick: () => void;
}

/**
 * Clear passes no `pressed`, so React leaves aria-pressed out and it is announced as a plain
 * button, not as a switch that is off.
 */
const ProdButton = ({ pressed, keyCap, label, icon, danger = false, onClick }: ProdButtonProps) => (
  <button type="button" className={`button large ${danger ? 'danger' : ''}`} aria-pressed={pressed} onClick={firstClick(onClick)}>
    <Icon name={icon} />
    {label}
    <span className="key" data-i18n-skip>
      {keyCap}
    </span>
  </button>
);
