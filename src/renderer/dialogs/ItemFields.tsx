/*
 * Picks the fields that fit the type of a service item and draws them in a fixed order. Each group
 * gets the whole item and answers with a changed copy through `onChange`, so no group keeps state
 * and none can lose what another one set. The owner of the item decides when the copy is stored.
 * Types with more to set have their fields in modules of their own.
 */
import { Check } from '../kit/fields/Check.tsx';
import { Choice } from '../kit/fields/Choice.tsx';
import { Labelled } from '../kit/fields/Labelled.tsx';
import { NumberField } from '../kit/fields/NumberField.tsx';
import { TextArea } from '../kit/fields/TextArea.tsx';
import { useStudio } from '../kit/studio.ts';
import { useT } from '../kit/useT.ts';
import { CountdownFields } from './CountdownFields.tsx';
import styles from './ItemDialog.module.css';
import type { ItemFieldsProps } from './ItemFieldsProps.ts';
import { ItemFit, PlayModeField } from './mediaFields.tsx';
import { TranslationFields } from './TranslationFields.tsx';

/**
 * Holds for each of the two lines of a lower third, counted as the browser counts `maxLength`.
 */
const LONGEST_LINE = 200;

/** How an item is shown: its look, how long each slide stays, and what its type has of its own. */
export function ItemFields({ item, hasPicture, onChange }: ItemFieldsProps & { hasPicture: boolean }) {
  // These four types are offered no theme. A new type gets the choice of theme unless it is added
  // here.
  const themed = !['media', 'web', 'header', 'lowerThird'].includes(item.type);
  return (
    <>
      {themed && <ThemeField item={item} onChange={onChange} />}
      {item.type !== 'header' && item.type !== 'lowerThird' && <AdvanceFields item={item} onChange={onChange} />}
      {item.type === 'header' && <HeadingField item={item} onChange={onChange} />}
      {item.type === 'lowerThird' && <LowerThirdFields item={item} onChange={onChange} />}
      {item.type === 'scripture' && <TranslationFields item={item} onChange={onChange} />}
      {item.type === 'media' && <PlayModeField item={item} onChange={onChange} />}
      {item.type === 'media' && hasPicture && <ItemFit item={item} onChange={onChange} />}
      {item.type === 'web' && <AddressField item={item} onChange={onChange} />}
      {item.type === 'announcement' && <AnnouncementFields item={item} onChange={onChange} />}
      {item.type === 'countdown' && <CountdownFields item={item} onChange={onChange} />}
    </>
  );
}

function ThemeField({ item, onChange }: ItemFieldsProps) {
  const t = useT();
  // Empty as long as there is no state, which leaves only the default to choose.
  const themes = useStudio(({ state }) => state?.themes) ?? [];
  // Songs and presentations may bring a theme of their own, so for them the null option is worded
  // differently. What is stored is null in either case.
  const ownTheme = item.type === 'song' || item.type === 'presentation';
  return (
    <Labelled label={t('item.theme')}>
      <Choice
        value={item.themeId}
        options={[
          { value: null, text: t(ownTheme ? 'item.themeOwnOrDefault' : 'item.themeDefault') },
          ...themes.map(({ id, name }) => ({ value: id, text: name, named: true })),
        ]}
        onChoose={(themeId) => onChange({ ...item, themeId })}
      />
    </Labelled>
  );
}

/**
 * Serves twice: it is stored when the box is ticked, and it is shown in the disabled field while
 * the item has no time set.
 */
const USUAL_SECONDS = 10;

function AdvanceFields({ item, onChange }: ItemFieldsProps) {
  const t = useT();
  // Null means that slides do not advance by themselves. There is no separate flag, so unticking
  // the box forgets the number, and ticking it again starts from `USUAL_SECONDS`.
  const { advanceEverySec } = item;
  // Takes null or at least 1: the field below raises smaller numbers, so a typed 0 is stored as 1
  // and slides cannot follow each other without a pause.
  const advance = (seconds: number | null) => onChange({ ...item, advanceEverySec: seconds });
  return (
    <div className="labelled">
      <span>{t('item.autoAdvance')}</span>
      <div className={styles.line}>
        <Check checked={advanceEverySec !== null} onChange={(checked) => advance(checked ? USUAL_SECONDS : null)}>
          {t('item.autoAdvanceOn')}
        </Check>
        <span className={styles.pair}>
          <NumberField
            aria-label={t('item.secondsPerSlide')}
            min={1}
            disabled={advanceEverySec === null}
            value={String(advanceEverySec ?? USUAL_SECONDS)}
            onChange={(typed) => advance(Math.max(1, Number(typed)))}
          />
          {t('item.secondsPerSlide')}
        </span>
      </div>
    </div>
  );
}

/**
 * The title is selected whenever the field gets the focus. As it is the first field of a heading,
 * and the item dialog focuses its first field, typing replaces the old title at once.
 */
function HeadingField({ item, onChange }: ItemFieldsProps<'header'>) {
  const t = useT();
  return (
    <Labelled label={t('item.section')}>
      <input
        className="field"
        aria-label={t('item.sectionTitle')}
        placeholder={t('item.sectionPlaceholder')}
        value={item.title}
        onFocus={({ target }) => target.select()}
        onChange={({ target }) => onChange({ ...item, title: target.value })}
      />
    </Labelled>
  );
}

function LowerThirdFields({ item, onChange }: ItemFieldsProps<'lowerThird'>) {
  const t = useT();
  // Both lines lie in one nested object, so that object is spread too: without it, changing
  // `line1` would drop `line2`.
  const line = (name: 'line1' | 'line2', label: string) => (
    <Labelled label={label}>
      <input
        className="field"
        maxLength={LONGEST_LINE}
        value={item.lowerThird[name]}
        onChange={({ target }) => onChange({ ...item, lowerThird: { ...item.lowerThird, [name]: target.value } })}
      />
    </Labelled>
  );
  return (
    <>
      {line('line1', t('resources.ltLine1'))}
      {line('line2', t('resources.ltLine2'))}
    </>
  );
}

/**
 * Every keystroke goes into the item just as typed, so a half-written address is normal here and
 * is not checked.
 */
function AddressField({ item, onChange }: ItemFieldsProps<'web'>) {
  const t = useT();
  return (
    <Labelled label={t('item.address')}>
      <input className="field" value={item.url} onChange={({ target }) => onChange({ ...item, url: target.value })} />
    </Labelled>
  );
}

/**
 * Title and text sit side by side in the item. The text area hands over the text itself, the plain
 * input an event.
 */
function AnnouncementFields({ item, onChange }: ItemFieldsProps<'announcement'>) {
  const t = useT();
  return (
    <>
      <input
        className="field"
        aria-label={t('item.announcementTitle')}
        placeholder={t('item.announcementTitlePlaceholder')}
        value={item.title}
        onChange={({ target }) => onChange({ ...item, title: target.value })}
      />
      <TextArea aria-label={t('item.announcementText')} rows={5} value={item.text} onChange={(text) => onChange({ ...item, text })} />
    </>
  );
}
