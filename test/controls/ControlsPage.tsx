import { useEffect } from 'react';
import { DragGhost } from '../../src/renderer/kit/lists/DragGhost.tsx';
import { MenuHost } from '../../src/renderer/kit/menus/MenuHost.tsx';
import { useNoModal } from '../../src/renderer/kit/modals/modalLayers.ts';
import { QuestionHost } from '../../src/renderer/kit/modals/QuestionHost.tsx';
import { Announcer } from '../../src/renderer/kit/speech/Announcer.tsx';
import { Toasts } from '../../src/renderer/shell/Toasts.tsx';
import { Tooltips } from '../../src/renderer/shell/Tooltips.tsx';
import { Badges, Buttons, Choices, Toggles } from './Buttons.tsx';
import { Colours, Icons } from './Colours.tsx';
import styles from './ControlsPage.module.css';
import { Designs } from './Designs.tsx';
import { Dialogs } from './Dialogs.tsx';
import { Fields, Levels } from './Fields.tsx';
import { Films } from './Films.tsx';
import { Floating } from './Floating.tsx';
import { Rows } from './Rows.tsx';
import { Slides } from './Slides.tsx';

/**
 * Every control in every state, to be looked at and worked: the studio's own components, and plain elements where a control is no more than
 * a class of its stylesheets. Tests work on this page by mouse and keys.
 */
export function ControlsPage() {
  const noModal = useNoModal();
  // Slides that are selected bring themselves into sight.
  useEffect(() => void scrollTo(0, 0), []);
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
      <Designs />
      <Rows />
      <Slides />
      <Floating />
      <Films />
      <Dialogs />
      <MenuHost />
      <DragGhost />
      <QuestionHost />
      <Toasts />
      <Tooltips />
      {noModal && <Announcer />}
    </main>
  );
}
