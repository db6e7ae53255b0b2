import { accountWideViews } from '#/features/account/wide/views'
import { appDetailWideViews } from '#/features/app-detail/wide/views'
import { feedWideViews } from '#/features/feed/wide/views'
import { searchWideViews } from '#/features/search/wide/views'
import { socialWideViews } from '#/features/social/wide/views'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRow, WidePlace, WideViews } from '#/navigation/screenRow'
import { SCREEN_ROWS } from '#/start/screenRows'
import { createScreenLoader, type ScreenLoader } from '#/ui-kit/lazy/createScreenLoader'

const VIEWS: WideViews = {
  ...feedWideViews,
  ...appDetailWideViews,
  ...socialWideViews,
  ...searchWideViews,
  ...accountWideViews,
  [PopupId.PlainDrawer]: { load: () => import('./PlainDrawer').then(m => m.PlainDrawer), as: 'drawer' },
}

type AnyView = { load: () => Promise<never>; as: WidePlace }
const viewOf = (id: PopupId) => (VIEWS as Partial<Record<PopupId, AnyView>>)[id]

/** The facts of a screen, with this layout's view in the place of the phone's. */
export function rowOf(id: PopupId): ScreenRow | undefined {
  const facts = (SCREEN_ROWS as Partial<Record<PopupId, ScreenRow>>)[id]
  return facts && ({ ...facts, load: viewOf(id)?.load } as ScreenRow)
}

/** What is still to come says so where it would stand. */
export const placeOf = (id: PopupId): WidePlace => viewOf(id)?.as ?? 'drawer'

const loadNotBuilt = () => import('#/start/NotBuiltPage').then(m => m.NotBuiltPage)
const loaders = new Map<PopupId, ScreenLoader>()

export function loaderOf(id: PopupId): ScreenLoader {
  const loader = loaders.get(id) ?? createScreenLoader(viewOf(id)?.load ?? loadNotBuilt)
  loaders.set(id, loader)
  return loader
}
