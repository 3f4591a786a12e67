/** Those that pair as a remote; any other is a control app. */
export const REMOTE_CLIENTS = ['remote', 'cast', 'follower'] as const;
