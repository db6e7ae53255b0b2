import { i18n } from '#/foundation/i18n/i18n'
import { redirectTo } from '#/foundation/i18n/localeNavigation'
import { errorReporter } from '#/foundation/log/errorReporter'
import { LogCategory, logger } from '#/foundation/log/logger'
import { Toast } from '#/foundation/util/Toast'

export const ERROR_PATH = '/error'
const FAILURE_SIGNS = ['Failed to fetch dynamically imported module', 'Unable to preload CSS']

/** Whether an error says that a part of the client could not be fetched. */
export const isModuleLoadFailure = (message: unknown): boolean =>
  typeof message === 'string' && FAILURE_SIGNS.some(sign => message.includes(sign))

export function showModuleLoadFailure(): void {
  Toast.error(i18n.get('Module_Loading_Failed_Toast'))
}

/** Logs what no code has caught, and starts the error reports. */
export function installGlobalErrorHandlers(): void {
  window.onerror = message => {
    // Errors with a text reach the listener below.
    if (typeof message !== 'string') logger.error(LogCategory.GLOBAL, 'NORMAL_ERROR', message)
  }
  window.addEventListener('error', event => {
    if (isModuleLoadFailure(event.message)) showModuleLoadFailure()
    logger.error(LogCategory.GLOBAL, 'OTHER_ERROR', event)
  })
  window.addEventListener('unhandledrejection', ({ reason }) => {
    if (reason?.name === 'ChunkLoadError' || isModuleLoadFailure(reason?.message)) showModuleLoadFailure()
    logger.error(LogCategory.GLOBAL, 'PROMISE_ERROR', reason)
  })
  errorReporter.init()
}

/** What happens when a view fails: the user is told, the error is logged, and the error page opens. */
export function handleReactError(error: unknown, reset?: unknown): void {
  // Error boundaries hand over a record of details here instead.
  if (typeof reset === 'function') reset()
  if (isModuleLoadFailure((error as Error | undefined)?.message)) showModuleLoadFailure()
  logger.error(LogCategory.GLOBAL, 'REACT_ERROR', error)
  // A failure on the error page itself must not load it over and over.
  if (!window.location.pathname.endsWith(ERROR_PATH)) redirectTo(ERROR_PATH)
}
