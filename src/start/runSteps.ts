import { useUserStore } from '#/account/useUserStore'
import type { UserId } from '#/foundation/api/records/common'
import { LogCategory, logger } from '#/foundation/log/logger'

export type Undo = () => void
/** Something that the start sets in motion. What it leaves behind, it can also undo. */
export type Step = (() => Undo | undefined) | (() => void)

const undoOf = (result: unknown) => (typeof result === 'function' ? (result as Undo) : undefined)

/** Runs the steps in their order. One that fails doesn't keep the others from running. */
export function runSteps(steps: Step[]): Undo {
  const undos = steps.map(step => {
    try {
      return undoOf(step())
    } catch (error) {
      logger.error(LogCategory.BASIC, `A step of the start has failed: ${step.name}`, error)
      return undefined
    }
  })
  return () => {
    for (const undo of undos) undo?.()
  }
}

/** Does something for the signed-in user now, and anew for the next one. */
export function forEachUser(start: ((userId: UserId) => Undo) | ((userId: UserId) => void)): Undo {
  let undo: Undo | undefined
  let current = ''
  const follow = () => {
    const userId = useUserStore.getState().getUserId()
    if (userId === current) return
    undo?.()
    current = userId
    undo = userId ? undoOf(start(userId)) : undefined
  }
  follow()
  const stopWatching = useUserStore.subscribe(follow)
  return () => {
    stopWatching()
    undo?.()
  }
}

interface Watched {
  subscribe: (listener: () => void) => Undo
}

/** Runs the reaction now, and again whenever one of the values read from the stores has changed. */
export function watchValues<Values extends unknown[]>(
  stores: Watched[],
  read: () => [...Values],
  react: (...values: NoInfer<Values>) => void,
): Undo {
  let known: unknown[] | undefined
  const check = () => {
    const values = read()
    if (known?.every((value, at) => Object.is(value, values[at]))) return
    known = values
    react(...values)
  }
  check()
  const undos = stores.map(store => store.subscribe(check))
  return () => {
    for (const undo of undos) undo()
  }
}
