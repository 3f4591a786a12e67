import type { AutomationDevice, AutomationStatus } from '../../shared/show/automation.ts';

export interface AutomationState {
  automation: AutomationStatus & {
    /** This computer plays the schedules. */
    isDevice: boolean;
    /** The one that was chosen for it. */
    device: AutomationDevice | null;
    /** Null for this computer, and while nobody knows. */
    deviceOnline: boolean | null;
    /** Web players of the church that could do it, by their names. */
    players: string[];
  };
}
