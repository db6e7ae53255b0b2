import { create } from 'zustand'
import { settings } from '#/foundation/config/settings'

const PROBE_LIMIT_MS = 5000

export const useRegionStore = create<{ isInChina: boolean }>(() => ({ isInChina: true }))

/**
 * Finds out whether foreign services can be reached. Until one has answered, they count as out of reach; where none is
 * named to ask, as within it.
 */
export async function probeChinaNetwork(): Promise<void> {
  const setIsInChina = (isInChina: boolean) => useRegionStore.setState({ isInChina })
  if (!settings.regionProbeUrl) return setIsInChina(false)
  try {
    await fetch(settings.regionProbeUrl, {
      mode: 'no-cors',
      cache: 'no-store',
      signal: AbortSignal.timeout(PROBE_LIMIT_MS),
    })
    setIsInChina(false)
  } catch {
    // Out of reach, as assumed.
  }
}
