import type { ComponentType } from 'react'

const ATTEMPTS = 3
const RETRY_MS = 400

export type Screen = ComponentType<Record<string, unknown>>

export interface ScreenLoader {
  /** The view once its code is here, else the promise of it. */
  read: () => { view: Screen } | { promise: Promise<Screen> }
  /** Fetches the code ahead of time. Never fails: whoever opens the screen tries again. */
  preload: () => Promise<void>
}

/** Fetches the code of a screen when it is first needed. A failed load is tried anew, now and at the next opening. */
export function createScreenLoader(load: () => Promise<ComponentType<never>>): ScreenLoader {
  let view: Screen | undefined
  let promise: Promise<Screen> | undefined

  async function fetchScreen(attempt = 1): Promise<Screen> {
    try {
      return (await load()) as Screen
    } catch (error) {
      if (attempt === ATTEMPTS) throw error
      await new Promise(resolve => setTimeout(resolve, RETRY_MS))
      return fetchScreen(attempt + 1)
    }
  }

  function start(): Promise<Screen> {
    promise ??= fetchScreen().then(
      loaded => {
        view = loaded
        return loaded
      },
      error => {
        promise = undefined
        throw error
      },
    )
    return promise
  }

  return {
    read: () => (view ? { view } : { promise: start() }),
    preload: () =>
      start().then(
        () => {},
        () => {},
      ),
  }
}
