import { absentCalls } from './absentCalls.ts';

export const absentStoreCalls = absentCalls('store.title', 'store', 'list download');
