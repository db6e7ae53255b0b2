import { matchRoutes } from 'react-router'
import { isUrlKey } from '#/foundation/i18n/locales'
import type { ScreenId } from './ScreenParams'
import { screens } from './screens'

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
  const { pathname, searchParams } = new URL(address, window.location.origin)
  const [, key, ...rest] = pathname.split('/')
  const hasLanguage = isUrlKey(key)
  const match = matchRoutes(listRoutes(hasLanguage), hasLanguage ? `/${rest.join('/')}` : pathname)?.at(-1)
  if (!match) return undefined
  const id = Number(match.route.id) as ScreenId
  const row = screens.rowOf(id)
  const query = ((row?.query ?? []) as string[]).flatMap(name => {
    const value = searchParams.get(name)
    return value === null ? [] : [[name, value]]
  })
  return {
    id,
    props: {
      ...(match.params as Record<string, string>),
      ...row?.alsoAt?.[match.route.path],
      ...Object.fromEntries(query),
    },
  }
}
