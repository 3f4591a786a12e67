import { useEffect, useState } from 'react';
import { readStored, writeStored } from './kit/storage.ts';
import { unpairRequest } from './link/calls.ts';
import { defaultDeviceName } from './pairing/deviceName.ts';
import { PinScreen } from './pairing/PinScreen.tsx';
import { pairRequest } from './pairing/pairRequest.ts';
import { MainScreen } from './screen/MainScreen.tsx';
import { errorSay } from './texts/RemoteError.ts';
import type { Say } from './texts/remoteT.ts';
import { useDocumentTitle } from './texts/useDocumentTitle.ts';

/** `pinFromUrl` is the PIN with which the page was opened, as from the QR code of a sign in the hall. */
export function App({ pinFromUrl }: { pinFromUrl: string | null }) {
  const [token, setToken] = useState(() => readStored('token'));
  const [name, setName] = useState(defaultDeviceName);
  /** The number tells a notice from the same one shown before. */
  const [notice, setNotice] = useState<{ say: Say | null; number: number }>({ say: null, number: 0 });
  /** For the day on which the computer has forgotten this phone. */
  const [spare, setSpare] = useState(token ? pinFromUrl : null);
  const [automatic, setAutomatic] = useState(token ? null : pinFromUrl);
  const [firstPin, setFirstPin] = useState(pinFromUrl ?? '');
  useDocumentTitle();

  const tell = (say: Say | null) => setNotice(({ number }) => ({ say, number: number + 1 }));

  function forget() {
    writeStored('token', null);
    setToken(null);
    setSpare(null);
  }

  function paired(given: string, called: string) {
    writeStored('token', given);
    writeStored('name', called);
    setName(called);
    tell(null);
    setToken(given);
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each PIN, under the name of that moment
  useEffect(() => {
    if (automatic === null) return;
    let wanted = true;
    pairRequest(automatic, name).then(
      (given) => {
        if (!wanted) return;
        setAutomatic(null);
        paired(given, name.trim());
      },
      (error: unknown) => {
        if (!wanted) return;
        setAutomatic(null);
        tell(errorSay(error, (t) => t('pairing.autoFailed')));
      },
    );
    return () => {
      wanted = false;
    };
  }, [automatic]);

  if (token === null) {
    return (
      <PinScreen
        key={`${notice.number} ${automatic}`}
        initialPin={firstPin}
        initialName={name}
        notice={notice.say}
        busy={automatic !== null}
        onPaired={paired}
      />
    );
  }
  return (
    <MainScreen
      key={token}
      token={token}
      deviceName={name}
      onUnauthorized={() => {
        forget();
        setFirstPin(spare ?? '');
        if (spare === null) tell((t) => t('pairing.removed'));
        else setAutomatic(spare);
      }}
      onForget={() => {
        unpairRequest(token);
        forget();
        setFirstPin('');
        tell(null);
      }}
    />
  );
}
