/*
 * Ties one boolean setting to a checkbox: the tick is read from the studio state and a change is
 * written through the settings bridge, with no copy kept here.
 */
import { useId } from 'react';
import { Check } from '../../../kit/fields/Check.tsx';
import { act, useStudio } from '../../../kit/studio.ts';
import styles from './AiPanel.module.css';

interface SettingCheckProps {
  setting:
    | 'ai.auto'
    | 'ai.previewSuggestions'
    | 'ai.verses'
    | 'ai.scriptureOnly'
    | 'ai.keyPoints'
    | 'ai.quotes'
    | 'ai.captions'
    | 'ai.cloud'
    | 'ai.follow';
  title: string;
  hint: string;
}

/** A setting that is on or off, with what that means. */
export function SettingCheck({ setting, title, hint }: SettingCheckProps) {
  // Unticked while there is no state yet.
  const on = useStudio(({ state }) => state?.settings[setting]) ?? false;
  // Each instance gets an id of its own, so several of these on one page each point to their own
  // hint.
  const described = useId();
  return (
    <div className={styles.check}>
      <Check aria-describedby={described} checked={on} onChange={(next) => act(() => orv.settings.set(setting, next))}>
        <b>{title}</b>
      </Check>
      <p id={described} className="hint">
        {hint}
      </p>
    </div>
  );
}
