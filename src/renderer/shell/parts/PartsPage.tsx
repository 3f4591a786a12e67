import { Badges, Buttons, Choices, Toggles } from './Buttons.tsx';
import { Fields, Levels } from './Fields.tsx';
import styles from './PartsPage.module.css';
import { Colours, Dialogs, Floating, Icons, Rows, Slides } from './regions.tsx';

/** Every control in every state, as the stylesheets have it. For development: the program does not ship it. */
export function PartsPage() {
  return (
    <main className={styles.page}>
      <Colours />
      <Icons />
      <Buttons />
      <Toggles />
      <Choices />
      <Badges />
      <Fields />
      <Levels />
      <Rows />
      <Slides />
      <Floating />
      <Dialogs />
    </main>
  );
}
