/*
 * Turns a result into a row of buttons. chooseResultActions proposes the action types, isOffered
 * drops those that cannot be carried out, and each one left gets a press handler, some also a
 * price, before ResultActionButtons draws it. Albums open in place above the row, with their state
 * kept by useResultAlbum; the other actions go to resultActionHandlers.
 */
import { lazy, Suspense, useRef } from 'react'
import { UserType } from '#/account/model/userType'
import { useCreditsStore } from '#/account/useCreditsStore'
import { canRecreate } from '#/domain/runs/actions/recreate'
import type { Result } from '#/domain/runs/model/readResult'
import { SourceType } from '#/domain/runs/model/taskTypes'
import { upscaleCost } from '#/domain/runs/tools/runToolOnResult'
import { VideoResolution } from '#/foundation/config/formConstants'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { isScreenBuilt } from '#/navigation/screens'
import { chooseResultActions, type ResultActionType } from './chooseResultActions'
import styles from './ResultActionBar.module.css'
import { type ResultActionButton, ResultActionButtons } from './ResultActionButtons'
import { resultActionHandlers } from './resultActionHandlers'
import { useResultAlbum } from './useResultAlbum'

/**
 * Loaded only once an album is opened, so the bar itself does not wait for that code.
 */
const ResultAlbum = lazy(() => import('#/features/generation/albums/ResultAlbum'))

/**
 * Users on these plans get no upscaling offer through canUpscale below.
 */
const HIGHEST_PLANS = [UserType.FREEVIP, UserType.PREMIUM]

/** The screens that actions lead to. */
const SCREENS: Partial<Record<ResultActionType, PopupId>> = {
  watermark: PopupId.SubscriptionHalfScreenPopupSVIP,
  aiVideo: PopupId.AiVideoCustomPopup,
  addText: PopupId.EditTextPopup,
  resolution: PopupId.VideoResolutionPopup,
}

interface ResultActionBarProps {
  image: Result
  /** A fresh result shows at once what else it could be. */
  isAlbumOpenAtFirst?: boolean
}

/** What can be done next with the result that is shown. */
export function ResultActionBar({ image, isAlbumOpenAtFirst = false }: ResultActionBarProps) {
  const hasNoWatermark = useCreditsStore(state => state.userBenefits.noWatermark)
  const userType = useCreditsStore(state => state.getUserType())
  const areaRef = useRef<HTMLDivElement>(null)
  const { openAlbum, toggle } = useResultAlbum(image, isAlbumOpenAtFirst, areaRef)

  // Apart from reCreate, an action without an entry in SCREENS passes; one with an entry passes
  // only if that screen is built.
  function isOffered(type: ResultActionType): boolean {
    if (type === 'reCreate') return canRecreate(image)
    const screen = SCREENS[type]
    return screen === undefined || isScreenBuilt(screen)
  }

  function costOf(type: ResultActionType): number | undefined {
    if (type === 'fhd') return upscaleCost(VideoResolution.FHD)
    // Making again bears a price only for an enhanced video that was run at FHD; at any other
    // resolution the button shows none.
    if (type !== 'reCreate' || image.sourceType !== SourceType.VIDEO_ENHANCE_RESOLUTION) return undefined
    const { videoResolution } = image.inputs
    return videoResolution === VideoResolution.FHD ? upscaleCost(videoResolution) : undefined
  }

  // A video counts as having no watermark to remove, whatever the user's rights.
  const buttons = chooseResultActions(image, {
    hasWatermark: !hasNoWatermark && !isVideoFileName(image.image),
    canUpscale: platform.isInApp && !HIGHEST_PLANS.includes(userType),
  })
    .filter(isOffered)
    .map((type): ResultActionButton => {
      // These three share one toggle and one openAlbum, so they return before the handler lookup.
      if (type === 'album' || type === 'filter' || type === 'background')
        return { type, isOpen: openAlbum !== undefined, onClick: toggle }
      return { type, cost: costOf(type), onClick: () => resultActionHandlers[type](image) }
    })
  return (
    <div ref={areaRef} className={styles.area}>
      {openAlbum && (
        <Suspense>
          <ResultAlbum key={openAlbum} image={image} album={openAlbum} />
        </Suspense>
      )}
      <ResultActionButtons buttons={buttons} isAlone={!image.task.isSuccess} />
    </div>
  )
}
