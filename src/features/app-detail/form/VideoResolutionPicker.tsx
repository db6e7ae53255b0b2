/*
 * Offers SD, HD and Full HD for a video and keeps the choice in the session store. The outer
 * component decides whether there is a choice at all; the inner one draws the options and sets a
 * default when it mounts. That default may be set again when the experiment's value changes, until
 * the user's credits are known. For free users the sharper options carry the VIP tag, yet they can
 * still be picked here.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import { useStore } from 'zustand'
import { UserType } from '#/account/model/userType'
import { useCreditsStore } from '#/account/useCreditsStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { FormItemCard } from '#/domain/forms/run/FormItemCard'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import type { AppCategory } from '#/foundation/api/records/apps'
import { VideoResolution, videoResolutionRules } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { OptionItem } from '#/ui-kit/controls/OptionItem'
import { VipTag } from '#/ui-kit/feedback/Tag'
import styles from './VideoResolutionPicker.module.css'

const OPTIONS = [
  { resolution: VideoResolution.SD, name: 'SD' },
  { resolution: VideoResolution.HD, name: 'HD' },
  { resolution: VideoResolution.FHD, name: 'Full HD' },
]
const TAG_PX = 20

interface VideoResolutionPickerProps {
  userType: UserType
  appCategory?: AppCategory
  /** Leaves the resolution as it is until the user picks one. */
  noNeedHandleDefault?: boolean
  initResolution?: VideoResolution
  className?: string
}

/** How sharp a film will be. Only the host app's users are offered the choice. */
export function VideoResolutionPicker({ userType, appCategory, ...rest }: VideoResolutionPickerProps) {
  // Asked outside `Resolutions`, so that its effect does not run, and the session's resolution
  // stays untouched, where no picker is shown.
  if (!videoResolutionRules.showResolutionPicker({ appCategory, userType })) return null
  return <Resolutions isFree={userType === UserType.FREE} {...rest} />
}

function Resolutions({
  isFree,
  noNeedHandleDefault = false,
  initResolution,
  className,
}: Omit<VideoResolutionPickerProps, 'userType' | 'appCategory'> & { isFree: boolean }) {
  const activeResolution = useSessionStore(state => state.activeResolution)
  const setActiveResolution = useSessionStore(state => state.setActiveResolution)
  const experimentValue = useStore(commercialStore, state => state.defaultResolutionTest)

  // A ref and not state: it must outlive renders but changes nothing on the screen.
  const isSettled = useRef(false)
  // An effect event sees the latest props without their being dependencies, so a new
  // `initResolution` alone does not set the resolution again.
  const applyDefault = useEffectEvent(() => {
    // A plan that is bought on the way to this film changes neither the film nor its price.
    if (noNeedHandleDefault || isSettled.current) return
    // Settled only if the credits are known by now. If the first run comes before that, the
    // default is still set, and a later experiment value may set it once more; after a run with
    // known credits, further values are ignored.
    isSettled.current = useCreditsStore.getState().isKnown
    // A resolution given by the caller wins over the experiment's default.
    setActiveResolution(initResolution ?? videoResolutionRules.defaultVideoResolution(experimentValue))
  })
  useEffect(() => applyDefault(), [experimentValue])

  return (
    <FormItemCard
      title={i18n.get('AppDetail_Resolution')}
      className={className}
      bodyClassName={styles.resolutions}
    >
      {OPTIONS.map(({ resolution, name }) => (
        <OptionItem
          key={resolution}
          option={name}
          selected={resolution === activeResolution}
          optionClassName={styles.resolution}
          renderOption={() => (
            <>
              <bdi>{name}</bdi>
              <VipTag vipTag={isFree && resolution !== VideoResolution.SD} size={TAG_PX} />
            </>
          )}
          onClick={() => setActiveResolution(resolution)}
        />
      ))}
    </FormItemCard>
  )
}
