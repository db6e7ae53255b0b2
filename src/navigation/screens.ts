import type { ComponentType } from 'react'
import { encodeSegment } from '#/foundation/api/path'
import type { PopupId } from '#/foundation/popupIds'
import { createInjectable } from '#/foundation/util/createInjectable'
import type { ScreenRow } from './screenRow'

/** The screens of the running layout. It fills this before anything is drawn. */
export const screens = createInjectable({
  rows: {} as Partial<Record<PopupId, ScreenRow>>,
  /** What the popup stack draws for an id: the screen in its container. */
  viewOf:
    (_id: PopupId): ComponentType<PopupViewProps> =>
    () =>
      null,
})

/** What the stack adds to the parameters when it draws an entry. */
export interface PopupViewProps {
  visible: boolean
  freeze: boolean
  /** The entry's key. */
  __id: string
}

/**
 * Whether this layout has the screen. Draw no entrance to one that it doesn't have; what also shows something itself
 * (a balance, a name) is drawn and does not react.
 */
export const isScreenBuilt = (id: PopupId): boolean => screens.rows[id]?.load !== undefined

/** The path that the address bar shows for a screen, without the language; nothing where the address stays. */
export function addressOf(id: PopupId, params: object): string | undefined {
  const row = screens.rows[id]
  if (row?.address) return row.address(params as never)
  return row?.path?.replace(/:(\w+)/g, (_, name: string) =>
    encodeSegment(String((params as Record<string, unknown>)[name] ?? '')),
  )
}
