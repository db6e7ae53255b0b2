import { type RefCallback, useEffect, useEffectEvent } from 'react'
import { trackScreenPrint } from '#/account/trackScreenPrint'
import { buildShareQuery } from '#/features/generation/share/buildShareQuery'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { isScreenBuilt } from '#/foundation/isScreenBuilt'
import { PopupId } from '#/foundation/popupIds'
import { usePopupStackStore } from '#/mobile/navigation/usePopupStackStore'
import { useInView } from '#/ui-kit/hooks/useInView'
import { usePersonalStore } from '../store/usePersonalStore'
import { describeProfile } from './useProfileShare'

const MOVING = /(gif|mp4)$/

/** Who takes a screenshot of a profile is offered a poster of it. The answer goes to the element at the top. */
export function useScreenshotPoster(): RefCallback<Element> {
  const store = usePersonalStore()
  const [ref, isInView] = useInView()

  const offerPoster = useEffectEvent(async () => {
    const profile = describeProfile(store.getState())
    if (!profile.userId || MOVING.test(profile.imageSrc ?? '')) return
    trackScreenPrint()
    const link = `${window.location.origin}${localizePath(`/user/${profile.userId}`)}`
    const shareUrl = `${link}?${await buildShareQuery()}`
    const { stack, openStack } = usePopupStackStore.getState()
    const isOpen = stack.some(({ id, visable }) => id === PopupId.GenPosterPopup && visable)
    if (isOpen || !isScreenBuilt(PopupId.GenPosterPopup)) return
    openStack(PopupId.GenPosterPopup, { ...profile, type: 'profile', shareUrl, shareOrigin: 'screenshot' })
  })

  useEffect(() => {
    if (!isInView) return
    const { handleScreenshot } = window
    const answer = () => void offerPoster()
    window.handleScreenshot = answer
    return () => {
      // A screen above may have taken over.
      if (window.handleScreenshot === answer) window.handleScreenshot = handleScreenshot
    }
  }, [isInView])

  return ref
}
