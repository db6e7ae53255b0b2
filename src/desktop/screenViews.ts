/*
 * Decides for each screen which component shows it in the wide layout and how it lies there. The
 * views of all features are merged into one table, and the small functions below combine its
 * entries with the facts of the screen rows. The central question is `isNarrow`: a screen without
 * a wide view to load falls back to the phone's, unless it is marked as wide only. Place, page
 * status and loader all follow from that answer, so a change to it reaches the drawer list and the
 * address handling too.
 */
import type { ComponentType } from 'react'
import { accountWideViews } from '#/features/account/wide/views'
import { appDetailWideViews } from '#/features/app-detail/wide/views'
import { blogWideViews } from '#/features/blog/wide/views'
import { chatbotWideViews } from '#/features/chatbot/wide/views'
import { commerceWideViews } from '#/features/commerce/wide/views'
import { developerWideViews } from '#/features/developers/wide/views'
import { canvasWideViews } from '#/features/editors/canvas/wide/views'
import { buildEntranceWideViews } from '#/features/editors/entrance/wide/views'
import { formBuilderWideViews } from '#/features/editors/form/wide/views'
import { editorPartWideViews } from '#/features/editors/parts/wide/views'
import { workflowBuilderWideViews } from '#/features/editors/workflow/wide/views'
import { feedWideViews } from '#/features/feed/wide/views'
import { generationWideViews } from '#/features/generation/wide/views'
import { searchWideViews } from '#/features/search/wide/views'
import { socialWideViews } from '#/features/social/wide/views'
import { supportWideViews } from '#/features/support/wide/views'
import { viewerWideViews } from '#/features/viewer/wide/views'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenId } from '#/navigation/ScreenParams'
import type { ScreenFacts, ScreenRow } from '#/navigation/screenRow'
import { SCREEN_ROWS } from '#/start/screenRows'
import { createScreenLoader, type ScreenLoader } from '#/ui-kit/lazy/createScreenLoader'
import type { WidePlace, WideView, WideViews } from '#/wide-kit/WideViews'

/**
 * Where two features name the same screen, the later spread replaces the earlier entry as a whole;
 * fields are not merged.
 */
const VIEWS: WideViews = {
  ...feedWideViews,
  ...appDetailWideViews,
  ...socialWideViews,
  ...searchWideViews,
  ...generationWideViews,
  ...accountWideViews,
  ...commerceWideViews,
  ...chatbotWideViews,
  ...blogWideViews,
  ...developerWideViews,
  ...supportWideViews,
  ...viewerWideViews,
  ...buildEntranceWideViews,
  ...formBuilderWideViews,
  ...workflowBuilderWideViews,
  ...editorPartWideViews,
  ...canvasWideViews,
  [PopupId.PlainDrawer]: { load: () => import('./PlainDrawer').then(m => m.PlainDrawer), as: 'dialog' },
}

const factsOf = (id: PopupId) => SCREEN_ROWS[id as ScreenId] as ScreenFacts | undefined
/**
 * Undefined for a screen that no feature lists, hence the `?.` and the default wherever it is
 * used.
 */
const viewOf = (id: PopupId) => VIEWS[id as ScreenId] as WideView | undefined

/** Until a screen has a wide view, the phone's shows in a narrow drawer. */
const loadPhoneView = async (id: PopupId) => {
  // Imported only when a phone's view is needed, so that the table does not have to load with this
  // module. A screen missing from it gets the page for what is not built.
  const { PHONE_VIEWS } = await import('#/start/phoneViews')
  return (PHONE_VIEWS[id as ScreenId]?.load ?? loadNotBuilt)()
}
const loadNotBuilt = () => import('#/start/NotBuiltPage').then(m => m.NotBuiltPage)

/** Whether nothing but the phone's view is there to be shown. */
export const isNarrow = (id: PopupId): boolean => !viewOf(id)?.load && !factsOf(id)?.isWideOnly

/** A screen's facts, with the view that this layout has for it. */
export const rowOf = (id: PopupId) =>
  ({
    ...factsOf(id),
    alsoAt: viewOf(id)?.alsoAt,
    load: viewOf(id)?.load ?? (isNarrow(id) ? () => loadPhoneView(id) : undefined),
  }) as ScreenRow

/**
 * A wide view that names no place is a page, and so is a screen that is wide only but has no view
 * yet. `PlainDrawer` gives 'dialog', which keeps it out of `isPage` and thus among the drawers.
 */
export const placeOf = (id: PopupId): WidePlace | 'narrow' =>
  isNarrow(id) ? 'narrow' : (viewOf(id)?.as ?? 'page')

/** Takes the place of the page before. */
export const isPage = (id: PopupId): boolean => ['page', 'whole'].includes(placeOf(id))

/** Escape closes it, though it is a page. */
export const liesOver = (id: PopupId): boolean => viewOf(id)?.isOver ?? false

/** What the bar begins with, unless that is the search. */
export const barStartOf = (id: PopupId) => viewOf(id)?.BarStart as ComponentType<object> | null | undefined

export const isInEvening = (id: PopupId): boolean => viewOf(id)?.isInEvening ?? false

/**
 * One loader for each screen, kept as long as the page lives: whoever preloads a screen and
 * whoever asks for it later share the same one.
 */
const loaders = new Map<PopupId, ScreenLoader>()

/**
 * Made on first demand. `rowOf` has nothing to load for a wide-only screen without a view, and
 * then the page for what is not built stands in.
 */
export function loaderOf(id: PopupId): ScreenLoader {
  const loader = loaders.get(id) ?? createScreenLoader(rowOf(id).load ?? loadNotBuilt)
  loaders.set(id, loader)
  return loader
}
