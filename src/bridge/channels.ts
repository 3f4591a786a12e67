/** The channels between the main process and its pages, the same on both sides. */
export const IPC = {
  state: 'orv:state',
  getState: 'orv:get-state',
  call: 'orv:call',
  logError: 'orv:log:error',
  outputLayers: 'orv:output:layers',
  outputGetLayers: 'orv:output:get-layers',
  outputReady: 'orv:output:ready',
} as const;
