import { httpClient } from '#/foundation/net/httpClient'
import defaultFeConfig from './defaultFeConfig.json'
import { env } from './env'
import type { FeConfig } from './feConfigTypes'

type PartialConfig = { [Name in keyof FeConfig]?: unknown }

declare global {
  interface Window {
    /** The settled configuration. A host that sets it before the client starts saves the request. */
    feConfig?: PartialConfig
    /** Set by testers before the start; it wins over everything. */
    testConfig?: PartialConfig
  }
}

/** What holds until, and unless, the remote configuration says otherwise. */
export const DEFAULT_FE_CONFIG = defaultFeConfig.data as FeConfig

/** The behaviour that can be switched without a new build. Settled before anything is mounted. */
export let feConfig: FeConfig = DEFAULT_FE_CONFIG

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

const kindOf = (value: unknown) => (Array.isArray(value) ? 'list' : value === null ? 'null' : typeof value)

/**
 * Lays `changes` over `base`, record by record; lists and plain values are replaced whole. A value of another kind
 * than the one it would replace is damaged: whoever reads it would fail, so the base stands.
 */
function mergeDeep(base: unknown, changes: unknown): unknown {
  if (changes === undefined || (base !== undefined && kindOf(base) !== kindOf(changes))) return base
  if (!isRecord(base) || !isRecord(changes)) return changes
  const merged = Object.entries(changes).map(([name, value]) => [name, mergeDeep(base[name], value)])
  return { ...base, ...Object.fromEntries(merged) }
}

async function fetchRemoteConfig(): Promise<unknown> {
  try {
    const { data } = await httpClient.get<PartialConfig>({ url: env.cloudConfigUrl })
    return isRecord(data) ? data : undefined
  } catch {
    return undefined
  }
}

async function findChanges(): Promise<unknown> {
  if (window.feConfig) return window.feConfig
  if (env.isProd) {
    console.log('使用云数据')
    return fetchRemoteConfig()
  }
  console.log('使用本地数据')
  return undefined
}

/** Settles the configuration; it never fails. The start waits for it. */
export async function resolveFeConfig(): Promise<void> {
  const resolved = mergeDeep(DEFAULT_FE_CONFIG, await findChanges())
  feConfig = mergeDeep(resolved, window.testConfig) as FeConfig
  window.feConfig = feConfig
}
