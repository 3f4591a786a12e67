/*
 * Shows the parts page in the theme that the address names; without one, two frames load the same
 * address with `dark` and `light`, and each draws the page.
 */
import '../../kit/look/tokens.css';
import '../../kit/look/parts.css';
import '../../kit/look/regions.css';
import { createRoot } from 'react-dom/client';
import { addFonts } from '../../drawing/fonts.ts';
import { PartsPage } from './PartsPage.tsx';
import { showStates } from './showStates.ts';

/** A theme colours a whole page, so each has one of its own: `parts.html?theme=light`. */
const theme = new URLSearchParams(location.search).get('theme');
addFonts();
// It reads the sheets the document has at this moment; a rule added later gets no twin.
showStates();
document.documentElement.dataset.theme = theme ?? 'dark';
createRoot(document.body).render(theme ? <PartsPage /> : <BothThemes />);

function BothThemes() {
  return ['dark', 'light'].map((name) => (
    <iframe key={name} title={name} src={`?theme=${name}`} style={{ width: '50vw', height: '100vh', border: 0 }} />
  ));
}
