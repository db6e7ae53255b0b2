import { requestCache } from '#/foundation/net/requestCache'
import { installMediaControlChannel } from './installMediaControlChannel'
import { trackVisitAndLeave, type VisitReports } from './trackVisitAndLeave'
import { installGlobalErrorHandlers } from './uncaughtErrors'

/** What the services call in higher layers, brought by the shell that starts them. */
type DeferredServiceCalls = {
  visitReports: VisitReports
  registerPwa(): void
  probeChinaNetwork(): void
}

/** Starts what watches over the page. A shell calls this once, when its code has loaded; nothing waits for it. */
export function initDeferredServices(calls: DeferredServiceCalls): void {
  requestCache.init()
  installGlobalErrorHandlers()
  // One after the other, in turns of their own: the page is being drawn meanwhile.
  const services = [
    () => trackVisitAndLeave(calls.visitReports),
    calls.registerPwa,
    calls.probeChinaNetwork,
    installMediaControlChannel,
  ]
  for (const start of services) setTimeout(start)
}
