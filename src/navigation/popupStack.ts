import { create } from 'zustand'
import { shallow } from 'zustand/shallow'
import { contentEvents } from '#/foundation/events/contentEvents'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { LogCategory, logger } from '#/foundation/log/logger'
import type { PopupId } from '#/foundation/popupIds'
import type { OpenPopup } from '#/foundation/popupStackRef'
import { wait } from '#/foundation/util/wait'
import type { HistoryPlace } from './history/createHistorySync'
import { historySync, stackEnd } from './history/historySync'
import type { ContainerParams, ScreenArguments, ScreenId } from './ScreenParams'
import { addressOf, screens } from './screens'
import { lockCoversId, useMarketingLockStore } from './useMarketingLockStore'

/** A slow phone begins to draw a screen this much later. */
const DRAWING_MS = 100

/** One open popup. */
export interface PopupStackEntry extends OpenPopup {
  props: ContainerParams & Record<string, unknown>
  /** Its path in the address bar, without the language prefix. */
  url: string
  /** Hidden under a full-screen popup: keeps its state, is not drawn. */
  freeze: boolean
}

/** Starts a check whose result succeeds when the popup may close and fails when it must stay. */
export type BackGuard = () => Promise<unknown>

interface PopupStackState {
  /** Bottom first; the last visible entry is the top. */
  stack: PopupStackEntry[]
  /** Steps through the browser's history that the stack has asked for and that have not landed yet. */
  pendingSteps: number
  /** By entry key. */
  disableBackRules: Record<string, BackGuard>
}

/** Every screen but the layout's own pages is an entry of this stack, opened by its id. */
export const usePopupStackStore = create<PopupStackState>()(() => ({
  stack: [],
  pendingSteps: 0,
  disableBackRules: {},
}))

const { getState: get, setState: set } = usePopupStackStore

/** Entries on their way out: off the history already, on the screen for a moment longer. */
const closingKeys = new Set<string>()
/** Guards that are deciding; a second wish to close waits for the same answer. */
const askedGuards = new Map<string, Promise<unknown>>()
/** What lies above the popups and takes the next Back. */
let layers: { key: string; onBack: () => void }[] = []

/** Whoever clicks twice out of habit opens one page: the one before may still be there for the second click. */
const isSecondClick = () => window.event instanceof MouseEvent && window.event.detail > 1

const usedKeys = new Set<string>()

/** Five digits do come twice, and a screen would obey another one's guard. */
function createKey(id: number): string {
  const key = `${id}_${Math.random().toFixed(5)}`
  if (usedKeys.has(key)) return createKey(id)
  usedKeys.add(key)
  return key
}

const changeEntry = (key: string, change: Partial<PopupStackEntry>) =>
  set(({ stack }) => ({ stack: stack.map(entry => (entry.key === key ? { ...entry, ...change } : entry)) }))

/** Bottom first, without those on their way out. */
export const getOpen = (): PopupStackEntry[] => get().stack.filter(entry => !closingKeys.has(entry.key))

const findTop = (id?: PopupId) =>
  get().stack.findLast(entry => entry.visible && (id === undefined || entry.id === id))

function syncHistory(): void {
  const popups = getOpen().map(({ key, url }) => ({ key, url: localizePath(url) }))
  const url = popups.at(-1)?.url ?? historySync.pageUrl
  historySync.setPopups([...popups, ...layers.map(({ key }) => ({ key, url }))])
}

/** Writes another address for the screen that is open. Only popups have places of their own in the history. */
export function replaceAddress(url: string): void {
  const top = getOpen().at(-1)
  if (!top) {
    historySync.replacePageUrl(localizePath(url))
    return
  }
  changeEntry(top.key, { url })
  syncHistory()
}

const splitQuery = (url: string) => {
  const [path, query = ''] = localizePath(url).split('?')
  return { path, query: query && `?${query}` }
}

/**
 * Gives the open screen with this path another address, whatever lies over it by now: what it has waited for may come
 * late. Nothing happens once the screen has gone.
 */
