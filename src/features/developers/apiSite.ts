import { env } from '#/foundation/config/env'

/**
 * Where the API answers. Only browsers find the names below "localhost" by themselves: programs call the machine by its
 * plain name.
 */
export function apiSite(serverUrl = env.serverUrl): URL {
  const site = new URL(serverUrl)
  site.hostname = site.hostname.replace(/^.+\.(?=localhost$)/, '')
  return site
}
