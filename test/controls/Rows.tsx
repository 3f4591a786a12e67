/*
 * Shows one list row in each of its looks, then a working list beside places to drop its rows on.
 * The looks are drawn by the static Row below, while SongList draws rows of its own. The order of
 * the songs is held here: SongList hands back a whole new array, and the next render passes it
 * down again.
 */
import { type ReactNode, useState } from 'react';
import { Icon, type IconName } from '../../src/renderer/kit/look/Icon.tsx';
import styles from './ControlsPage.module.css';
import { DropPlaces } from './DropPlaces.tsx';
import { SongList } from './SongList.tsx';
import { Group, State } from './State.tsx';

/** As many as a large church has. */
const SONGS = Array.from({ length: 1000 }, (_, index) => `Song ${index + 1}`);

/**
 * The focus sample passes '.what' as the place for the mark, because in a real row the button with
 * that class takes the focus; without it State would mark the whole row. In the heading samples
 * the icon decides the rest: chevronDown is the open section, chevronRight the folded one, which
 * also tells how many items it hides.
 */
export function Rows() {
  const [songs, setSongs] = useState(SONGS);
  return (
    <Group title="List row">
      <State name="normal" width={256}>
        <Row />
      </State>
      <State name="hover" width={256} show="hover">
        <Row>
          <span className="actions">
            <button type="button" className="button quiet small icon-only" aria-label="More">
              <Icon name="more" />
            </button>
          </span>
        </Row>
      </State>
      <State name="focus" width={256} show="focus" on=".what">
        <Row />
      </State>
      <State name="chosen among several" width={256}>
        <Row state="chosen" />
      </State>
      <State name="in Preview" width={256}>
        <Row state="preview">
          <span className="aside">5 min</span>
        </Row>
      </State>
      <State name="on Live" width={256}>
        <Row state="live">
          <span className="badge on-air">LIVE</span>
        </Row>
      </State>
      <State name="missing file" width={256}>
        <Row state="missing" icon="video" title="Kisumu water project.mp4" second="Missing" />
      </State>
      <State name="locked by someone else" width={256}>
        <Row state="locked">
          <span className="badge" style={{ '--tone': 'var(--warning)' }}>
            <Icon name="lock" />
            Maria
          </span>
        </Row>
      </State>
      {(['chevronDown', 'chevronRight'] as const).map((fold) => (
        <State key={fold} name={fold === 'chevronDown' ? 'section heading, open' : 'folded'} width={256}>
          <div className="row heading">
            <button type="button" className="button quiet small icon-only" aria-label="Fold">
              <Icon name={fold} />
            </button>
            <span className="title">Worship</span>
            {fold === 'chevronRight' && <span className="aside">3 items</span>}
          </div>
        </State>
      ))}
      <div className={styles.list}>
        <SongList songs={songs} onOrder={setSongs} />
        <DropPlaces />
      </div>
    </Group>
  );
}

interface RowProps {
  icon?: IconName;
  title?: string;
  second?: string;
  /**
   * Written to data-state for the stylesheets; left undefined, the attribute is absent and the row
   * looks normal.
   */
  state?: string;
  children?: ReactNode;
}

/**
 * Children come after the text, at the end of the row, where the samples put a badge, a time or a
 * button.
 */
const Row = ({ icon = 'song', title = 'Abide with Me', second = 'Henry Francis Lyte · 5 slides', state, children }: RowProps) => (
  <div className="row" data-state={state}>
    <Icon name={icon} />
    <div className="what">
      <span className="title cut">{title}</span>
      <span className="second cut">{second}</span>
    </div>
    {children}
  </div>
);
