/*
 * Turns errors into JSON reports and posts them to the configured address. Callers work inside
 * `withScope`, where breadcrumbs and tags are gathered for one occasion and `captureException`
 * sends them, along with the user and the tags kept for the whole page. Until `init` has run with
 * reporting enabled, `withScope` returns without calling `fill`.
 */
import { env } from '#/foundation/config/env'
import { settings } from '#/foundation/config/settings'

type Breadcrumb = { level: 'error'; category: string; message: string; data: unknown }
type ReportUser = { id: string; username: string; email?: string }

/** What belongs to the next report only. */
export type ReportScope = {
  addBreadcrumb(breadcrumb: Breadcrumb): void
  setTag(name: string, value: string): void
  captureException(error: unknown): void
}

const ANONYMOUS: ReportUser = { id: 'anonymous', username: 'anonymous' }

const isEnabled = env.errorReportEnabled && settings.errorReportUrl !== ''
let isStarted = false
let user = ANONYMOUS
let pageTags: Record<string, string> = {}

function describe(error: unknown): { type: string; value: string; stack?: string } {
  if (error instanceof Error) return { type: error.name, value: error.message, stack: error.stack }
  // The inner error carries the stack, so it is described in place of its event where there is
  // one.
  if (error instanceof ErrorEvent) {
    // Scripts of other sites keep theirs to themselves.
    return error.error ? describe(error.error) : { type: error.type, value: error.message }
  }
  return { type: typeof error, value: typeof error === 'string' ? error : JSON.stringify(error) }
}

function send(error: unknown, breadcrumbs: Breadcrumb[], tags: Record<string, string>): void {
  const exception = describe(error)
  // `JSON.stringify` returns undefined for an undefined error, hence the `?.`.
  if (error === 'Timeout' || exception.value?.includes('NETWORK_ERROR')) return
  const report = {
    environment: window.location.hostname,
    release: window.releaseInfo?.id,
    user,
    tags,
    breadcrumbs,
    exception,
  }
  // `keepalive` lets the request finish even if the page is being left. A failed report is
  // dropped, since an unhandled rejection would be one more error.
  fetch(settings.errorReportUrl, { method: 'POST', body: JSON.stringify(report), keepalive: true }).catch(
    () => {},
  )
}

/** The client of the error-reporting service. Without the service's address it does nothing. */
export const errorReporter = {
  init(): void {
    console.log('error reporting', isEnabled)
    isStarted = isEnabled
  },
  /** Names the user in later reports; an empty user makes them anonymous. */
  setUser(signedIn?: { userId?: string; userName?: string; email?: string }): void {
    user = signedIn?.userId
      ? { id: signedIn.userId, username: signedIn.userName ?? '', email: signedIn.email }
      : ANONYMOUS
  },
  /** Stays on every later report. */
  setTag(name: string, value: string): void {
    pageTags = { ...pageTags, [name]: value }
  },
  withScope(fill: (scope: ReportScope) => void): void {
    if (!isStarted) return
    const breadcrumbs: Breadcrumb[] = []
    // A copy, so that tags set in this scope do not stay for later reports.
    const tags = { ...pageTags }
    fill({
      addBreadcrumb: breadcrumb => breadcrumbs.push(breadcrumb),
      setTag: (name, value) => {
        tags[name] = value
      },
      // The report is serialized at this call, so breadcrumbs and tags have to be added before it;
      // later ones miss it.
      captureException: error => send(error, breadcrumbs, tags),
    })
  },
}
