import './tokens.css';
import './parts.css';
import './regions.css';
import { createRoot } from 'react-dom/client';
import { fontsReady } from '../outputs/drawing/ScreenPicture.ts';
import { App } from './App.tsx';
import { connect } from './studio.ts';

const root = document.getElementById('root');
if (!root) throw new Error('The page has no place for the studio');
connect();
await fontsReady();
createRoot(root).render(<App />);
