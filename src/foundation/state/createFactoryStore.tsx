import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { type StoreApi, useStore } from 'zustand'
import { StateKeeperContext } from './StateKeeperContext'

type AnyStore = StoreApi<unknown>
type Cleanup = () => void

interface Options<State> {
  /** Named in the error of a view that stands outside every provider. */
  name?: string
  /** What comes back with the screen where the layout keeps it: its lists, and how far they were read. */
  keep?: (state: State) => Partial<State>
  /** Runs when the first provider of a store mounts; what it returns runs when the last one is gone. */
  effect?: (store: StoreApi<State>) => Cleanup | undefined
}

interface ProviderProps<State, Init> {
  /** What the creator starts from. */
  init?: Init
  /** A store to provide instead of a new one. */
  reference?: StoreApi<State>
  /** Providers with the same key share one store. */
  reuseKey?: string
  /** Merged into a store that is shared or referenced. */
  patch?: Partial<State>
  children: ReactNode
}

/** Keys differ between factories: callers begin them with the name of their screen. */
const reusableStores = new Map<string, AnyStore>()
const mountedStores = new WeakMap<AnyStore, { providers: number; cleanup: Cleanup | undefined }>()

const selectNothing = () => undefined

/**
 * For screens that can be open several times at once: each `StoreProvider` holds a store of its own.
 *
 *     const { StoreProvider, useFactoryStore } = createFactoryStore(
 *       (init: { postId: string }) => createStore<PostDetail>()((set, get) => ({ ...init, … })),
 *     )
 */
export function createFactoryStore<State, Init = Partial<State>>(
  createStore: (init: Init) => StoreApi<State>,
  { name = '', keep, effect }: Options<State> = {},
) {
  const StoreContext = createContext<StoreApi<State> | undefined>(undefined)

  function chooseStore({ init, reference, reuseKey }: Omit<ProviderProps<State, Init>, 'children'>) {
    const shared = reuseKey ? reusableStores.get(reuseKey) : undefined
    if (shared) return { store: shared as StoreApi<State>, isNew: false }
    // Not entered under the key: only stores that are made here are.
    if (reference) return { store: reference, isNew: false, reuseKey: undefined }
    const store = createStore(init ?? ({} as Init))
    if (reuseKey) reusableStores.set(reuseKey, store as AnyStore)
    return { store, isNew: true }
  }

  function holdStore(store: StoreApi<State>, reuseKey?: string): Cleanup | undefined {
    if (!effect) return
    const key = store as AnyStore
    const mounted = mountedStores.get(key) ?? { providers: 0, cleanup: effect(store) }
    mounted.providers += 1
    mountedStores.set(key, mounted)
    // React may end and repeat the first effect of a view: the key was then given up in between.
    if (reuseKey && !reusableStores.has(reuseKey)) reusableStores.set(reuseKey, key)
    return () => {
      mounted.providers -= 1
      if (mounted.providers > 0) return
      mountedStores.delete(key)
      mounted.cleanup?.()
      if (reuseKey && reusableStores.get(reuseKey) === key) reusableStores.delete(reuseKey)
    }
  }

  // biome-ignore lint/correctness/noComponentHookFactories: made once per screen, when its module loads
  function StoreProvider({ children, ...props }: ProviderProps<State, Init>) {
    // Only the first render counts: later changes of the properties are ignored.
    const keeper = useContext(StateKeeperContext)
    const [{ store, isNew, reuseKey, patch }] = useState(() => {
      const chosen = { ...props, ...chooseStore(props) }
      const kept = chosen.isNew && keep && keeper?.read(name)
      if (kept) chosen.store.setState(kept as Partial<State>)
      return chosen
    })
    const isPatched = useRef(isNew)

    useLayoutEffect(() => {
      if (isPatched.current) return
      isPatched.current = true
      if (patch) store.setState(patch)
    }, [store, patch])

    useEffect(() => holdStore(store, reuseKey), [store, reuseKey])

    useEffect(
      () => keep && keeper?.follow(name, () => keep(store.getState()), store.subscribe),
      [store, keeper],
    )

    return <StoreContext value={store}>{children}</StoreContext>
  }

  function useFactoryStore(): StoreApi<State>
  function useFactoryStore<Selected>(selector: (state: State) => Selected): Selected
  // biome-ignore lint/correctness/noComponentHookFactories: as above
  function useFactoryStore<Selected>(selector?: (state: State) => Selected) {
    const store = useContext(StoreContext)
    if (!store) throw new Error(`${name} is used outside of its StoreProvider`)
    const selected = useStore(store, selector ?? selectNothing)
    return selector ? selected : store
  }

  return { StoreProvider, useFactoryStore }
}
