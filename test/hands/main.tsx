import '../../src/renderer/shell/tokens.css';
import '../../src/renderer/shell/parts.css';
import '../../src/renderer/shell/regions.css';
import { createRoot } from 'react-dom/client';
import { addFonts } from '../../src/renderer/outputs/drawing/fonts.ts';
import { HandsPage } from './HandsPage.tsx';

addFonts();
createRoot(document.body.appendChild(document.createElement('div'))).render(<HandsPage />);
