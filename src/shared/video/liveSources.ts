/** A moving picture from outside: a network source, a screen that is cast, or a camera of this computer. */
export interface LiveSource {
  source: 'ndi' | 'cast' | 'device';
  id: string;
  name: string;
}
