import { CreditCost } from '#/domain/plans/CreditCost'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'

interface GenerateButtonViewProps {
  buttonText?: string
  /** Credits of one press; free runs show none. */
  genCost?: number
  onClick: () => void
  isLocked?: boolean
  loading?: boolean
  className?: string
}

/** The face of every button that runs an app. */
export function GenerateButtonView({
  buttonText = i18n.get('Generate_Video_Button 2'),
  genCost = 1,
  onClick,
  isLocked = false,
  loading = false,
  className,
}: GenerateButtonViewProps) {
  return (
    <Button
      size="large"
      block
      loading={loading}
      icon={isLocked ? 'base-lock' : undefined}
      className={className}
      onClick={onClick}
    >
      {buttonText}
      {!isLocked && genCost > 0 && <CreditCost credits={genCost} />}
    </Button>
  )
}
