import { matchRoutes } from 'react-router'
import { isUrlKey } from '#/foundation/i18n/locales'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenId } from './ScreenParams'
import { addressOf, readQuery, screens } from './screens'

export interface NamedScreen {
  id: ScreenId
  /** What the path and the query say. */
  props: Record<string, unknown>
}

interface ReadAddress extends NamedScreen {
  /** How the screen itself writes this path, without the language. */
  path: string
}

const listRoutes = (hasLanguage: boolean) =>
  screens.ids().flatMap(id => {
    const { path, alsoAt = {}, isInOneLanguage } = screens.rowOf(id) ?? {}
    // A page that speaks one language only is not found in another.
    if (path && isInOneLanguage && hasLanguage) return [{ id: String(PopupId.HomePage), path }]
    return path ? [path, ...Object.keys(alsoAt)].map(path => ({ id: String(id), path })) : []
  })

/** The screen that an address names: the way back from `addressOf`. */
export function readAddress(address: string): ReadAddress | undefined {
  const { pathname } = new URL(address, window.location.origin)
  const [, key, ...rest] = pathname.split('/')
  const hasLanguage = isUrlKey(key)
  const path = hasLanguage ? `/${rest.join('/')}` : pathname
  const match = matchRoutes(listRoutes(hasLanguage), path)?.at(-1)
  if (!match) return undefined
  const id = Number(match.route.id) as ScreenId
  const row = screens.rowOf(id)
  const params = { ...match.params, ...row?.alsoAt?.[match.route.path] }
  const isOwn = match.route.path === row?.path
  return {
    id,
    props: { ...params, ...readQuery(id, address) },
    path: isOwn ? path.replace(/(?<=.)\/$/, '') : (addressOf(id, params) ?? path),
  }
}
