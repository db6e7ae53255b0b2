import type { Draft } from './Draft'

/**
 * Shows a file at its `address` until `bring` has put it into the open app. Until then what is saved has nothing half done.
 * `bring` asks before each change whether it is still awaited: of several files for one item the last one counts.
 */
export async function whileComing<Content, Outcome>(
  { getState, setState }: Pick<Draft<Content>, 'getState' | 'setState'>,
  id: string,
  address: string,
  bring: (isAwaited: () => boolean) => Promise<Outcome>,
): Promise<Outcome> {
  const isAwaited = () => !getState().isClosed && getState().coming[id] === address
  setState(({ coming }) => ({ coming: { ...coming, [id]: address } }))
  try {
    return await bring(isAwaited)
  } finally {
    if (isAwaited()) setState(({ coming: { [id]: _, ...others } }) => ({ coming: others }))
  }
}
