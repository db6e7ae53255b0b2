import { matchRoutes } from 'react-router'
import { isUrlKey } from '#/foundation/i18n/locales'
import type { ScreenId } from './ScreenParams'
import { readQuery, screens } from './screens'

export interface NamedScreen {
  id: ScreenId
  /** What the path and the query say. */
  props: Record<string, string>
}

const listRoutes = (hasLanguage: boolean) =>
  screens.ids().flatMap(id => {
    const { path, alsoAt = {}, isInOneLanguage } = screens.rowOf(id) ?? {}
    if (!path || (isInOneLanguage && hasLanguage)) return []
    return [path, ...Object.keys(alsoAt)].map(path => ({ id: String(id), path }))
  })

/** The screen that an address names: the way back from `addressOf`. */
export function readAddress(address: string): NamedScreen | undefined {
  const { pathname } = new URL(address, window.location.origin)
  const [, key, ...rest] = pathname.split('/')
  const hasLanguage = isUrlKey(key)
  const match = matchRoutes(listRoutes(hasLanguage), hasLanguage ? `/${rest.join('/')}` : pathname)?.at(-1)
  if (!match) return undefined
  const id = Number(match.route.id) as ScreenId
  return {
    id,
    props: {
      ...(match.params as Record<string, string>),
      ...screens.rowOf(id)?.alsoAt?.[match.route.path],
      ...readQuery(id, address),
    },
  }
}
