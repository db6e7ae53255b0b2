/*
 * Keeps the search history in local storage, whose text is the single source: nothing parsed is
 * held between renders. A change reads the text, edits the present user's list, writes it back and
 * then wakes the subscribers, which read the text again.
 */
import { useSyncExternalStore } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { readHistory, writeHistory } from './searchHistory'

const KEY = STORAGE_KEYS.SEARCH_HISTORY
const listeners = new Set<() => void>()

/** Also hears of other tabs. */
function subscribe(listener: () => void): () => void {
  listeners.add(listener)
  // The browser sends `storage` to the other tabs but not to the one that wrote, so `change` calls
  // the listeners of its own tab itself.
  window.addEventListener('storage', listener)
  return () => {
    listeners.delete(listener)
    window.removeEventListener('storage', listener)
  }
}

/**
 * The snapshot is the raw string because strings compare by value. A freshly parsed list would
 * look changed at each check and render without end.
 */
const readStored = () => localStorage.getItem(KEY)

function change(next: (terms: string[]) => string[]): void {
  const userId = useUserStore.getState().getUserId()
  const stored = readStored()
  keepText(localStorage, KEY, writeHistory(stored, userId, next(readHistory(stored, userId))))
  for (const listener of listeners) listener()
}

const without = (terms: string[], term: string) => terms.filter(other => other !== term)

/** Puts a term first. */
export function setHistory(term: string): void {
  // With `cat, dog` stored, `dog` gives `dog, cat` and no duplicate.
  if (term) change(terms => [term, ...without(terms, term)])
}

function deleteHistory(term: string): void {
  change(terms => without(terms, term))
  tracker.action.search_history_delete({ delete_num: 'delete_one' })
}

function clearHistory(): void {
  change(() => [])
  tracker.action.search_history_delete({ delete_num: 'delete_all' })
}

/** What the user has searched for last. */
export function useSearchHistory() {
  const stored = useSyncExternalStore(subscribe, readStored)
  const userId = useUserStore(state => state.userState.userId ?? '')
  return { history: readHistory(stored, userId), setHistory, deleteHistory, clearHistory }
}
