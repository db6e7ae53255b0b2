/*
 * Offers members more credits, either as packs or through the larger plan. Whether the host can
 * sell packs decides the texts, the popup that opens and, for plus members, whether the card
 * appears at all. A tap opens the popup after a short delay, and further taps within it start the
 * delay over.
 */
import { useEffect, useRef } from 'react'
import { UserType } from '#/account/model/userType'
import { useUserType } from '#/account/useCreditsStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { openCreditPackPopup, openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { Button } from '#/ui-kit/controls/Button'
import ground from '#brand/Svip_Entrance_bg.svg?url&no-inline'
import cards from './cards.module.css'

const PACK_CREDITS = 1001
/** One tap too many opens nothing twice. */
const CALM_MS = 300

/** Where members get more credits: in packs, or with the larger plan. */
export function UpgradeCard() {
  const { userType } = useUserType()
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // Leaving the page during the delay drops the pending popup, which would otherwise open over
  // whatever came next.
  useEffect(() => () => clearTimeout(timer.current), [])

  const hasPacks = platform.bridgeCapabilities.isCreditPackAvailable
  // Standard members see the card with or without packs, since the larger plan is still open to
  // them. Plus members see it only where packs are sold, and every other type of user sees
  // nothing.
  const isOffered = userType === UserType.STANDARD || (userType === UserType.PLUS && hasPacks)
  if (!isOffered) return null

  // Waits for the last tap: taps at 0 and 200 ms open one popup, at 500 ms.
  function open() {
    clearTimeout(timer.current)
    timer.current = setTimeout(() => {
      if (hasPacks) openCreditPackPopup(PaymentLocation.Credit_Detail_1001)
      else openPurchasePopup(PaymentLocation.CreditsDetailPage)
    }, CALM_MS)
  }

  // A function, so the text is looked up only where packs are available.
  const packLine = () => i18n.get('CreditPlan_Credit_Pack', { number: formatNumber(PACK_CREDITS) })
  return (
    <section className={cards.upgrade}>
      <img src={ground} alt="" className={cards.ground} />
      <h2>{i18n.get(hasPacks ? 'CreditsPlan_Credit_More' : 'CreditsPlan_Upgrade_More')}</h2>
      <p>{hasPacks ? packLine() : i18n.get('CreditPlan_Credit_Week')}</p>
      <Button type="gold" size="mini" onClick={open}>
        {i18n.get(hasPacks ? 'CreditPack_AddCredits_Button' : 'CreditPlan_Activate_Button')}
      </Button>
    </section>
  )
}
