import type { AutomationState } from '../../bridge/state/automation.ts';
import type { Slices } from '../../bridge/state.ts';
import { absentCalls } from './absentCalls.ts';

export const automationState: Slices<AutomationState> = { automation: () => ({ upcoming: [], running: null }) };

export const absentAutomationCalls = absentCalls('automation.tab', 'automation', 'runNow skipMissed stop becomeDevice chooseDevice');
