/*
 * Draws the title bar button for the team dialog in one of two forms: an invitation to sign in, or
 * the initials, church and role of the member. The cloud mode alone chooses the form, and the
 * identity only fills in the second one.
 */
import { COMMANDS } from '../../../shared/app/commands.ts';
import { ROLE_NAMES } from '../../../shared/cloud/permissions.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { openingButton } from '../../kit/opening.ts';
import { useStudio } from '../../kit/studio.ts';
import { initials } from '../../kit/texts.ts';
import { useT } from '../../kit/useT.ts';
import styles from './TeamButton.module.css';

const [KEY] = COMMANDS.team.keys;

/** Who is signed in, and to which church. */
export function TeamButton() {
  const t = useT();
  // Also false while there is no state yet, so the sign-in form is what shows first.
  const signedIn = useStudio(({ state }) => state !== null && state.cloud.mode !== 'local');
  const identity = useStudio(({ state }) => state?.cloud.identity);

  if (!signedIn) {
    return (
      <button
        type="button"
        className="button quiet"
        aria-label={t('titleBar.signIn')}
        {...openingButton(t, { kind: 'team' }, t('titleBar.signInHint', { key: KEY }))}
      >
        <Icon name="team" />
        <span className="widest">{t('titleBar.signIn')}</span>
      </button>
    );
  }
  // The mode can say signed in while the identity is missing; church and role are then empty
  // texts.
  const church = identity?.church.name ?? '';
  // Empty names are passed over like missing ones: first the member, then the church, then a
  // general word, from which the initials are made.
  const name = identity?.member.name || church || t('titleBar.church');
  const role = identity ? t(ROLE_NAMES[identity.role]) : '';
  return (
    <button
      type="button"
      className="button quiet"
      {...openingButton(t, { kind: 'team' }, t('titleBar.teamHint', { name, role, church, key: KEY }))}
    >
      <span className="person">{initials(name)}</span>
      <span className="widest">{church}</span>
      <span className={styles.role}>{role}</span>
    </button>
  );
}
