/*
 * Sends the sections of a song to be translated and writes the answers into the song as it is when
 * they arrive. The answers come back by position, while the operator may go on editing meanwhile,
 * so they are tied to section ids before they are merged.
 */
import { useRef, useState } from 'react';
import { SONG_LANGUAGES } from '../../../shared/library/songLanguages.ts';
import { Choice } from '../../kit/fields/Choice.tsx';
import { notify } from '../../kit/studio.ts';
import { languageName } from '../../kit/texts.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import styles from './SongEditor.module.css';
import type { SongPartProps } from './SongFields.tsx';
import { toSong } from './songDraft.ts';

/** Writes the words of every section in another language under them. */
export function TranslateSong({ song, onChange }: SongPartProps) {
  const t = useT();
  // Is null once this part has left the screen, which is how an answer that comes too late is
  // noticed.
  const tools = useRef<HTMLDivElement>(null);
  const [language, setLanguage] = useState('yo');
  const { busy, once } = useOnce();

  const translate = () =>
    once(async () => {
      // The sections go out in the order of the song at the time of the click, and that same song
      // gives the ids below, so the positions match.
      const translated = await orv.ai.translateSong(toSong(song).sections, language);
      // The editor has been closed meanwhile.
      if (!tools.current) return;
      // The operator may have moved or removed some sections.
      const translationOf = new Map(song.sections.map(({ id }, index) => [id, translated[index]?.translation]));
      // Works on the latest song: sections removed since then don't come back, and those moved
      // keep their new place.
      onChange((now) => ({
        ...now,
        sections: now.sections.map((section) => {
          // A section added after the click has no answer and keeps the translation it has, if
          // any.
          const translation = translationOf.get(section.id) ?? section.translation;
          // Without a translation the section is left alone, as the key alone would count as a
          // change to it.
          return translation === undefined ? section : { ...section, translation };
        }),
      }));
      notify(t('songEditor.translated', { count: translated.length }));
    });

  return (
    <div ref={tools} className={styles.translate}>
      <span>{t('songEditor.translateTo')}</span>
      <Choice
        label={t('songEditor.translateTo')}
        value={language}
        options={[...SONG_LANGUAGES.keys()].map((code) => ({ value: code, text: languageName(code, t.locale), named: true }))}
        onChoose={setLanguage}
      />
      <button
        type="button"
        className="button"
        disabled={busy || song.sections.every(({ text }) => !text.trim())}
        title={t('songEditor.translateHint')}
        onClick={translate}
      >
        {t(busy ? 'songEditor.translating' : 'songEditor.translate')}
      </button>
    </div>
  );
}
