import type { ComponentType } from 'react'
import { wait } from '#/foundation/util/wait'
import { markFulfilled } from './markFulfilled'

const ATTEMPTS = 3
const RETRY_MS = 400

export type Screen = ComponentType<Record<string, unknown>>

export interface ScreenLoader {
  /** The view, for `use`: drawn at once when its code is here. */
  read: () => Promise<Screen>
  /** Fetches the code ahead of time. Never fails: whoever opens the screen tries again. */
  preload: () => Promise<void>
}

/** Fetches the code of a screen when it is first needed. A failed load is tried anew, now and at the next opening. */
export function createScreenLoader(load: () => Promise<ComponentType<never>>): ScreenLoader {
  let promise: Promise<Screen> | undefined

  async function fetchScreen(attempt = 1): Promise<Screen> {
    try {
      return (await load()) as Screen
    } catch (error) {
      if (attempt === ATTEMPTS) throw error
      await wait(RETRY_MS)
      return fetchScreen(attempt + 1)
    }
  }

  function start(): Promise<Screen> {
    if (promise) return promise
    const loading = fetchScreen()
    promise = loading
    loading.then(
      view => markFulfilled(loading, view),
      () => {
        promise = undefined
      },
    )
    return loading
  }

  return {
    read: start,
    preload: () =>
      start().then(
        () => {},
        () => {},
      ),
  }
}
