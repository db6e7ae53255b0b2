/*
 * Draws the sheet that sells small packs of credits: a head, the packs, and one button to buy.
 * `useCreditPackProducts` holds the choice and matches store prices to plans. A tap on a
 * `SmallPack` only sends its price back through `selectCreditPack`; the next render marks that
 * card and hands the matching product to `BuyPackButton`. While there are no packs to list,
 * `PricesToCome` stands in their place and the buy button stays below it.
 */
import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { priceText } from '#/domain/plans/store/storePriceText'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { Tag } from '#/ui-kit/feedback/Tag'
import { BuyPackButton } from './BuyPackButton'
import { PackHead } from './PackHead'
import { PricesToCome } from './PricesToCome'
import styles from './packs.module.css'
import { useCreditPackProducts } from './useCreditPackProducts'

/**
 * Goes to both the hook and the buy button, so that the view and the purchase name the same place.
 * The hook also compares with this value to report the small page and not the large one.
 */
const LOCATION = PaymentLocation.Credits_Pack_Retain

interface SmallPackProps {
  price: PlayPriceOption
  /**
   * Undefined if no plan has the price's key as its product; the number is then left blank.
   */
  credits: number | undefined
  /**
   * Follows the position in the list, not the choice: if only `cp_in_100` is on sale, it comes
   * first and bears the tag.
   */
  isFirst: boolean
  isSelected: boolean
  onSelect: () => void
}

function SmallPack({ price, credits, isFirst, isSelected, onSelect }: SmallPackProps) {
  return (
    <button
      type="button"
      aria-pressed={isSelected}
      className={classNames(styles.pack, isSelected && styles.selected)}
      onClick={onSelect}
    >
      {isFirst && <Tag className={styles.pick}>{i18n.get('Business_Most_Popular_Sign')}</Tag>}
      <span className={styles.packCredits}>
        <img src={brandResources.image.power_20_png} alt="" />
        <bdi>{credits}</bdi>
      </span>
      <bdi className={styles.packPrice}>{priceText(price)}</bdi>
    </button>
  )
}

/** A few credits, for those who need no more. */
export function SmallPacksOffer() {
  const { littleCreditPackList, selectedPack, selectedProductInfo, findPack, selectCreditPack } =
    useCreditPackProducts({ location: LOCATION })
  return (
    <div className={styles.sheet}>
      <PackHead
        picture={brandResources.image.Credit_Enough_Vip}
        className={styles.low}
        title={i18n.get('CreditPack_Little_Title')}
        onClose={() => popStack(PopupId.AppLittleCreditPackPopup)}
      >
        {i18n.get('CreditPack_Little_Content')}
      </PackHead>
      {littleCreditPackList.length > 0 ? (
        <div className={styles.packs}>
          {littleCreditPackList.map((price, at) => (
            <SmallPack
              key={price.key}
              price={price}
              credits={findPack(price.key)?.count}
              isFirst={at === 0}
              isSelected={price.key === selectedPack?.key}
              onSelect={() => selectCreditPack(price)}
            />
          ))}
        </div>
      ) : (
        <PricesToCome />
      )}
      <BuyPackButton
        productInfo={selectedProductInfo}
        buttonText={i18n.get('CreditPack_AddCredits_Button')}
        location={LOCATION}
      />
    </div>
  )
}
