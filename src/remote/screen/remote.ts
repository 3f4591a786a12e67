import type { ApiAction } from '../../shared/remote/actions.ts';
import type { ApiSlide } from '../../shared/remote/apiState.ts';
import type { Setlist } from '../../shared/remote/setlist.ts';

/** What the views ask the computer for. A failure has been told to the user by the time they hear of it. */
export interface Remote {
  /** Whether the computer did it. */
  act(action: ApiAction, args?: Readonly<Record<string, unknown>>): Promise<boolean>;
  setlist(): Promise<Setlist | null>;
  slides(itemId: string): Promise<ApiSlide[] | null>;
}
