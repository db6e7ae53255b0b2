import { settings } from '#/foundation/config/settings'
import { useGlobalStore } from './useGlobalStore'

const PROBE_LIMIT_MS = 5000

/** Finds out whether foreign services can be reached. Until one has answered, they count as out of reach. */
export async function probeChinaNetwork(): Promise<void> {
  if (!settings.regionProbeUrl) return
  try {
    await fetch(settings.regionProbeUrl, {
      mode: 'no-cors',
      cache: 'no-store',
      signal: AbortSignal.timeout(PROBE_LIMIT_MS),
    })
    useGlobalStore.setState({ isInChina: false })
  } catch {
    // Out of reach, as assumed.
  }
}
