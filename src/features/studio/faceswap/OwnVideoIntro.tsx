/*
 * Introduces face swapping in a video of the user's own: a silent film as decoration, a title, a
 * text, one button and the limits a video has to meet. The component keeps no state. A tap on the
 * button is reported twice and then passes to pickOwnVideo, while the way back goes through
 * usePopupBack.
 */
import { tracker } from '#/analytics/tracker'
import { VIDEO_LIMITS } from '#/domain/forms/films/findVideoProblem'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { i18n } from '#/foundation/i18n/i18n'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { reportToolIntention } from '../tools/reportToolIntention'
import introStyles from '../tools/ToolIntro.module.css'
import { ToolLimits } from '../tools/ToolLimits'
import styles from './OwnVideoIntro.module.css'
import { pickOwnVideo } from './pickOwnVideo'
import still from './pictures/own-video.jpg'
import film from './pictures/own-video.mp4'

/** What one can do with a video of one's own, before the first one is chosen. */
export function OwnVideoIntro() {
  const goBack = usePopupBack(PopupId.CustomFaceSwapPopup, '/faceswap')

  // Both reports go out first, so a user who then picks nothing is counted too. Nothing is awaited
  // before pickOwnVideo, which therefore still runs inside the click; browsers open a file chooser
  // only in answer to a user's gesture.
  function choose() {
    reportToolIntention(StudioTool.FaceSwap)
    tracker.action.try_now_button_click({ ability_name: StudioTool.FaceSwap })
    pickOwnVideo()
  }

  // Browsers let a film start by itself if it is muted, and playsInline keeps phones from opening
  // it full screen. For users who want less motion autoPlay is false, and the poster stays.
  return (
    <div className={introStyles.page} data-tone="night">
      <div className={styles.stage} aria-hidden>
        <video src={film} poster={still} autoPlay={!wantsLessMotion()} muted loop playsInline />
      </div>
      <Header onBack={goBack} className={introStyles.header} />
      <section className={introStyles.words}>
        <h1 className={introStyles.title}>{i18n.get('UploadGuide_CustomFaceSwap_Title')}</h1>
        <p className={introStyles.text}>{i18n.get('UploadGuide_CustomFaceSwap_Desc')}</p>
        <Button type="dark_primary" size="xlarge" block onClick={choose}>
          {i18n.get('UploadGuide_UploadVideo_Button')}
        </Button>
        <ToolLimits
          limits={[
            [i18n.get('Form_MotionImitation_ClipSelect_Duration'), VIDEO_LIMITS.duration],
            [i18n.get('Atomic_Size_Limit'), VIDEO_LIMITS.size],
            [i18n.get('Atomic_Resolution_Limit'), VIDEO_LIMITS.resolution],
          ]}
        />
      </section>
    </div>
  )
}
