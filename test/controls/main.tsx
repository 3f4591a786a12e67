import '../../src/renderer/kit/look/tokens.css';
import '../../src/renderer/kit/look/parts.css';
import '../../src/renderer/kit/look/regions.css';
import { createRoot } from 'react-dom/client';
import { addFonts } from '../../src/renderer/drawing/fonts.ts';
import { ControlsPage } from './ControlsPage.tsx';
import { showStates } from './showStates.ts';

/** A theme colours a whole page, so each has one of its own: `?theme=light`. */
const theme = new URLSearchParams(location.search).get('theme');
addFonts();
showStates();
// Styles that are changed while the page is open know no states.
import.meta.hot?.on('vite:afterUpdate', () => location.reload());
// There is no program behind this page: where a line between panes was moved to is kept nowhere.
Object.assign(globalThis, { orv: { settings: { set: () => Promise.resolve() } } });
document.documentElement.dataset.theme = theme ?? 'dark';
createRoot(document.body.appendChild(document.createElement('div'))).render(theme ? <ControlsPage /> : <BothThemes />);

function BothThemes() {
  return ['dark', 'light'].map((name) => (
    <iframe key={name} title={name} src={`?theme=${name}`} style={{ width: '50vw', height: '100vh', border: 0 }} />
  ));
}
