/*
 * Draws the slides of the whole service, one section for each item, under the title of the
 * service. The resolved items are asked for again whenever the revision of 'slides' changes, and
 * the old ones stay until the new ones are there. Each section finds out for itself whether it is
 * live, so the list above does not follow the show. A click goes straight to `liveAt` with the id
 * of the item and the index of the slide.
 */
import { memo } from 'react';
import type { ResolvedItem } from '../../shared/show/showState.ts';
import { Icon } from '../kit/look/Icon.tsx';
import { iconFor } from '../kit/names.ts';
import { Pane } from '../kit/Pane.tsx';
import { act, useStudio } from '../kit/studio.ts';
import { useQuery } from '../kit/useQuery.ts';
import { useT } from '../kit/useT.ts';
import styles from './ContiguousPane.module.css';
import { SlideGrid } from './SlideGrid.tsx';

/** Every slide of the open service. A click sends it to the screens, without Preview. */
export function ContiguousPane() {
  const t = useT();
  const title = useStudio(({ state }) => state?.service?.title);
  // Null until the first answer: then neither the words for an empty service nor a list is drawn.
  // Only an answer of length 0 is called empty.
  const items = useQuery<ResolvedItem[] | null>('slides', () => orv.services.resolveAll(), [], null);
  return (
    <Pane label={t('workspace.serviceSlides')}>
      <header>
        <h2 className="cut" data-i18n-skip={title && true}>
          {title ?? t('workspace.service')}
        </h2>
        <span className="what cut">· {t('workspace.everySlide')}</span>
      </header>
      {items?.length === 0 && <p className="empty">{t('workspace.emptyService')}</p>}
      {items && items.length > 0 && (
        <div className="scroll">
          {items.map((item) => (
            <ItemSlides key={item.item.id} resolved={item} />
          ))}
        </div>
      )}
    </Pane>
  );
}

/**
 * When the show goes from slide 2 of one item to slide 0 of another, `live` becomes null in the
 * first and 0 in the second; in the others it stays null.
 */
const ItemSlides = memo(function ItemSlides({ resolved }: { resolved: ResolvedItem }) {
  const t = useT();
  const { item, title, subtitle, missing, slides } = resolved;
  const id = item.id ?? '';
  /** The slide of this item that is on the screens. */
  const live = useStudio(({ show }) => (show?.live?.serviceItemId === id ? show.live.index : null));
  // `live` is compared with null, as index 0, the first slide, would count as false.
  return (
    <section className={styles.item}>
      <h3 className={styles.title} data-live={live !== null || undefined}>
        <Icon name={iconFor(resolved)} />
        <span className="cut" data-i18n-skip>
          {title}
        </span>
        <span className="second cut" data-i18n-skip>
          {subtitle}
        </span>
      </h3>
      {missing ? (
        <p className="trouble" data-i18n-skip>
          {title}
        </p>
      ) : (
        <SlideGrid
          slides={slides}
          selected={live}
          live={live !== null}
          size="sm"
          label={t('workspace.itemSlides', { title })}
          onSelect={(index) => act(() => orv.show.liveAt(id, index))}
        />
      )}
    </section>
  );
});
