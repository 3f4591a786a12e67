/*
 * Mounts the phone's app into the `root` element and hands it the PIN from the address.
 */
import '@fontsource-variable/inter-tight';
import '@fontsource-variable/jetbrains-mono';
import './look/phone.css';
import { createRoot } from 'react-dom/client';
import { App } from './App.tsx';
import { urlPin } from './pairing/urlPin.ts';

const root = document.getElementById('root');
if (root) createRoot(root).render(<App pinFromUrl={urlPin()} />);
