/*
 * Gives a share button its state and its action: `share` passes the app and the tracked place on
 * to `shareApp` and ignores presses while one is running.
 */
import { useState } from 'react'
import { useTrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { isAudited } from '#/domain/apps/model/appAudience'
import type { Publication } from '#/foundation/api/records/apps'
import { platform } from '#/foundation/platform/platform'
import { shareApp } from './shareApp'

/** Shares an app as a poster; one share at a time. */
export function useAppShare(appDetail: Publication, shareOrigin?: string) {
  const [isSharing, setIsSharing] = useState(false)
  const { generatePlace } = useTrackingParams()

  async function share() {
    if (isSharing) return
    setIsSharing(true)
    await shareApp(appDetail, generatePlace, shareOrigin)
    setIsSharing(false)
  }

  // Inside the host app everything can be shared; a browser requires an audited app.
  return { isShareable: platform.isInApp || isAudited(appDetail), isSharing, share }
}