export function replaceAddressOf(path: string, change: (query: string) => string): void {
  const open = getOpen()
  const hasAddress = ({ id, props }: PopupStackEntry) => addressOf(id, props) !== undefined
  const own = open.findLastIndex(
    entry => hasAddress(entry) && splitQuery(entry.url).path === localizePath(path),
  )
  const before = splitQuery(open[own]?.url ?? historySync.pageUrl)
  if (before.path !== localizePath(path)) return
  const url = change(before.query)
  if (own < 0) historySync.replacePageUrl(localizePath(url))
  // What lies directly over it without an address shows the same one.
  const next = open.findIndex((entry, index) => index > own && hasAddress(entry))
  for (const { key } of open.slice(Math.max(own, 0), next < 0 ? undefined : next)) changeEntry(key, { url })
  syncHistory()
}

/** As above, where only the query is another one. */
export const replaceQuery = (path: string, change: (query: string) => string): void =>
  replaceAddressOf(path, query => path + change(query))

/** Opens a screen. While a start-up offer holds the screen, it waits for its turn. */
export function openStack<Id extends ScreenId>(id: Id, ...[params]: ScreenArguments<Id>): void {
  const marketing = useMarketingLockStore.getState()
  marketing.checkLockBeforeAction()
  const { lock, lockedPopupVisible } = useMarketingLockStore.getState()
  const row = screens.rowOf(id)
  // What somebody taps inside an offer that is on the screen (a login, a list of avatars) belongs to it.
  const isAskedForInside = lockedPopupVisible && navigator.userActivation?.isActive
  if (lock !== undefined && !row?.opensOverOffers && !isAskedForInside) {
    marketing.waitForScreen(id, () => openStack(id, ...([params] as ScreenArguments<Id>)))
    return
  }
  if (lockCoversId(lock, id)) useMarketingLockStore.setState({ lockedPopupVisible: true })
  push(id, params ?? {})
}

function push(id: PopupId, params: object): void {
  const key = createKey(id)
  const below = getOpen().at(-1)
  // Two presses in the same moment mean one screen.
  if (below && !below.visible && below.id === id && shallow<object>(below.props, params)) return
  const address = addressOf(id, params)
  if (address !== undefined && below?.id === id && below.url === address && isSecondClick()) return
  const url = address ?? below?.url ?? historySync.pageUrl
  const entry: PopupStackEntry = {
    props: { ...params },
    id,
    key,
    visible: false,
    url,
    freeze: false,
  }
  set(({ stack }) => ({ stack: [...stack, entry] }))
  syncHistory()
  contentEvents.emit('popupOpened', { type: id, key })

  setTimeout(() => {
    if (closingKeys.has(key)) return
    if (get().stack.some(other => other.key === key)) changeEntry(key, { visible: true })
    else logger.error(LogCategory.GLOBAL, `The popup just opened has disappeared: ${url}`)
  })
  if (below && screens.rowOf(id)?.covers) {
    setTimeout(() => {
      const { stack } = get()
      const index = stack.findIndex(other => other.key === below.key)
      if (index >= 0 && stack.slice(index + 1).some(other => other.visible))
        changeEntry(below.key, { freeze: true })
    }, screens.times().enter)
  }
}

function askGuard(key: string): Promise<unknown> | undefined {
  const guard = get().disableBackRules[key]
  if (!guard) return undefined
  const answer = askedGuards.get(key) ?? guard().finally(() => askedGuards.delete(key))
  askedGuards.set(key, answer)
  return answer
}

async function close(entry: PopupStackEntry): Promise<PopupStackEntry['props'] | undefined> {
  const decision = askGuard(entry.key)
  if (decision) await decision
  return remove(entry.key)
}

async function remove(key: string): Promise<PopupStackEntry['props'] | undefined> {
  const { stack } = get()
  const index = stack.findIndex(entry => entry.key === key)
  if (index < 0 || closingKeys.has(key)) return undefined

  const { id, props } = stack[index]
  contentEvents.emit('popupClosed', { type: id, key })
  closingKeys.add(key)
  set({
    stack: stack.map((entry, at) => {
      if (at === index) return { ...entry, visible: false }
      return at === index - 1 ? { ...entry, freeze: false } : entry
    }),
  })
  syncHistory()

  await wait(screens.times().exit)
  // A step forward may have brought it back.
  if (!closingKeys.delete(key)) return props
  set(state => ({ stack: state.stack.filter(entry => entry.key !== key) }))
  useMarketingLockStore.getState().releaseMarketingLock(id)
  return props
}

