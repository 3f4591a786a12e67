/*
 * Puts the blocks for a web page, countdowns, the clock and announcements under one another. The
 * web page and the announcement keep their typed text in local state and derive a draft from it on
 * each render, null while the needed field is blank; Buttons then previews or adds that draft. The
 * clock has no draft: it is switched on and off through the show's own state.
 */
import { type FormEvent, useState } from 'react';
import type { ItemDraft } from '../../../shared/library/serviceItems.ts';
import { TextArea } from '../../kit/fields/TextArea.tsx';
import { firstClick } from '../../kit/firstClick.ts';
import { act, sendLive, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { BASE } from '../service/addToService.ts';
import { BeforeService } from './BeforeService.tsx';
import { Block } from './Block.tsx';
import { Buttons } from './Buttons.tsx';
import { CountdownBlock } from './CountdownBlock.tsx';
import styles from './ExtrasTab.module.css';

/** Items that are nowhere in the library: they are made here, to be shown or put into the service. */
export const ExtrasTab = () => (
  <div className={`scroll ${styles.tab}`}>
    <WebPage />
    <CountdownBlock />
    <BeforeService />
    <Clock />
    <Announcement />
  </div>
);

function WebPage() {
  const t = useT();
  const [address, setAddress] = useState('');
  const url = address.trim();
  // Blanks around the address are cut off first, so an address of spaces alone counts as missing.
  const draft: ItemDraft | null = url ? { ...BASE, type: 'web', url, title: '' } : null;

  // Enter in the field sends the page live at once, without Preview. The field is alone in a form
  // without a submit button, and browsers submit such a form on Enter; a second text field in it
  // would stop that.
  function submit(event: FormEvent) {
    // Without this the browser would submit the form itself and load the window anew.
    event.preventDefault();
    if (draft) void sendLive({ draft });
  }
  return (
    <Block title={t('extras.webHeading')} label={t('extras.web')}>
      <form onSubmit={submit}>
        <input
          className="field"
          data-takes-typing
          placeholder={t('extras.webPlaceholder')}
          aria-label={t('extras.webAddress')}
          value={address}
          onChange={({ target }) => setAddress(target.value)}
        />
      </form>
      <Buttons live draft={draft} missing={t('extras.webAddress')} label={address} />
    </Block>
  );
}

/** In the corner, over whatever is live. */
function Clock() {
  const t = useT();
  // Read from the state and not remembered here, so the button is right even if the clock was
  // switched elsewhere. With no state yet, or something else in that layer, it counts as hidden.
  const shown = useStudio(({ state }) => state?.layers.props?.kind === 'clock');
  return (
    <Block title={t('extras.clock')}>
      <div className={styles.buttons}>
        <button type="button" className={`button ${shown ? 'danger' : ''}`} onClick={firstClick(() => act(() => orv.show.clock(!shown)))}>
          {t(shown ? 'extras.hideClock' : 'extras.showClock')}
        </button>
      </div>
    </Block>
  );
}

function Announcement() {
  const t = useT();
  const [title, setTitle] = useState('');
  const [text, setText] = useState('');
  // The text decides whether there is a draft; the title may stay empty. The trim is for that test
  // alone, and the text goes in as typed. `live` is not set, so there is no button to go live from
  // here.
  return (
    <Block title={t('extras.announcement')}>
      <input
        className="field"
        placeholder={t('extras.titlePlaceholder')}
        aria-label={t('extras.announcementTitle')}
        value={title}
        onChange={({ target }) => setTitle(target.value)}
      />
      <TextArea
        className={styles.text}
        placeholder={t('extras.textPlaceholder')}
        aria-label={t('extras.announcementText')}
        value={text}
        onChange={setText}
      />
      <Buttons
        draft={text.trim() ? { ...BASE, type: 'announcement', title, text } : null}
        missing={t('extras.announcementText')}
        label={title || t('extras.announcement')}
      />
    </Block>
  );
}
