import { encodeSegment } from '#/foundation/api/path'
import type { PopupId } from '#/foundation/popupIds'
import { createHandle } from '#/foundation/util/createHandle'
import { getUrlParam } from '#/foundation/util/urlQuery'
import type { ScreenId } from './ScreenParams'
import type { ScreenRow } from './screenRow'

/** Links with this path name a place inside the client: `/isInternal?target=postDetail&id=12`. */
export const INTERNAL_LINK_PATH = '/isInternal'

/** What the running layout knows of its screens. */
export interface Layout {
  rowOf: (id: PopupId) => ScreenRow | undefined
  /** Fetches the screen's code, so that it opens in full. Never fails. */
  preload: (id: PopupId) => Promise<void>
  /** In milliseconds: until a screen that opens covers what lies below, and until one that closes has gone. */
  times: () => { enter: number; exit: number }
  /** Opens one of the layout's own pages by its name in links, such as "Home$Discover$Explore_Page". */
  openHome: (target: string, labelId: string | null) => void
}

export const screens = createHandle<Layout & { ids: () => ScreenId[] }>('screens')

/**
 * Whether this layout has the screen. Draw no entrance to one that it doesn't have; what also shows something itself
 * (a balance, a name) is drawn and does not react.
 */
export const isScreenBuilt = (id: PopupId): boolean => screens.rowOf(id)?.load !== undefined

/** What an address's query says of a screen's parameters. */
export const readQuery = (id: PopupId, address: string): Record<string, string> =>
  Object.fromEntries(
    (screens.rowOf(id)?.query ?? ([] as string[])).flatMap(name => {
      const value = getUrlParam(name, address)
      return value === null ? [] : [[name, value]]
    }),
  )

/** What a parameter fills in a path. */
const SEGMENT = /\/:(\w+)(\?)?/g

/** The path that the address bar shows for a screen, without the language; nothing where the address stays. */
export function addressOf(id: PopupId, params: object): string | undefined {
  const row = screens.rowOf(id)
  const values = params as Record<string, unknown>
  const path =
    row?.address?.(params as never) ??
    row?.path?.replace(SEGMENT, (_, name: string, isOptional?: string) =>
      isOptional && !values[name] ? '' : `/${encodeSegment(String(values[name] ?? ''))}`,
    )
  const query = (row?.query ?? ([] as string[])).flatMap(name =>
    values[name] ? [`${name}=${encodeURIComponent(String(values[name]))}`] : [],
  )
  return query.length ? `${path}?${query.join('&')}` : path
}
