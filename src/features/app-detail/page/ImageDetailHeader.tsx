/*
 * Offers two ways to share a picture: the share button, and a poster popup that answers a
 * screenshot. Both start from the same description of the image and differ in the origin they
 * report. Back leads to the home page, and the author is linked when the picture has one.
 */
import { useState } from 'react'
import { trackScreenPrint } from '#/account/trackScreenPrint'
import { AuthorLink } from '#/domain/people/AuthorLink'
import type { PostImage } from '#/domain/posts/model/postResources'
import { describeImageShare } from '#/domain/runs/actions/describeImageShare'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import { createShareActions } from '#/domain/share/createShareActions'
import { buildImageLink } from '#/domain/share/shareLinks'
import { useScreenshotAnswer } from '#/domain/share/useScreenshotAnswer'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { loadPage } from '#/navigation/history/historySync'
import { isPopupOpen, openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { Header } from '#/ui-kit/controls/Header'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import styles from './AppDetailHeader.module.css'

/** The head of a picture's page. A screenshot of the page offers its poster. */
export function ImageDetailHeader({ data }: { data: PostImage }) {
  const [isSharing, setIsSharing] = useState(false)

  async function share() {
    // A press during a running share does nothing; the button tells of this through aria-busy.
    if (isSharing) return
    setIsSharing(true)
    await createShareActions().shareImage({ ...describeImageShare(data), shareOrigin: 'image_detail' })
    setIsSharing(false)
  }

  useScreenshotAnswer(async () => {
    // A film or an animation leaves here, before anything is tracked: "a.mp4" stops, "a.png" goes
    // on.
    if (/(gif|mp4)$/.test(data.image)) return
    // Comes before the popup checks, so a screenshot is tracked even when no poster can open or
    // one is open already.
    trackScreenPrint(data.traceId)
    if (isPopupOpen(PopupId.GenPosterPopup) || !isScreenBuilt(PopupId.GenPosterPopup)) return
    const shareOrigin = 'screenshot'
    // The link is awaited while the arguments are built, so the popup opens only once it is ready.
    // An empty shortId falls back to the id, too.
    openStack(PopupId.GenPosterPopup, {
      ...describeImageShare(data),
      shareUrl: await buildImageLink(data.shortId || data.id, shareOrigin),
      type: 'image',
      shareOrigin,
    })
  })

  return (
    <Header
      className={styles.header}
      onBack={() => void loadPage('/')}
      end={
        <>
          <HeaderButton
            icon="base-share"
            aria-label={i18n.get('Business_Share_Action')}
            aria-busy={isSharing}
            onClick={share}
          />
          <TaskEntranceButton />
        </>
      }
    >
      {data.user && <AuthorLink user={data.user} tab="favorite-app" />}
    </Header>
  )
}
