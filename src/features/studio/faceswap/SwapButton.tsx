import { useCreditsStore } from '#/account/useCreditsStore'
import { CreditCost } from '#/domain/plans/CreditCost'
import { i18n } from '#/foundation/i18n/i18n'
import { Button, type ButtonSize } from '#/ui-kit/controls/Button'
import { type LiveTemplate, useTemplate } from './liveTemplates'

const COST = 1

/** Whether the user has used up the free runs of a film. */
export function useIsTemplateLocked(template?: LiveTemplate): boolean {
  const { generateTotal = 0, downloadTotal = 0 } = useTemplate(template) ?? {}
  return useCreditsStore(state => state.checkExceedUseLimitation(generateTotal, downloadTotal).isLocked)
}

interface SwapButtonProps {
  template?: LiveTemplate
  size?: ButtonSize
  isBusy: boolean
  onClick: () => void
}

/** Starts the run. Where a plan is needed first, a lock says so in place of the price. */
export function SwapButton({ template, size = 'large', isBusy, onClick }: SwapButtonProps) {
  const isUsedUp = useIsTemplateLocked(template)
  const isForMembers = useCreditsStore(state => state.isKnown && !state.canUseUploadVideo())
  const isLocked = isUsedUp || isForMembers
  return (
    <Button
      size={size}
      block
      icon={isLocked ? 'base-lock' : undefined}
      loading={isBusy}
      disabled={!template}
      onClick={onClick}
    >
      {i18n.get('Creator_Create_Action')}
      {!isLocked && <CreditCost credits={COST} />}
    </Button>
  )
}
