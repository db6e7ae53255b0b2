const PROBE_KEY = 'storageProbe'
/** What a visit writes, generously. */
const NEEDED_CHARS = 50_000
/** Browsers hold several times as much. Trying it out costs the start more than counting. */
const SURELY_FREE_CHARS = 1_000_000

function hasRoom(): boolean {
  const used = Object.values(localStorage).reduce((sum, value) => sum + value.length, 0)
  if (used < SURELY_FREE_CHARS) return true
  try {
    localStorage.setItem(PROBE_KEY, ' '.repeat(NEEDED_CHARS))
    return true
  } catch {
    return false
  } finally {
    localStorage.removeItem(PROBE_KEY)
  }
}

/**
 * A full storage keeps nothing, not even who has signed in. Its largest values are copies of what the server has, or
 * remains of earlier versions, so they go until there is room.
 */
export function makeStorageRoom(): void {
  while (localStorage.length && !hasRoom()) {
    const [largest] = Object.entries(localStorage).sort(([, a], [, b]) => b.length - a.length)
    if (largest) localStorage.removeItem(largest[0])
  }
}
