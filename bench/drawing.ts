import { openSlides } from '../test/openSlides.ts';

const { open, close } = await openSlides();
await open(1280, 'measured');
await close();
