/*
 * Starts the renderer: it connects the studio and attaches the document-wide listeners before
 * React mounts anything, then holds the first render until one font face has loaded. A missing
 * root element stops it before any of that.
 */
import '../kit/look/tokens.css';
import '../kit/look/parts.css';
import '../kit/look/regions.css';
import { createRoot } from 'react-dom/client';
import { SANS } from '../../shared/library/textStyles.ts';
import { addFonts, fontLoaded } from '../drawing/fonts.ts';
import { connect } from '../kit/studio.ts';
import { App } from './App.tsx';
import { keepFocus } from './keepFocus.ts';
import { scrollSideways } from './scrollSideways.ts';

const root = document.getElementById('root');
if (!root) throw new Error('The page has no place for the studio');
connect();
document.addEventListener('wheel', scrollSideways, { passive: true });
document.addEventListener('mousedown', keepFocus);
addFonts();
// Else everything moves a little when it comes.
await fontLoaded(`13px "${SANS}"`, 'Orvella');
createRoot(root).render(<App />);
