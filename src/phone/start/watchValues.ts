import type { Undo } from './runSteps'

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
