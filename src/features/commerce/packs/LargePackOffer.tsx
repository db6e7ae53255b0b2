/*
 * Offers one large pack of credits with a running countdown, and leads on to the small packs when
 * it is closed. The pack and the store's prices come from useCreditPackProducts and are matched by
 * product key. Until both are there, a placeholder takes the coupon's place and the button is
 * disabled. The close button and a tap beside the card both go through leave().
 */
import { type MouseEvent, useRef } from 'react'
import { useCountdown } from '#/domain/plans/offers/useCountdown'
import { priceText } from '#/domain/plans/store/storePriceText'
import { brandResources } from '#/foundation/config/brandResources'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { openStack, popStack } from '#/navigation/popupStack'
import type { ScreenParams } from '#/navigation/ScreenParams'
import { BuyPackButton } from './BuyPackButton'
import { FlipClock } from './FlipClock'
import { PackHead } from './PackHead'
import { PricesToCome } from './PricesToCome'
import styles from './packs.module.css'
import { useCreditPackProducts } from './useCreditPackProducts'

const HOURS = 24

/**
 * Keeps the countdown's state in a component of its own, so a tick renders only this line again
 * and not the whole card.
 */
function OfferEnd() {
  const [{ hours, minutes, seconds }] = useCountdown({
    localTargetTimeId: STORAGE_KEYS.CREDIT_PACK_TIME,
    duration: HOURS,
    isLoop: true,
  })
  return (
    <p className={styles.end}>
      {i18n.get('Checkin_Expiresin_Text')}
      <FlipClock time={`${hours}:${minutes}:${seconds}`} />
    </p>
  )
}

/** The pack for those who create a lot. Who closes it is shown the small ones. */
export function LargePackOffer({ infoType }: ScreenParams[PopupId.AppCreditPackPopup]) {
  const { highFrequencyProductInfo: pack, onetimeProductList } = useCreditPackProducts({ location: infoType })
  // `pack` says how many credits there are and `price` what the store asks for them. Either may be
  // missing while the lists load.
  const price = onetimeProductList.find(({ key }) => key === pack?.product)
  // A ref and not state: it changes at once, so a second tap sees it even before the next render.
  const isLeaving = useRef(false)

  // The small packs are opened here and nowhere else in this component. After a purchase
  // afterCreditPack pops the popup directly, so a buyer isn't led on to them.
  async function leave() {
    if (isLeaving.current) return
    isLeaving.current = true
    // Awaited so that this popup is off the stack before the next one is put on it.
    await popStack(PopupId.AppCreditPackPopup)
    openStack(PopupId.AppLittleCreditPackPopup, { infoType })
  }

  // Clicks inside the card bubble up to this handler, too. Only for a click on the surrounding
  // area itself are `target` and `currentTarget` the same element.
  function leaveFromBeside({ target, currentTarget }: MouseEvent) {
    if (target === currentTarget) void leave()
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: the close button does the same.
    <div className={styles.beside} onClick={leaveFromBeside}>
      <section className={styles.card}>
        <PackHead
          picture={brandResources.image.Credit_Enough_SVip}
          title={i18n.get('CreditPack_High_Title')}
          onClose={leave}
        >
          {i18n.get('CreditPack_High_Content')}
        </PackHead>
        {pack && price ? (
          <div className={styles.coupon}>
            <div>
              <p className={styles.couponName}>{i18n.get('CreditPack_High_SpecialOffer_Text')}</p>
              <p className={styles.couponCredits}>
                <img src={brandResources.image.Power_24px} alt="" />
                <bdi>{formatNumber(pack.count)}</bdi>
              </p>
            </div>
            <bdi className={styles.couponPrice}>{priceText(price)}</bdi>
          </div>
        ) : (
          <PricesToCome />
        )}
        <OfferEnd />
        <BuyPackButton
          productInfo={price && pack}
          buttonText={i18n.get('CreditPack_UseThisPack_Button')}
          location={infoType}
        />
      </section>
    </div>
  )
}
