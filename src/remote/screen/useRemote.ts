/*
 * Keeps one RemoteLink open per token, turns its events into React state, and wraps its questions
 * as a `remote` whose failures end in a toast and null instead of an exception.
 */
import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { ApiState } from '../../shared/remote/apiState.ts';
import type { ToastStore } from '../kit/useToasts.ts';
import { type LinkEvents, type LinkStatus, RemoteLink } from '../link/RemoteLink.ts';
import { errorSay } from '../texts/RemoteError.ts';
import { type PlainText, remoteT } from '../texts/remoteT.ts';
import type { Remote } from './remote.ts';

/** The connection of the phone that has this token, while the component is shown. */
export function useRemote(token: string, show: ToastStore['show'], events: Pick<LinkEvents, 'onUnauthorized' | 'onCaption'>) {
  const [state, setState] = useState<ApiState | null>(null);
  const [status, setStatus] = useState<LinkStatus>('connecting');
  const [offsetMs, setOffsetMs] = useState(0);
  const link = useRef<RemoteLink | null>(null);
  // The caller passes a new object at each render. Read through a ref, its handlers stay current
  // without being dependencies of the effect below, which would otherwise close and reopen the
  // link every time.
  const newest = useRef(events);
  useLayoutEffect(() => {
    newest.current = events;
  });

  useEffect(() => {
    const opened = new RemoteLink(token, {
      onState: setState,
      onStatus: setStatus,
      onClockOffset: setOffsetMs,
      onUnauthorized: () => newest.current.onUnauthorized(),
      onCaption: (message) => newest.current.onCaption(message),
      onCaptionsError: show,
    });
    link.current = opened;
    opened.start();
    return () => {
      // Cleared before the stop, so a question asked from here on gets null from `ask` and does
      // not reach a stopped link.
      link.current = null;
      opened.stop();
    };
  }, [token, show]);

  const remote = useMemo((): Remote => {
    async function ask<Answer>(fallback: PlainText, question: (open: RemoteLink) => Promise<Answer>): Promise<Answer | null> {
      if (!link.current) return null;
      try {
        return await question(link.current);
      } catch (error) {
        show(errorSay(error, (t) => t(fallback))(remoteT()));
        return null;
      }
    }
    return {
      // Only null means that it failed, so an action that answers with undefined still counts as
      // done.
      act: async (action, args) => (await ask('errors.actionFailed', (open) => open.action(action, args))) !== null,
      setlist: () => ask('errors.setlist', (open) => open.setlist()),
      slides: (itemId) => ask('errors.slides', (open) => open.slides(itemId)),
    };
  }, [show]);

  return { state, status, offsetMs, remote, link };
}
