import { type KeyboardEvent, useRef, useState } from 'react';
import { rovingIndex } from '../../kit/lists/rovingIndex.ts';
import { Pane } from '../../kit/Pane.tsx';
import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { AddHereBar } from './AddHereBar.tsx';
import styles from './ResourcesPane.module.css';
import { RESOURCE_TABS, type ResourceTab } from './resourceTabs.ts';

/** The library: everything that can be shown or put into the service. */
export function ResourcesPane() {
  const t = useT();
  const [wanted, choose] = useState<ResourceTab['id']>('songs');
  const panel = useRef<HTMLDivElement>(null);
  const inPanel = useStudio(({ state }) => state?.settings['workspace.scriptures'].open);
  // Closing the panel later brings the tab back, but not the operator.
  if (inPanel && wanted === 'scripture') choose('songs');
  const tabs = RESOURCE_TABS.filter(({ id }) => id !== 'scripture' || !inPanel);
  const chosen = tabs.find(({ id }) => id === wanted) ?? RESOURCE_TABS[0];

  function press(event: KeyboardEvent<HTMLElement>) {
    // Whoever clicks on a tab and types means its field. Left to the studio, "b" would blacken the screens and a blank send Preview live.
    const field = isLetter(event) && panel.current?.querySelector<HTMLElement>('[data-takes-typing]');
    if (field) {
      event.stopPropagation();
      field.focus();
      return;
    }
    const index = rovingIndex(event, tabs.indexOf(chosen), tabs.length, 'horizontal');
    const next = index === null ? undefined : tabs[index];
    if (index === null || !next) return;
    event.preventDefault();
    choose(next.id);
    event.currentTarget.querySelectorAll<HTMLElement>('[role="tab"]')[index]?.focus();
  }

  function pressInside(event: KeyboardEvent<HTMLElement>) {
    const { key, target, currentTarget, nativeEvent } = event;
    const typing = target instanceof HTMLElement && 'takesTyping' in target.dataset && !nativeEvent.isComposing;
    if (!typing || event.isDefaultPrevented()) return;
    if (key === 'ArrowDown' && target instanceof HTMLInputElement) {
      // From the words to what was found by them.
      currentTarget.querySelector<HTMLElement>('[data-roving][tabindex="0"]')?.focus();
    } else if (key === 'Escape') {
      // Out of the field, where Space and the arrow keys belong to the show again.
      currentTarget.closest<HTMLElement>('[data-pane]')?.focus();
    } else return;
    event.preventDefault();
  }

  return (
    <Pane label={t('resources.label')}>
      <AddHereBar />
      <div className={`tabs sideways ${styles.tabs}`} role="tablist" aria-label={t('resources.label')} onKeyDown={press}>
        {tabs.map(({ id, label }) => (
          <button
            key={id}
            type="button"
            role="tab"
            aria-selected={id === chosen.id}
            tabIndex={id === chosen.id ? 0 : -1}
            onClick={({ currentTarget }) => {
              choose(id);
              // In a row that is too long for its place, the tabs beside it come into sight as well.
              currentTarget.scrollIntoView({ inline: 'center', block: 'nearest' });
            }}
          >
            {t(label)}
            {id === 'scripture' && id !== chosen.id && <WaitingVerse />}
          </button>
        ))}
      </div>
      <div key={chosen.id} ref={panel} className={styles.panel} role="tabpanel" aria-label={t(chosen.label)} onKeyDown={pressInside}>
        <chosen.Panel />
      </div>
    </Pane>
  );
}

/** Or a digit. The browser writes it into whatever has the focus after this key press was heard. */
const isLetter = ({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) => !ctrlKey && !metaKey && !altKey && /^[\p{L}\p{N}]$/u.test(key);

/** Marks the tab while the newest verse that was heard has not been looked at. */
function WaitingVerse() {
  const t = useT();
  const waits = useStudio(({ state, aiVerseSeen }) => {
    const newest = state?.ai.detections[0];
    return newest !== undefined && newest.id !== aiVerseSeen;
  });
  if (!waits) return null;
  const text = t('resources.tabAiVerse');
  return <span className={`dot ${styles.waiting}`} role="img" title={text} aria-label={text} />;
}
