/*
 * Lists four benefits of a plan, each with its picture, above a button that opens the purchase
 * popup. The popup is told that it was opened from the check-in page, so purchases can be traced
 * to this place.
 */
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import fast from '#brand/Daily_Check_Credit_Fast.svg?url&no-inline'
import enhance from '#brand/Daily_Check_Enhance.svg?url&no-inline'
import unlimited from '#brand/Daily_Check_Unlimited.svg?url&no-inline'
import video from '#brand/Daily_Check_Video.svg?url&no-inline'
import ground from '#brand/Subscribe_Premium_bg.svg?url&no-inline'
import cards from './cards.module.css'

/**
 * Fills the number in the text of the third benefit; nothing here enforces it.
 */
const AT_A_TIME = 3

/** What a plan would add. */
export function PlanCard() {
  // Built while rendering, not when the module loads, so the texts are looked up when the card is
  // drawn. The picture is also the key of its list item, so two benefits must not share one. Sizes
  // are widths in pixels; the height follows from the picture.
  const benefits = [
    { picture: unlimited, size: 24, text: i18n.getHtml('Business_SVIP_Benefits1') },
    {
      picture: fast,
      size: 22,
      text: i18n.get('Commercial_Pricing_Benifit_Fastergeneration'),
    },
    {
      picture: video,
      size: 22,
      text: i18n.getHtml('Business_SVIP_Benefits3', { number: AT_A_TIME }),
    },
    { picture: enhance, size: 25, text: i18n.getHtml('Checkin_V3_Quality_Image') },
  ]
  return (
    <section className={cards.plan}>
      <img src={ground} alt="" className={cards.ground} />
      <ul>
        {benefits.map(({ picture, size, text }) => (
          <li key={picture}>
            <span>
              <img src={picture} alt="" style={{ width: size }} />
            </span>
            <p>{text}</p>
          </li>
        ))}
      </ul>
      <Button size="large" block onClick={() => openPurchasePopup(PaymentLocation.CheckInPage)}>
        {i18n.get('Commercial_Pricing_Button_Subscribe')}
      </Button>
    </section>
  )
}
