/*
 * Offers the enhancement of a picture and shows beside the label what it takes: the member sign
 * without the benefit, one coin with it, and no sign for premium users who have it. A click goes
 * to `enhanceResult`, which notes the start; that note comes back through `useEnhancement` and
 * disables the button while the copy is being made.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { classNames } from '#/ui-kit/classNames'
import { Button, type ButtonSize, type ButtonType } from '#/ui-kit/controls/Button'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { Result } from '../model/readResult'
import { SourceType } from '../model/taskTypes'
import { useEnhancement } from './enhancements'
import { enhanceResult } from './enhanceResult'

const SIGN_PX = 14

interface EnhanceButtonProps {
  result: Result
  type?: ButtonType
  size?: ButtonSize
  disabled?: boolean
  /** Where it stands, as events name it. */
  origin?: string
}

/** Makes a sharper copy of a picture, or tries again to. Gone once there is one; films and sheets have none. */
export function EnhanceButton({
  result,
  type = 'function',
  size = 'small',
  disabled,
  origin,
}: EnhanceButtonProps) {
  const mayEnhance = useCreditsStore(state => state.userBenefits.enhanceImage)
  const isFree = useCreditsStore(state => state.isPremiumVIP)
  // Asked before the early return below, because hooks must run in the same order in every render.
  const enhancement = useEnhancement(result)
  const isSheet = result.sourceType === SourceType.COMPOSITE_GENERATE
  // A failed enhancement doesn't hide the button: with 'failed' it stays enabled, and the next
  // press is a retry.
  if (result.isVideo || isSheet || enhancement?.state === 'done') return null
  return (
    <Tooltip content={i18n.get('ResultPage_Enhance_Tooltip')}>
      <Button
        type={type}
        size={size}
        icon="base-enhance"
        disabled={disabled || enhancement?.state === 'running'}
        // Keeps the focus, and says that it takes a moment.
        interactiveDisabled={!disabled}
        className={classNames(TrackClickClass.LOGIN_OPTIMIZE, TrackClickClass.SUBSCRIBE_OPTIMIZE)}
        onClick={event => {
          // Keeps the click from the handlers of whatever the button lies in, which would
          // otherwise run too.
          event.stopPropagation()
          // Nothing is checked here. Login, credits and a copy already under way are refused
          // inside, so the button can be pressed without the benefit and then leads on to a plan.
          void enhanceResult(result, origin)
        }}
      >
        {i18n.get('ResultPage_Enhance_Button')}
        {!mayEnhance && (
          <>
            {' '}
            <SvgIcon icon="base-member" size={SIGN_PX} />
          </>
        )}
        {mayEnhance && !isFree && (
          <>
            {' '}
            <SvgIcon
              icon="base-coin"
              size={SIGN_PX}
              aria-label={i18n.get('Commercial_PlanB_Credit_Description')}
            />{' '}
            <bdi>1</bdi>
          </>
        )}
      </Button>
    </Tooltip>
  )
}
