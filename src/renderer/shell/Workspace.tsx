/*
 * Arranges the studio's panes in one of three layouts, each a tree of nested `Split`s with a
 * `Place` at every leaf. `Workspace` picks the layout by name, `Split` shares out the room and
 * saves the sizes under its id, and `Place` finds the pane in `PANES` and draws it inside an error
 * boundary.
 */
import type { ComponentType } from 'react';
import type { Settings } from '../../shared/library/settings.ts';
import { PANES, type PaneName } from './mounted.tsx';
import { PaneBoundary } from './PaneBoundary.tsx';
import { Split } from './Split.tsx';

/** Each layout is a component of its own: another one begins with its own sizes. */
const LAYOUTS: Record<Settings['workspace.layout'], ComponentType> = { classic: Classic, focus: Focus, contiguous: Contiguous };

export function Workspace({ layout }: { layout: Settings['workspace.layout'] }) {
  // A name that `LAYOUTS` does not hold falls back to the classic layout.
  const Layout = LAYOUTS[layout] ?? Classic;
  return <Layout />;
}

/**
 * Fractions count within their own split: the preview begins with 0.78 × 0.5 = 0.39 of the width
 * and 0.58 of the height, the lines between aside. A split given another id no longer finds its
 * saved sizes and begins with `initial`.
 */
function Classic() {
  return (
    <Split id="classic.main" direction="row" initial={[0.22, 0.78]}>
      <Place pane="service" />
      <Split id="classic.stack" direction="col" initial={[0.58, 0.42]}>
        <Split id="classic.top" direction="row" initial={[0.5, 0.5]}>
          <Place pane="preview" />
          <Place pane="live" />
        </Split>
        <Place pane="resources" />
      </Split>
    </Split>
  );
}

function Focus() {
  return (
    <Split id="focus.main" direction="row" initial={[0.3, 0.7]}>
      <Split id="focus.left" direction="col" initial={[0.5, 0.5]}>
        <Place pane="service" />
        <Place pane="resources" />
      </Split>
      <Split id="focus.right" direction="col" initial={[0.62, 0.38]}>
        <Place pane="live" large />
        <Place pane="preview" />
      </Split>
    </Split>
  );
}

function Contiguous() {
  return (
    <Split id="contiguous.main" direction="row" initial={[0.6, 0.4]}>
      <Place pane="contiguous" />
      <Split id="contiguous.right" direction="col" initial={[0.5, 0.5]}>
        <Place pane="live" />
        <Place pane="resources" />
      </Split>
    </Split>
  );
}

/**
 * The boundary catches what fails in the components that `draw` returns; `draw` itself is called
 * while `Place` renders.
 */
function Place({ pane, large = false }: { pane: PaneName; large?: boolean }) {
  const { label, draw } = PANES[pane];
  return (
    <PaneBoundary pane={pane} label={label}>
      {draw(large)}
    </PaneBoundary>
  );
}
