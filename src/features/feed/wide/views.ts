/*
 * Maps popup ids to the wide views of the feed, with the way each is shown and the further
 * addresses that lead to it. The pages are imported inside functions, so their code is fetched on
 * demand.
 */
import { PopupId } from '#/foundation/popupIds'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import type { WideViews } from '#/wide-kit/WideViews'

export const feedWideViews: WideViews = {
  [PopupId.HomePage]: {
    // The values under alsoAt are the parameters an address brings along: '/post' opens the home
    // page with the tab 'post'. '/post' and '/collection' are also written by homeAddress.ts, so
    // both places must agree.
    load: () => import('./HomePage').then(m => m.HomePage),
    as: 'page',
    isInEvening: true,
    alsoAt: {
      '/app': {},
      // Tabs of the phone.
      '/home': {},
      '/studio': {},
      '/task': {},
      '/chat-message': {},
      '/tag': {},
      '/like': {},
      '/follow': {},
      '/user': {},
      '/remix': {},
      '/isInternal': {},
      '/explore': {},
      '/post': { tab: 'post' },
      '/collection': { tab: 'collection' },
      '/app/special-collection': { tab: 'collection' },
    },
  },
  [PopupId.CollectionPage]: {
    load: () => import('./CollectionPage').then(m => m.CollectionPage),
    as: 'sheet',
    BarStart: createLazyComponent(() => import('./CollectionCrumbs')),
    alsoAt: { '/app/special-collection/:collectionId': {} },
  },
  [PopupId.RankingPage]: {
    load: () => import('./RankingPage').then(m => m.RankingPage),
    as: 'page',
    isInEvening: true,
    alsoAt: { '/ranking': { kind: 'apps' } },
  },
  [PopupId.BecomeBuilderPage]: {
    load: () => import('./BecomeBuilderPage').then(m => m.BecomeBuilderPage),
    as: 'whole',
  },
}
