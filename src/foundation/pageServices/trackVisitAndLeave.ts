import { env } from '#/foundation/config/env'

const IS_SHARING_KEY = 'isSharing'
const IS_SHARE_JUMP_KEY = 'isShareJump'

/** What analytics does when the page is opened and left. */
export type VisitReports = {
  reportAppOpen(): void
  reportAppClose(): void
  /** The share sheet has handed over to another app. */
  reportShareJump(): void
  /** Ends the exposure of the page that was open. */
  reportPageLeave(): void
  /** Logs how long the page was visible. Answers the record's text, or nothing when it was refused. */
  logLeave(visit: { visibleSince: number; activeSeconds: number }): Promise<{ data: string } | undefined>
}

/** Reports each time the page comes into view, goes out of it, and is unloaded. */
export function trackVisitAndLeave(reports: VisitReports): void {
  let visibleSince = Date.now()
  const getActiveSeconds = () => Math.floor((Date.now() - visibleSince) / 1000)

  const handleVisible = () => {
    visibleSince = Date.now()
    reports.reportAppOpen()
  }
  const handleHidden = () => {
    if (localStorage.getItem(IS_SHARING_KEY) === 'true') {
      reports.reportShareJump()
      localStorage.setItem(IS_SHARE_JUMP_KEY, 'true')
      localStorage.setItem(IS_SHARING_KEY, 'false')
    }
    const activeSeconds = getActiveSeconds()
    if (activeSeconds >= 1) void reports.logLeave({ visibleSince, activeSeconds })
    reports.reportAppClose()
    reports.reportPageLeave()
  }

  handleVisible()
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'visible') handleVisible()
    else handleHidden()
  })
  window.addEventListener('beforeunload', async () => {
    const visit = { visibleSince, activeSeconds: getActiveSeconds() }
    // The page is hidden next: the same time must not be reported again.
    visibleSince = Date.now()
    const record = await reports.logLeave(visit)
    if (record && env.dataWarehouseUrl) navigator.sendBeacon(env.dataWarehouseUrl, record.data)
  })
}
