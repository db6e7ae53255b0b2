/*
 * Shows the button that runs the session's app, with a lock or a price on it. The press, the busy
 * state and the continuing of a held run come from useRunButton; label, cost and lock are read
 * from the session at each render.
 */
import { type Ref, useImperativeHandle } from 'react'
import type { HeldRun } from '#/domain/apps/likeGuide/useLikeGuideBeforeGenerate'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import { CreditCost } from '#/domain/plans/CreditCost'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { useObstacle, useSessionStore } from '#/domain/runs/session/useAppSession'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { type RunButtonOptions, useRunButton } from './useRunButton'

interface AppGenerateButtonProps extends RunButtonOptions {
  className?: string
  /** The user's plan pays for all runs: there is no price to tell. */
  isFree?: boolean
  /**
   * Gives the parent a way to continue a held run, not the DOM element, which buttonRef holds.
   */
  ref?: Ref<HeldRun>
}

/** Runs the app of the screen around it, and says what that costs. */
export function AppGenerateButton({ className, isFree = false, ref, ...options }: AppGenerateButtonProps) {
  const { buttonRef, isBusy, press, continueGenerate } = useRunButton(options)
  const appDetail = useSessionStore(state => state.app)
  const cost = useSessionStore(state => state.getCost())
  const isLocked = useObstacle() === 'freeRuns'
  // A video app shown in fullscreen gets the general label, not the one for videos.
  const isVideo = getAbilityName(appDetail) === StudioTool.VideoGenerate && !options.isVideoFullscreen
  // No dependency list, so the handle is renewed with each render and calls the current
  // continueGenerate.
  useImperativeHandle(ref, () => ({ continueGenerate }))

  return (
    <div ref={buttonRef} className={className}>
      <Button size="large" block loading={isBusy} icon={isLocked ? 'base-lock' : undefined} onClick={press}>
        {i18n.get(isVideo ? 'Generate_Video_Button 2' : 'Creator_Create_Action')}
        {!isLocked && !isFree && cost > 0 && <CreditCost credits={cost} />}
      </Button>
    </div>
  )
}
