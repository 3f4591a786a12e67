/*
 * Draws the item that waits in Preview, with the button that sends it live, and takes a resource
 * that is dropped on it. The pane holds whether a picture is being placed and hands that down to
 * `Previewed`, which calls back when the editor closes. A drop goes to the show and comes back
 * through the store as the new position; nothing is set here by hand. A lower third that is being
 * tried is drawn over the item, or alone when there is none.
 */
import { type ComponentProps, useRef, useState } from 'react';
import { COMMANDS } from '../../shared/app/commands.ts';
import { DropHere } from '../kit/lists/DropHere.tsx';
import { type DragPayload, useDropZone } from '../kit/lists/drag.ts';
import { Icon } from '../kit/look/Icon.tsx';
import { Pane } from '../kit/Pane.tsx';
import { announce } from '../kit/speech/announce.ts';
import { act, actOk, setLowerThirdPreview, useStudio } from '../kit/studio.ts';
import { parts } from '../kit/texts.ts';
import { getT, useT } from '../kit/useT.ts';
import { MONITOR_WIDTH, MonitorStage } from './MonitorStage.tsx';
import { MonitorView } from './monitors/MonitorView.tsx';
import { Previewed, pictureOf, withLowerThird } from './Previewed.tsx';
import styles from './PreviewPane.module.css';

/** What goes to the screens next. */
export function PreviewPane() {
  const t = useT();
  const position = useStudio(({ show }) => show?.preview);
  const item = position?.item;
  const tried = useStudio(({ lowerThirdPreview }) => lowerThirdPreview);
  const [over, setOver] = useState(false);
  // Turned on and off by the edit button, which is there only while the slide in Preview is a
  // picture.
  const [placing, place] = useState(false);
  const edit = useRef<HTMLButtonElement>(null);
  // Takes one resource at a time: a drag with two drafts is refused, and so is one of another
  // kind. `hover` and `leave` only show and hide the words over the pane.
  const drop = useDropZone({
    accepts: (payload) => payload.kind === 'resource' && payload.drafts.length === 1,
    hover: () => setOver(true),
    leave: () => setOver(false),
    drop: preview,
  });

  // Called when the picture editor closes. The edit button is outside of the editor and can take
  // the focus, which would otherwise be lost with the removed elements.
  function endPlacing() {
    place(false);
    // What was pressed goes with the editor.
    edit.current?.focus();
  }

  return (
    <Pane ref={drop} label={t('preview.label')}>
      <header>
        <h2>{t('preview.label')}</h2>
        <span className="what cut" data-i18n-skip>
          {parts(item?.title, item?.subtitle)}
        </span>
        {tried && (
          <button type="button" className="button quiet" onClick={() => setLowerThirdPreview(null)}>
            <Icon name="lowerThird" />
            {t('resources.ltStopPreview')}
          </button>
        )}
        {position && !position.item.missing && pictureOf(position) && (
          <button
            ref={edit}
            type="button"
            className={`button ${styles.edit}`}
            aria-pressed={placing}
            title={t('pictureEditor.editHint')}
            onClick={() => place(!placing)}
          >
            {t('pictureEditor.edit')}
          </button>
        )}
        <button
          type="button"
          className="button main"
          disabled={!item || item.missing}
          title={item ? t('preview.goLiveHint', { key: COMMANDS.goLive.keys[0] }) : t('errors.nothingInPreview')}
          onClick={() => act(() => orv.show.goLive())}
        >
          {t('preview.goLive')}
          <span className="key" data-i18n-skip>
            {COMMANDS.goLive.keys[0]}
          </span>
        </button>
      </header>
      <div className={styles.body}>
        <Body placing={placing} onPlaced={endPlacing} />
        {over && <DropHere words={t('preview.dropHere')} />}
      </div>
    </Pane>
  );
}

/**
 * The order of the cases matters. A missing item shows just its title, even while a lower third is
 * being tried; an item that is there comes next; without an item the lower third is shown alone,
 * and the words for an empty Preview come last.
 */
function Body(placing: Pick<ComponentProps<typeof Previewed>, 'placing' | 'onPlaced'>) {
  const t = useT();
  const position = useStudio(({ show }) => show?.preview);
  const tried = useStudio(({ lowerThirdPreview }) => lowerThirdPreview);
  if (position?.item.missing)
    return (
      <p className={`empty ${styles.missing}`} data-i18n-skip>
        {position.item.title}
      </p>
    );
  if (position) return <Previewed position={position} {...placing} />;
  if (!tried) return <p className="empty">{t('preview.empty')}</p>;
  // Starts from no layers at all, so the monitor gets the lower third and nothing else.
  return <MonitorStage width={MONITOR_WIDTH} monitor={<MonitorView layers={withLowerThird({}, tried)} label={t('preview.slide')} />} />;
}

/**
 * Announces only what has really come into Preview: when the call fails, `actOk` gives false and
 * nothing is said. It runs outside of drawing, so it takes its words from `getT` and not from the
 * hook.
 */
async function preview(payload: DragPayload): Promise<void> {
  // A payload of another kind gives an empty list, so `draft` is undefined and the next line ends
  // it.
  const [draft] = payload.kind === 'resource' ? payload.drafts : [];
  if (!draft || !(await actOk(() => orv.show.preview({ draft })))) return;
  announce(getT()('announce.inPreview', { title: payload.label }));
}
