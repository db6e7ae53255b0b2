/*
 * Answers a screenshot of a profile with a poster that carries a link to it. While the returned
 * ref's element is in view, the handler describes the profile, builds the link and opens the
 * poster popup.
 */
import type { RefCallback } from 'react'
import { trackScreenPrint } from '#/account/trackScreenPrint'
import { buildShareQuery } from '#/domain/share/shareLinks'
import { useScreenshotAnswer } from '#/domain/share/useScreenshotAnswer'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { isPopupOpen, openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { useInView } from '#/ui-kit/hooks/useInView'
import { usePersonalStore } from '../store/usePersonalStore'
import { describeProfile } from './useProfileShare'

const MOVING = /(gif|mp4)$/

/** Offers a poster of a profile after a screenshot. The answer goes to the element at the top. */
export function useScreenshotPoster(): RefCallback<Element> {
  const store = usePersonalStore()
  const [ref, isInView] = useInView()

  useScreenshotAnswer(async () => {
    const profile = await describeProfile(store.getState())
    // Without an id there is no address to link to, and a moving avatar gets no poster.
    if (!profile.userId || MOVING.test(profile.imageSrc ?? '')) return
    trackScreenPrint()
    const link = `${window.location.origin}${localizePath(`/user/${profile.userId}`)}`
    const shareOrigin = 'screenshot'
    const shareUrl = `${link}?${await buildShareQuery({ type: 'profile', shareOrigin })}`
    // Checked after the requests above, since a poster may have been opened while they ran.
    if (isPopupOpen(PopupId.GenPosterPopup) || !isScreenBuilt(PopupId.GenPosterPopup)) return
    // The spread comes first, so the origin 'screenshot' replaces the 'profile' that the
    // description brings.
    openStack(PopupId.GenPosterPopup, { ...profile, type: 'profile', shareUrl, shareOrigin })
  }, isInView)

  return ref
}
