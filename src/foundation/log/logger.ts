import { env } from '#/foundation/config/env'
import { errorReporter } from './errorReporter'
import { redactSecrets } from './redactSecrets'

/** What a record is about. */
export enum LogCategory {
  // Only these two reach the error reports, and the dashboards there know them by these words.
  GLOBAL = '全局捕获',
  BASIC = '基础模块',

  APP_BUILD = 'form builder',
  APP_BUILD_FLOW = 'workflow builder',
  APP_DETAIL = 'app page',
  API = 'API page',
  BUSINESS_ERROR = 'refusal',
  EVENT_LOGGER = 'events',
  FILE_UPLOAD = 'upload',
  GALLERY_DETAIL = 'picture page',
  GENERATE = 'run',
  NETWORK_ERROR = 'connection',
  PAYMENT = 'payment',
  PERSONAL = 'account',
  REMIX = 'remix',
  RESULT = 'result',
  UTIL = 'foundation',
}

const REPORTED_CATEGORIES: string[] = [LogCategory.BASIC, LogCategory.GLOBAL]
const KNOWN_NOISE = ['ResizeObserver loop', 'User not login', 'Unable to find node on an unmounted component']

function silenceConsole(): void {
  const ignore = () => {}
  Object.assign(console, { log: ignore, info: ignore, warn: ignore, error: ignore })
  try {
    console.debug = ignore
  } catch {
    // Some web views do not let go of it.
  }
}
if (env.isProd) silenceConsole()

/** Sends an error to the reporting service, if its category is one that is reported. */
function reportError(category: string, message: string, reason: unknown): void {
  if (!REPORTED_CATEGORIES.includes(category)) return
  errorReporter.withScope(scope => {
    scope.addBreadcrumb({ level: 'error', category, message, data: { error: reason } })
    scope.captureException(reason)
  })
}

// The browser has a function of this name already, for uncaught errors, which views rely on.
const reportUncaughtError = window.reportError
Object.assign(window, {
  reportError: (...values: unknown[]) =>
    values.length > 1
      ? reportError(String(values[0]), String(values[1]), redactSecrets(values[2]))
      : reportUncaughtError?.call(window, values[0]),
})

const isNoise = (reason: unknown) =>
  KNOWN_NOISE.some(noise => String((reason as Error | undefined)?.message ?? reason).includes(noise))

export const logger = {
  /** Records an error; it never raises one. `category` is a `LogCategory` or a feature's own word. */
  error(category: string, message: string, reason?: unknown): void {
    try {
      const safeReason = redactSecrets(reason)
      // In production only testers' aids listen.
      console.error(`[${category}]`, message, safeReason)
      if (!isNoise(reason)) reportError(category, message, safeReason)
    } catch {
      // A failing log must not become the next failure.
    }
  },
}
