/*
 * Binds the moments of a visit, from opening to leaving, to the trackers that report them. The
 * page services call these functions; what they need beyond their arguments is read at the time of
 * the call.
 */
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { loggingEvent } from '#/analytics/loggingEvent'
import { chinaTimeText } from '#/analytics/queue/chinaTimeText'
import { tracker } from '#/analytics/tracker'
import type { VisitReports } from '#/foundation/pageServices/trackVisitAndLeave'
import { RecommendPageManager, trackClose, trackOpen } from './RecommendPageManager'

/** What is reported when the page is opened, left and unloaded. */
export const visitReports: VisitReports = {
  reportAppOpen: trackOpen,
  reportAppClose: trackClose,
  reportShareJump: () => {
    const { shareInfo } = trackRecorder
    // The fixed fields come after the spread, so they win over fields of the same name in
    // shareInfo.
    tracker.action.share_popup_jump_external({ ...shareInfo, is_success: true, share_type: shareInfo.type })
  },
  reportPageLeave: () => RecommendPageManager.exposure({ leave: true }),
  logLeave: ({ visibleSince, activeSeconds }) =>
    loggingEvent('leave', { start_time: chinaTimeText(visibleSince), active_time: activeSeconds }),
}
