import type { ComponentType } from 'react'
import { createStore, type StoreApi, useStore } from 'zustand'
import type { PopupId } from '#/foundation/popupIds'
import { createInjectable } from '#/foundation/util/createInjectable'

/** What a popup is opened with. `onClose` and `wrapperAnim` go to its container, the rest to its view. */
export interface PopupProps {
  /** Called once the popup has left the screen. */
  onClose?: () => void
  /** The card's place on the screen, from which a zoom page grows. */
  wrapperAnim?: { rect: { x: number; y: number; width: number; height: number } }
  [name: string]: unknown
}

/** What the stack adds to the props when it draws an entry. */
export interface PopupEntryProps extends PopupProps {
  visible: boolean
  freeze: boolean
  /** The entry's key. */
  __id: string
}

/** One open popup. */
export interface PopupStackEntry {
  Component: ComponentType<PopupEntryProps>
  props: PopupProps
  id: PopupId
  /** Unique for each opening: the id, an underscore and a random fraction. */
  key: string
  /** False in its first tick and from the moment it starts to close. */
  visible: boolean
  /** Its path in the address bar, without the language prefix. */
  url: string
  /** Hidden under a full-screen popup: keeps its state, is not drawn. */
  freeze: boolean
}

/** A request that waits until no start-up offer holds the screen. */
export interface PendingPopup {
  id: PopupId
  props: PopupProps
  withUrl?: string
}

/** Starts a check whose result succeeds when the popup may close and fails when it must stay. */
export type BackGuard = () => Promise<unknown>

export interface PopupStackState {
  /** Bottom first; the last visible entry is the top. */
  stack: PopupStackEntry[]
  pendingStack: PendingPopup[]
  /** Steps through the browser's history that the stack has asked for and that have not landed yet. */
  pendingSteps: number
  /** By entry key. */
  disableBackRules: Record<string, BackGuard>
  hasStack: () => boolean
  /** Opens a popup; `url` is the path that the address bar shows for it, else the address stays. */
  openStack: (id: PopupId, props?: object, url?: string) => void
  /**
   * Closes the top popup, or the top one with this id, and answers its props once it has gone (nothing if none
   * was open). Fails when the popup's own guard wants it to stay.
   */
  popStack: (id?: PopupId) => Promise<PopupProps | undefined>
  /** Closes everything at once. */
  clear: () => void
}

const noPopups = createStore<PopupStackState>(() => ({
  stack: [],
  pendingStack: [],
  pendingSteps: 0,
  disableBackRules: {},
  hasStack: () => false,
  openStack: () => {},
  popStack: async () => undefined,
  clear: () => {},
}))

interface PopupStackRef {
  store: StoreApi<PopupStackState>
  /**
   * For what lies above the popups without being one (a question, a picture preview): the next Back goes to
   * `onBack` instead of closing a popup. Call the result when it is gone, however it went.
   */
  holdBack: (onBack: () => void) => () => void
}

/** The popup stack for everything below it in the layers; from `features` on, import `usePopupStackStore`. */
export const popupStackRef = createInjectable<PopupStackRef>({ store: noPopups, holdBack: () => () => {} })

/** The same for views: redraws when the selected value changes. */
export const usePopupStack = <T>(selector: (state: PopupStackState) => T): T =>
  useStore(popupStackRef.store, selector)
