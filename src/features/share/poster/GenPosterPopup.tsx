/*
 * Shows the poster card over a ground in the colours of its picture, reports once that it was
 * shown, and offers ways to pass it on. Inside the app these are a download and the share
 * platforms, which get the card's element along with the data. In a browser there is one button
 * that copies the link. A private item gets neither.
 */
import { type CSSProperties, useEffect, useEffectEvent, useRef } from 'react'
import { ColorBackdrop } from '#/domain/apps/cover/ColorBackdrop'
import type { ShareDetail } from '#/domain/share/shareRecords'
import { ShareActionItem } from '#/features/share/sheet/ShareActionItem'
import { reportPosterShown } from '#/features/share/sheet/shareEvents'
import { sharePlatforms } from '#/features/share/sheet/sharePlatforms'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { copyTextFunc } from '#/foundation/util/clipboard'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { downloadPoster } from './downloadPoster'
import styles from './GenPosterPopup.module.css'
import { PosterCard } from './PosterCard'
import { posterSize } from './posterSize'

const CLOSE_PX = 32

export interface GenPosterPopupProps extends ShareDetail {
  /**
   * Two ids open this same popup, so the close button has to pop the one it was opened under.
   */
  popupId?: PopupId
  /** Nobody else can see it: there is nothing to share. */
  isPrivate?: boolean
}

/** The card that goes out into the world, and where it can go. */
export function GenPosterPopup({
  popupId = PopupId.GenPosterPopup,
  isPrivate = false,
  ...detail
}: GenPosterPopupProps) {
  const cardRef = useRef<HTMLDivElement>(null)
  // The ref travels with the data so that an action can reach the drawn card. It holds null until
  // the card is mounted.
  const data = { ...detail, inPoster: true, cardRef }
  // An empty sample address also falls through to imageSrc, which ?? would not allow.
  const picture = detail.appData?.samples.at(0)?.sampleImg || detail.imageSrc || ''
  // An effect event reads the current detail without being a dependency, so the effect can run on
  // mount alone and new props don't report again.
  const reportShown = useEffectEvent(() => reportPosterShown(detail))
  useEffect(() => reportShown(), [])

  return (
    <div
      className={styles.popup}
      data-tone="night"
      style={{ '--scale-card': posterSize().cardScale } as CSSProperties}
    >
      <h1 hidden>{i18n.get('Business_Share_Gen_Poster')}</h1>
      <ColorBackdrop src={picture} className={styles.ground} />
      <button
        type="button"
        className={styles.close}
        aria-label={i18n.get('Common_Close_Action')}
        onClick={() => void popStack(popupId)}
      >
        <SvgIcon icon="base-close" size={CLOSE_PX} />
      </button>
      <div className={styles.stage}>
        <PosterCard ref={cardRef} detail={detail} />
      </div>
      {!isPrivate && !platform.hasAppMarker && <ShareToOthersButton shareUrl={detail.shareUrl} />}
      {!isPrivate && platform.hasAppMarker && (
        <div className={styles.row}>
          {[downloadPoster, ...sharePlatforms].map(entry => (
            <ShareActionItem key={entry.type} entry={entry} data={data} />
          ))}
        </div>
      )}
    </div>
  )
}

/** A browser cannot reach other apps: it copies the link for them. */
function ShareToOthersButton({ shareUrl }: { shareUrl: string }) {
  async function copy() {
    await copyTextFunc(shareUrl, i18n.get('Business_Share_Copy_Toast'))
    // Pops the share sheet's id, and only once the copy has settled. If the copy rejects, this
    // isn't reached.
    await popStack(PopupId.Share2AppPopup)
  }

  return (
    <Button type="dark_primary" size="large" icon="base-copy" onClick={copy}>
      {i18n.get('Business_ShareOthers_Action')}
    </Button>
  )
}
