/*
 * The card of one channel: its name to edit, a monitor, what it shows now, the buttons to control
 * that by hand, the screens it is on, and its loop. The channel's state comes in from outside; the
 * buttons send commands by its id and the card changes when the new state arrives. Stepping and
 * clearing are possible only while the channel shows something.
 */
import type { ChannelState } from '../../../bridge/state/channels.ts';
import { COMMANDS } from '../../../shared/app/commands.ts';
import { CommitField } from '../../kit/fields/CommitField.tsx';
import { Icon } from '../../kit/look/Icon.tsx';
import { ask } from '../../kit/modals/questions.ts';
import { announce } from '../../kit/speech/announce.ts';
import { act, actOk, useStudio } from '../../kit/studio.ts';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { useT } from '../../kit/useT.ts';
import { showPreviewOn } from '../../live/showPreviewOn.ts';
import styles from './ChannelCard.module.css';
import { ChannelLoop } from './ChannelLoop.tsx';
import { ChannelMonitor } from './ChannelMonitor.tsx';

/**
 * The number is the card's place among the channels and is used only for its key; commands go by
 * the channel's id.
 */
interface ChannelCardProps {
  channel: ChannelState;
  /** From 1, as its key has it. */
  number: number;
}

export function ChannelCard({ channel, number }: ChannelCardProps) {
  const t = useT();
  // When showing has a value, its index counts from 0 and is raised by one for the text: index 0
  // of 12 reads as 1 of 12. Without it the previous, next and clear buttons are disabled.
  const { id, name, showing } = channel;
  // The keys are an array from 0 and the number begins at 1, so channel 1 takes keys[0]. A channel
  // beyond the last key gets an empty text in the hint.
  const key = COMMANDS.channel.keys[number - 1] ?? '';

  async function remove() {
    // The question is passed as a function that gets the translator, not as a finished text.
    // Nothing is removed without a yes.
    if (await ask((said) => said('resources.chDeleteConfirm', { name }))) await act(() => orv.channels.remove(id));
  }
  async function clear() {
    // Spoken only when clearing went through, so a screen reader doesn't hear of something that
    // failed.
    if (await actOk(() => orv.channels.clear(id))) announce(t('announce.channelCleared', { name }));
  }

  return (
    <section className={styles.card} aria-label={name}>
      <div className={styles.head}>
        <CommitField
          className={`field ${styles.name}`}
          aria-label={t('resources.chName')}
          maxLength={40}
          required
          value={name}
          onCommit={(text) => actOk(() => orv.channels.rename(id, text))}
        />
        <ToolButton name={t('resources.chDelete')} onClick={remove}>
          <Icon name="trash" />
        </ToolButton>
      </div>
      <ChannelMonitor channel={channel} />
      <div className={styles.hand}>
        <p className="cut">
          {showing
            ? t('resources.chShowing', { title: showing.title, index: showing.index + 1, count: showing.count })
            : t('resources.chNothing')}
        </p>
        <div className={styles.buttons}>
          <button
            type="button"
            className="button"
            title={t('resources.chShowPreviewHint', { name, key })}
            aria-keyshortcuts={`Control+Shift+${number}`}
            onClick={() => showPreviewOn(id, name)}
          >
            {t('resources.chShowPreview')}
          </button>
          <button
            type="button"
            className="button icon-only"
            disabled={!showing}
            aria-label={t('resources.chPrevious', { name })}
            title={t('resources.chPrevious', { name })}
            onClick={() => act(() => orv.channels.previous(id))}
          >
            <Icon name="prev" />
          </button>
          <button
            type="button"
            className="button icon-only"
            disabled={!showing}
            aria-label={t('resources.chNext', { name })}
            title={t('resources.chNext', { name })}
            onClick={() => act(() => orv.channels.next(id))}
          >
            <Icon name="next" />
          </button>
          <button type="button" className="button" disabled={!showing} title={t('resources.chClearHint', { name })} onClick={clear}>
            {t('resources.chClear')}
          </button>
        </div>
        <Screens channelId={id} />
      </div>
      <ChannelLoop channel={channel} />
    </section>
  );
}

/** Which screens show the channel. */
function Screens({ channelId }: { channelId: string }) {
  const t = useT();
  // Empty until the state is there, which reads as a channel on no screen.
  const outputs = useStudio(({ state }) => state?.outputs) ?? [];
  // Only outputs of the audience kind count, even if another kind carries the same channel. Two
  // that match, named Left and Right, are joined as "Left, Right".
  const names = outputs.filter(({ kind, channel }) => kind === 'audience' && channel === channelId).map(({ name }) => name);
  return <p className="hint">{names.length > 0 ? t('resources.chOutputs', { names: names.join(', ') }) : t('resources.chNoOutputs')}</p>;
}
