import type { VisitReports } from '#/foundation/pageServices/trackVisitAndLeave'
import { trackRecorder } from '../context/trackRecorder'
import { loggingEvent } from '../loggingEvent'
import { chinaTimeText } from '../queue/chinaTimeText'
import { tracker } from '../tracker'
import { RecommendPageManager, trackClose, trackOpen } from './RecommendPageManager'

/** What is reported when the page is opened, left and unloaded. */
export const visitReports: VisitReports = {
  reportAppOpen: trackOpen,
  reportAppClose: trackClose,
  reportShareJump: () => {
    const { shareInfo } = trackRecorder
    tracker.action.share_popup_jump_external({ ...shareInfo, is_success: true, share_type: shareInfo.type })
  },
  reportPageLeave: () => RecommendPageManager.exposure({ leave: true }),
  logLeave: ({ visibleSince, activeSeconds }) =>
    loggingEvent('leave', { start_time: chinaTimeText(visibleSince), active_time: activeSeconds }),
}
