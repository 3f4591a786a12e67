import './tokens.css';
import './parts.css';
import './regions.css';
import { createRoot } from 'react-dom/client';
import { SANS } from '../../shared/library/themes.ts';
import { addFonts, fontLoaded } from '../outputs/drawing/fonts.ts';
import { App } from './App.tsx';
import { scrollSideways } from './scrollSideways.ts';
import { connect } from './studio.ts';

const root = document.getElementById('root');
if (!root) throw new Error('The page has no place for the studio');
connect();
document.addEventListener('wheel', scrollSideways, { passive: true });
addFonts();
// Else everything moves a little when it comes.
await fontLoaded(`13px "${SANS}"`, 'Orvella');
createRoot(root).render(<App />);
