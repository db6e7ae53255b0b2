import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'

const COIN_PX = 20

/** What a press costs, behind the words of its button. */
export function CreditCost({ credits }: { credits: number }) {
  return (
    <>
      {' '}
      <SvgIcon icon="base-coin" size={COIN_PX} aria-label={i18n.get('Commercial_PlanB_Credit_Description')} />{' '}
      <bdi>{credits}</bdi>
    </>
  )
}
