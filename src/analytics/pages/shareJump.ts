import { tracker } from '#/analytics/tracker'

type SharePress = Omit<
  Parameters<typeof tracker.action.share_popup_jump_external>[0],
  'is_success' | 'share_type'
> & { type: string }

const NOTHING: SharePress = {
  type: '',
  shareOrigin: '',
  creator: '',
  button_detail: '',
  app_id: '',
  image_id: '',
  post_id: '',
  topic_id: '',
  is_poster: '',
}

let latest = NOTHING

/** What the user is about to hand over to another app. */
export function noteSharePress(press: SharePress): void {
  latest = press
}

/** The other app has opened: this page goes out of sight. */
export function reportShareJump(): void {
  tracker.action.share_popup_jump_external({ ...latest, is_success: true, share_type: latest.type })
}
