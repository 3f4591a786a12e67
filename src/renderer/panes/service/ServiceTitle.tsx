/*
 * Renders a text field for the title of the open service and saves it on blur. Enter and Escape
 * both just move the focus to the pane, so every way out runs through the same handler.
 */
import type { FocusEvent, KeyboardEvent } from 'react';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';

/** The title of the open service, to be typed anew. Whoever leaves the field has renamed it. */
export function ServiceTitle({ onDone }: { onDone: () => void }) {
  const t = useT();
  const id = useStudio(({ state }) => state?.service?.id ?? '');
  const title = useStudio(({ state }) => state?.service?.title ?? '');

  function leave({ target }: FocusEvent<HTMLInputElement>) {
    onDone();
    const typed = target.value;
    // Blank or unchanged text keeps the old title and sends nothing.
    if (typed.trim() !== '' && typed !== title) void act(() => orv.services.rename(id, typed));
  }
  function press({ key, currentTarget: field, nativeEvent }: KeyboardEvent<HTMLInputElement>) {
    // While an input method is composing, Enter and Escape belong to it and must not end the
    // typing.
    if (nativeEvent.isComposing || (key !== 'Enter' && key !== 'Escape')) return;
    // Must come before the focus moves: the blur then finds the old title in the field and renames
    // nothing.
    if (key === 'Escape') field.value = title;
    field.closest<HTMLElement>('[data-pane]')?.focus();
  }

  return (
    <input
      ref={(field) => field?.focus()}
      className="field"
      aria-label={t('servicePane.serviceTitle')}
      defaultValue={title}
      onFocus={({ target }) => target.select()}
      onBlur={leave}
      onKeyDown={press}
    />
  );
}
