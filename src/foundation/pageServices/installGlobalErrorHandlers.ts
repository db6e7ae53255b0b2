import { errorReporter } from '#/foundation/log/errorReporter'
import { LogCategory, logger } from '#/foundation/log/logger'
import { isModuleLoadFailure, showModuleLoadFailure } from './moduleLoadFailure'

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
