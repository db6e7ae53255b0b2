/*
 * Shows a finished result over a tiny, stretched copy of itself, with a header above and buttons
 * below. One watermarked address is built for the visible picture, the enlarged view and, without
 * its query, the share row. Saving and the list of actions come from the caller, which also gets
 * the download of the viewer through `onSave`. The component itself handles enlarging, going home
 * and reporting which share channel was tapped.
 */
import type { CSSProperties, MouseEvent, ReactNode } from 'react'
import { tagContext } from '#/analytics/context/loggingContext'
import { tracker } from '#/analytics/tracker'
import { getDownloadScene } from '#/domain/runs/model/emojiComposite'
import type { Result } from '#/domain/runs/model/readResult'
import { ResultDownloadPlugin } from '#/domain/share/downloadPlugins'
import { useWatermarkParams } from '#/domain/share/watermarkParams'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl, watermarkedUrl } from '#/foundation/media/cdnImageUrl'
import { PageGroup, PageKey } from '#/foundation/pageKeys'
import { PopupId } from '#/foundation/popupIds'
import { loadPage } from '#/navigation/history/historySync'
import { homePages } from '#/navigation/homePages'
import { clearStack, openStack } from '#/navigation/popupStack'
import { findActivePage } from '#/phone-kit/tabs/pageTree'
import { usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'
import { Header } from '#/ui-kit/controls/Header'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import styles from './FinishedPicture.module.css'
import { type PictureAction, PictureActions } from './PictureActions'
import { ShareTargets } from './ShareTargets'

const WATERMARK_DISTANCE = '20'
/**
 * The backdrop is requested at this small size, as it carries colour and no detail.
 */
const GLOW_PX = 24
const VIEWER_RADIUS_PX = 18

interface FinishedPictureProps {
  image: Result
  /** As events name the page, the scene and the tool. */
  origin: string
  userScene: string
  abilityName?: string
  onBack: () => void
  onSave: () => void
  headerEnd?: ReactNode
  /** The main button, or whatever else stands between the picture and the actions. */
  children?: ReactNode
  actions: PictureAction[]
}

/** Who works in the studio stays there. */
function goHome() {
  // With no home pages open there is no tab to go back to, so the start page is loaded instead.
  if (!homePages.areOpen) {
    void loadPage('/')
    return
  }
  // Closing the popups uncovers the tabs. The first page of the home group is then selected,
  // unless the studio is the active page of that group; in that case the index stays untouched and
  // the user lands in the studio again.
  clearStack()
  const { groups, setActiveIndex } = usePageTreeStore.getState()
  if (findActivePage(groups, PageGroup.Home) !== PageKey.Studio) setActiveIndex(PageGroup.Home, 0)
}

/** A picture that was made in the studio, in its own colours, with the ways to keep and to share it. */
export function FinishedPicture(props: FinishedPictureProps) {
  const { image, origin, userScene, abilityName, onBack, onSave, headerEnd, children, actions } = props
  const source = image.stillUrl
  const watermark = useWatermarkParams({ dy: WATERMARK_DISTANCE, scene: getDownloadScene(image) })
  const shown = cdnImageUrl(source, { watermarkProps: watermark })
  // These give the picture button its ratio before the image has loaded: 600 by 800 makes 0.75. If
  // both are 0 the division yields NaN, and the ratio falls back to 1.
  const { width, height } = image

  function enlarge({ currentTarget }: MouseEvent<HTMLButtonElement>) {
    // Measured at the moment of the tap, in viewport coordinates, so the viewer gets the place
    // where the picture is now, even after scrolling.
    const { x, y, width: shownWidth, height: shownHeight } = currentTarget.getBoundingClientRect()
    // The viewer starts with the address already on screen and gets a second one for high
    // resolution, which carries the watermark too if there is one. Passing the button as
    // `hiddenControl` ties the viewer to the element it was opened from.
    openStack(PopupId.ImageViewer, {
      src: shown,
      hiResSrc: watermark ? watermarkedUrl(source, watermark) : source,
      hiddenControl: currentTarget,
      pos: { x, y, width: shownWidth, height: shownHeight, radius: VIEWER_RADIUS_PX },
      plugin: <ResultDownloadPlugin onDownload={onSave} />,
    })
  }

  // Called by `ShareTargets` with the app's name before the share begins. The event thus counts
  // taps, not completed shares, and `is_download` is fixed to false.
  function reportShare(channel: string) {
    tracker.action.share_popup_click({
      share_type: 'image',
      shareOrigin: origin,
      creator: 'myself',
      button_detail: channel,
      app_id: image.appId,
      short_id: image.shortId ?? '',
      image_id: image.id,
      user_scene: userScene,
      ability_name: abilityName,
      is_download: false,
      tag_id: tagContext().labelId,
    })
  }

  return (
    <div className={styles.page} data-tone="night">
      <h1 hidden>{i18n.get('Business_Result_Title')}</h1>
      <img src={cdnImageUrl(source, { resize: GLOW_PX })} alt="" className={styles.glow} />
      <Header
        onBack={onBack}
        end={
          <>
            {headerEnd}
            <HeaderButton icon="base-home" aria-label={i18n.get('Vavuze_Home_Tab')} onClick={goHome} />
          </>
        }
      />
      <div className={styles.stage}>
        <button
          type="button"
          aria-label={i18n.get('Common_Picture_Label')}
          className={styles.picture}
          style={{ '--ratio': width / height || 1 } as CSSProperties}
          onClick={enlarge}
        >
          <img src={shown} alt="" />
        </button>
      </div>
      <div className={styles.foot}>
        {children}
        <PictureActions actions={actions} />
        <ShareTargets imageSrc={shown.split('?')[0]} onShare={reportShare} />
      </div>
    </div>
  )
}
