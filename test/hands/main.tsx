/*
 * Loads the shared styles, adds the fonts and mounts the page in a new div at the end of the body.
 */
import '../../src/renderer/kit/look/tokens.css';
import '../../src/renderer/kit/look/parts.css';
import '../../src/renderer/kit/look/regions.css';
import { createRoot } from 'react-dom/client';
import { addFonts } from '../../src/renderer/drawing/fonts.ts';
import { HandsPage } from './HandsPage.tsx';

addFonts();
createRoot(document.body.appendChild(document.createElement('div'))).render(<HandsPage />);
