/*
 * Sends the tracking event for a pressed share entry and leaves a summary in
 * trackRecorder.shareInfo. buildShareQuery reads that summary when it is given no description, so
 * the press has to be reported before the link is built.
 */
import { tracker } from '#/analytics/tracker'
import { trackRecorder } from '#/analytics/trackRecorder'
import { describeShare } from './describeShare'
import type { ShareEntryData } from './ShareEntry'

/** Reports a press in the sheet or on a poster, and keeps it for the links that follow. */
export function reportEntryClick(button_detail: string, data: ShareEntryData): void {
  const { lanchKey, inPoster, type } = data
  // This early return leaves shareInfo as the previous press set it.
  if (lanchKey && !inPoster) {
    tracker.action.share_friends_popup_click({ source: lanchKey, button_detail })
    return
  }
  const click = { ...describeShare(data), button_detail }
  if (inPoster) tracker.action.share_poster_click(click)
  else tracker.action.share_popup_click(click)
  trackRecorder.shareInfo = {
    type,
    shareOrigin: click.shareOrigin,
    creator: click.creator,
    button_detail,
    app_id: click.app_id ?? '',
    image_id: click.image_id ?? '',
    post_id: click.post_id ?? '',
    topic_id: click.topic_id ?? '',
    is_poster: inPoster ? 'yes' : 'no',
  }
}
