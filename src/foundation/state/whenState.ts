import type { StoreApi } from 'zustand'

/** Resolves once the store's state is as asked, or the time is up. */
export function whenState<State>(
  store: Pick<StoreApi<State>, 'getState' | 'subscribe'>,
  isAsAsked: (state: State) => boolean,
  limitMs: number,
): Promise<void> {
  if (isAsAsked(store.getState())) return Promise.resolve()
  return new Promise(resolve => {
    const stopWatching = store.subscribe(state => isAsAsked(state) && finish())
    const timer = setTimeout(finish, limitMs)
    function finish() {
      clearTimeout(timer)
      stopWatching()
      resolve()
    }
  })
}
