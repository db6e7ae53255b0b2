import { redirectTo } from '#/foundation/i18n/localeNavigation'
import { LogCategory, logger } from '#/foundation/log/logger'
import { isModuleLoadFailure, showModuleLoadFailure } from './moduleLoadFailure'

export const ERROR_PATH = '/error'

/** What happens when a view fails: the user is told, the error is logged, and the error page opens. */
export function handleReactError(error: unknown, reset?: unknown): void {
  // Error boundaries hand over a record of details here instead.
  if (typeof reset === 'function') reset()
  if (isModuleLoadFailure((error as Error | undefined)?.message)) showModuleLoadFailure()
  logger.error(LogCategory.GLOBAL, 'REACT_ERROR', error)
  // A failure on the error page itself must not load it over and over.
  if (!window.location.pathname.endsWith(ERROR_PATH)) redirectTo(ERROR_PATH)
}
