/*
 * Points at the video part once the draft has a video item, and offers to open its editor. Whether
 * it shows follows from the draft and from two flags in the user behavior store, so there is no
 * local state: `finish` sets one flag, and the guide is gone.
 */
import { useEffect } from 'react'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { tracker } from '#/analytics/tracker'
import { useFormDraft } from '#/domain/build/form/formDraft'
import { appFacts } from '#/features/remix/remixFacts'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { Tag } from '#/ui-kit/feedback/Tag'
import { GuideCard } from './GuideCard'
import { Spotlight } from './Spotlight'
import styles from './VideoGuide.module.css'

/** The first time that somebody's app makes videos. */
export function VideoGuide() {
  const draft = useFormDraft()
  const hasVideo = useFormDraft(({ content }) => content.some(({ type }) => type === 'videoGen'))
  // Waits for the first guide to be over, so that the two modal dialogs are not up at once.
  const isDue = useUserBehaviorStore(state => state.isRemixBootFinish && !state.isVideoNodeGuideFinish)
  const isShown = hasVideo && isDue

  // Stands before the early return because hooks must run in every render. It depends on `isShown`
  // alone, so further edits to the draft do not send the event again.
  useEffect(() => {
    if (isShown) tracker.action.video_guide_show(appFacts(draft))
  }, [isShown])

  if (!isShown) return null

  function finish() {
    tracker.action.video_guide_dismissed(appFacts(draft))
    useUserBehaviorStore.getState().setIsVideoNodeGuideFinish(true)
  }

  // Goes through `finish` so that the guide's dialog does not stay over the popup. The dismissed
  // event is therefore sent on this way too.
  function setUp() {
    finish()
    openStack(PopupId.EditVideoGenPopup, { draft, openWay: 'guide' })
  }

  return (
    <Spotlight label={i18n.get('Remix_Video_Guide1')} target="video" onPress={finish} onPass={finish}>
      <GuideCard
        picture={
          <div className={styles.film}>
            <img src={brandResources.image.Remix_Video_Update_Bg} alt="" className={styles.picture} />
            <Tag className={styles.tag}>{i18n.get('Common_New_Tag')}</Tag>
          </div>
        }
        title={i18n.get('Remix_Video_Guide1')}
        action={i18n.get('Remix_Video_Guide3')}
        onAction={setUp}
      >
        <p>{i18n.get('Remix_Video_Guide2')}</p>
      </GuideCard>
    </Spotlight>
  )
}
