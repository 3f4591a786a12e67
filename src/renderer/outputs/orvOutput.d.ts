/**
 * Lets the page scripts use the bridge as a global, typed but without an import.
 */
declare const orvOutput: import('../../bridge/orvOutput.ts').OrvOutput;
