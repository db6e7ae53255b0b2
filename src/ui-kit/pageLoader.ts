import { redirectTo } from '#/foundation/i18n/localeNavigation'
import { createInjectable } from '#/foundation/util/createInjectable'

/** Loads a path as a new page. The navigation injects a loader that first lets closing popups leave the history. */
export const pageLoader = createInjectable({ loadPage: (path: string): void => redirectTo(path) })
