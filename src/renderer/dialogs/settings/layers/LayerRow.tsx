/*
 * Shows one layer: its number and name, what it holds, and the buttons to change or clear it. The
 * content comes from the studio state, and whether the editor is open is decided by the parent. A
 * file dropped on the row goes straight to dropOnLayer without opening the editor. The hint is
 * drawn only while the layer is empty and the editor closed.
 */
import { useRef } from 'react';
import { LAYER_IDS, type LayerId } from '../../../../shared/show/layers.ts';
import { LAYER_TEXTS } from '../../../../shared/show/layerTexts.ts';
import { act, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { useFileDrop } from '../../../panes/resources/useFileDrop.ts';
import { dropOnLayer } from './dropOnLayer.ts';
import { takesFiles } from './kinds.ts';
import { LayerEditor } from './LayerEditor.tsx';
import styles from './LayersPanel.module.css';
import { summary } from './summary.ts';

interface LayerRowProps {
  layer: LayerId;
  /** Its editor is on the page. */
  open: boolean;
  /**
   * Asks for the editor with true and puts it away with false. The panel remembers a single layer,
   * so opening one row closes another.
   */
  onOpen: (open: boolean) => void;
}

export function LayerRow({ layer, open, onOpen }: LayerRowProps) {
  const t = useT();
  const content = useStudio(({ state }) => state?.layers[layer]) ?? null;
  // Only the first file of a drop is used. Layers that take nothing but text pass false here.
  const drop = useFileDrop(([path]) => path !== undefined && dropOnLayer(layer, path), takesFiles(layer));
  const opener = useRef<HTMLButtonElement>(null);
  const name = t(LAYER_TEXTS[layer].name);

  // The focus goes back to the button that opened the editor, as it would otherwise be lost with
  // the editor's own button when that leaves the page.
  function close() {
    opener.current?.focus();
    onOpen(false);
  }
  // The number follows LAYER_IDS, so its first layer is 1 although the panel lists the layers in
  // reverse.
  return (
    <li className={styles.layer} aria-label={name} data-drop={drop.over} {...drop.props}>
      <span className={styles.number}>{LAYER_IDS.indexOf(layer) + 1}</span>
      <b className={styles.name}>
        {name}
        {content && <span className="dot" role="img" aria-label={t('layers.live')} title={t('layers.live')} />}
      </b>
      <span className={`cut ${content ? '' : styles.clear}`} data-i18n-skip={content !== null}>
        {content?.kind === 'color' && <i className={styles.swatch} style={{ background: content.color }} />}
        {content ? summary(content, t) : t('layers.empty')}
      </span>
      <button ref={opener} type="button" className="button small" aria-expanded={open} onClick={() => onOpen(!open)}>
        {t(content ? 'layers.change' : 'layers.set')}
      </button>
      <button
        type="button"
        className="button small danger"
        aria-label={t('layers.clearLayer', { layer: name })}
        disabled={!content}
        onClick={() => act(() => orv.layers.clear(layer))}
      >
        {t('layers.clear')}
      </button>
      {open && <LayerEditor layer={layer} onClose={close} />}
      {!open && !content && <p className={`hint ${styles.under}`}>{t(LAYER_TEXTS[layer].hint)}</p>}
    </li>
  );
}