/**
 * Closes the top popup, or the top one with this id, and answers its parameters once it has gone (nothing if none
 * was open). Fails when the popup's own guard wants it to stay.
 */
export async function popStack(id?: PopupId): Promise<PopupStackEntry['props'] | undefined> {
  // One that was opened a moment ago is not drawn yet, and can be unwanted already.
  const entry = id === undefined ? findTop() : getOpen().findLast(open => open.id === id)
  return entry && close(entry)
}

/** Closes one open screen, wherever it lies. Its own guard may want it to stay. */
export function closeEntry(key: string): void {
  const entry = getOpen().find(open => open.key === key)
  if (entry) close(entry).catch(() => {})
}

/** Gives an open screen other parameters. */
export function changeParams(key: string, params: object): void {
  const entry = get().stack.find(open => open.key === key)
  if (entry) changeEntry(key, { props: { ...entry.props, ...params } })
}

/** Shows something else on an open screen. It takes the old one's place in the history, too: Back leads past both. */
export function replaceScreen(key: string, params: object): void {
  changeParams(key, params)
  const entry = getOpen().find(open => open.key === key)
  const url = entry && addressOf(entry.id, entry.props)
  if (url) changeEntry(key, { url })
  syncHistory()
}

/**
 * For a screen that leads on to the one just opened: closes it unseen below that one, so that Back leads past it. Its
 * guard is not asked, since nobody leaves.
 */
export function closeOnceCovered(id: PopupId): void {
  // A newer one with the same id stays.
  const entry = findTop(id)
  if (entry) setTimeout(() => void remove(entry.key), screens.times().enter + DRAWING_MS)
}

/**
 * Makes the stack what the browser's history says: after a reload and after a step forward. `read` finds the screen
 * that a place names; what has no address of its own stays closed.
 */
export function reopenPlaces(
  places: HistoryPlace[],
  read: (place: HistoryPlace) => Pick<PopupStackEntry, 'id' | 'props'> | undefined,
): void {
  const { stack } = get()
  const reopened = places.flatMap(place => {
    const known = stack.find(({ key }) => key === place.key)
    closingKeys.delete(place.key)
    if (known) return { ...known, visible: true }
    const screen = read(place)
    return screen ? { ...screen, ...place, visible: true, freeze: false } : []
  })
  set({ stack: reopened })
  for (const { id, key } of reopened)
    if (!stack.some(entry => entry.key === key && entry.visible))
      contentEvents.emit('popupOpened', { type: id, key })
  syncHistory()
}

/** Closes everything at once. */
export function clearStack(): void {
  const { stack } = get()
  if (stack.length === 0) return
  contentEvents.emit('popupClosed', { type: stack[0].id, key: 'clear_all' })
  set({ stack: [] })
  syncHistory()
  for (const { id } of stack) useMarketingLockStore.getState().releaseMarketingLock(id)
}

/** Whether anything lies over the layout's own pages. */
export const hasStack = (): boolean => findTop() !== undefined

/** Whether a popup stands on the screen, under others or not. One on its way out doesn't count. */
export const isPopupOpen = (id: PopupId): boolean => findTop(id) !== undefined

/**
 * For what lies above the popups without being one (a question, a picture preview): the next Back goes to `onBack`
 * instead of closing a popup. Call the result when it is gone, however it went.
 */
export function holdBack(onBack: () => void): () => void {
  const layer = { key: createKey(-1), onBack }
  layers = [...layers, layer]
  syncHistory()
  return () => {
    if (!layers.includes(layer)) return
    layers = layers.filter(other => other !== layer)
    syncHistory()
  }
}

/** Whether something above pages or popups waits for an end: a question, a picture preview, a selection. */
export const isBackHeld = (): boolean => layers.length > 0

stackEnd.onPendingSteps = pendingSteps => set({ pendingSteps })
/** The browser is back already. What a guard keeps open gets its place in the history again. */
stackEnd.close = places => {
  const leavingLayers = layers.slice(-places).reverse()
  layers = layers.slice(0, layers.length - leavingLayers.length)
  for (const { onBack } of leavingLayers) onBack()
  const count = places - leavingLayers.length
  const leaving = count > 0 ? getOpen().slice(-count).reverse() : []
  for (const entry of leaving) close(entry).catch(() => {})
  syncHistory()
}
