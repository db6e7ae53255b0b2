import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import cards from './cards.module.css'

const AT_A_TIME = 3

const { image } = brandResources

/** What a plan would add. */
export function PlanCard() {
  const benefits = [
    { picture: image.Daily_Check_Unlimited, size: 24, text: i18n.getHtml('Business_SVIP_Benefits1') },
    {
      picture: image.Daily_Check_Credit_Fast,
      size: 22,
      text: i18n.get('Commercial_Pricing_Benifit_Fastergeneration'),
    },
    {
      picture: image.Daily_Check_Video,
      size: 22,
      text: i18n.getHtml('Business_SVIP_Benefits3', { number: AT_A_TIME }),
    },
    { picture: image.Daily_Check_Enhance, size: 25, text: i18n.getHtml('Checkin_V3_Quality_Image') },
  ]
  return (
    <section className={cards.plan}>
      <img src={image.Subscribe_Premium_bg} alt="" className={cards.ground} />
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
