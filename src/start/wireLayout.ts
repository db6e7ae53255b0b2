/*
 * Connects slots such as screens, paywall and cardRunner with the functions that do their work, so
 * that the modules asking for them need not import these directly. Each fill hands over an object
 * of functions, which run when a slot is used later. Heavier features sit behind dynamic imports,
 * so their code is loaded on first use and their callers receive promises. The layout passed in
 * supplies the screen facts that differ between layouts.
 */
import { accountHooks } from '#/account/accountHooks'
import { getDefaultGreenLabel } from '#/account/greenContentRules'
import { hasCredits } from '#/account/hasCredits'
import { analyticsServices } from '#/analytics/connectAnalytics'
import { imagePreviewReader } from '#/analytics/context/trackingOrigins'
import { screenNames } from '#/analytics/pages/screenNames'
import { cardRunner } from '#/domain/apps/cards/cardRunner'
import { cardSharer } from '#/domain/apps/cards/cardSharer'
import { isAppListed } from '#/domain/install/isAppOffered'
import { resultTools } from '#/domain/runs/resultTools'
import { serviceHooks } from '#/foundation/api/serviceHooks'
import { pageHistory } from '#/foundation/platform/pageHistory'
import { PopupId } from '#/foundation/popupIds'
import { popupStackRef } from '#/foundation/popupStackRef'
import { loadPage } from '#/navigation/history/historySync'
import {
  clearStack,
  holdBack,
  openStack,
  popStack,
  replaceAddress,
  replaceQuery,
  usePopupStackStore,
} from '#/navigation/popupStack'
import { type Layout, screens } from '#/navigation/screens'
import { toolLinks } from '#/navigation/toolLinks'
import { isImagePreviewOpen } from '#/ui-kit/media/useImagePreviewStore'
import { paywall } from '#/ui-kit/paywall'
import { SCREEN_ROWS } from './screenRows'

/** Fills in everything that lower layers ask of higher ones, before anything is drawn. */
export function wireLayout(layout: Layout): void {
  // Object keys are strings, so the ids are turned back into numbers. They stand after the spread
  // and thus win over an ids of the layout itself.
  screens.fill({ ...layout, ids: () => Object.keys(SCREEN_ROWS).map(Number) })
  // A screen without a row, or whose row has nothing tracked, yields an empty object, so readers
  // needn't check for undefined.
  screenNames.fill({ of: id => layout.rowOf(id)?.tracked ?? {} })
  imagePreviewReader.fill({ isOpen: isImagePreviewOpen })
  popupStackRef.fill({
    getStack: () => usePopupStackStore.getState().stack,
    // Callers get nothing to wait for, so a rejected pop is swallowed here instead of surfacing as
    // an unhandled rejection.
    close: id => void popStack(id).catch(() => {}),
    closeAll: clearStack,
    holdBack,
  })
  // On the phone only popups have places of their own in the history.
  pageHistory.fill({
    push: replaceAddress,
    replace: replaceAddress,
    replaceQuery,
    loadPage: path => void loadPage(path),
  })

  serviceHooks.fill({
    ...analyticsServices,
    hasCredits: () => hasCredits(),
    getDefaultLabelId: getDefaultGreenLabel,
    reportAppVisit: async app => (await import('#/domain/apps/trackAppVisit')).trackAppVisit(app),
  })
  accountHooks.fill({
    // isAppListed is asked once, while wiring. When it says no, the panel is left undefined rather
    // than being a function that does nothing.
    askToSignIn: reason => openStack(PopupId.LoginPopup, { reason }),
    openLoginInterceptPanel: isAppListed()
      ? async () => (await import('#/domain/install/openInstallPanel')).openLoginInterceptPanel()
      : undefined,
  })
  paywall.fill({
    open: async location =>
      (await import('#/domain/plans/purchasePopupDispatcher')).openPurchasePopup(location),
  })
  toolLinks.fill({
    open: async tool => (await import('#/features/studio/tools/startTool')).startTool(tool),
  })
  cardRunner.fill({
    // Resolves to the function itself without calling it; the caller runs it once it is loaded.
    load: async () => (await import('#/domain/runs/start/createFromCard')).createFromCard,
  })
  cardSharer.fill({
    share: async (app, entryPoint) => (await import('#/domain/share/shareApp')).shareApp(app, entryPoint),
  })
  resultTools.fill({
    load: async () => (await import('#/features/generation/result/ResultTools')).ResultTools,
  })
}
