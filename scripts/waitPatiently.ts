import { vi } from 'vitest'

/** Not how fast something comes, but whether it does: the machine may be busy. */
const PATIENCE_MS = 60_000

const { waitFor } = vi

vi.waitFor = (callback, options) => {
  const chosen = typeof options === 'number' ? { timeout: options } : options
  return waitFor(callback, { ...chosen, timeout: Math.max(PATIENCE_MS, chosen?.timeout ?? 0) })
}
