/*
 * Shows the signed-in user's plan as a banner, with a button that opens the purchase popup when a
 * better plan can be had. The credits store decides three things apart from each other: whether
 * the banner appears, whether it has a button, and whether a plan has run out. The look and the
 * words come from a table by user type, except that a plan that has run out takes the place of the
 * table's entry.
 */
import { UserType } from '#/account/model/userType'
import { useCreditsStore, useUserType } from '#/account/useCreditsStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { platform } from '#/foundation/platform/platform'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import freeGround from '#brand/Personal_Free_Card_Bg.svg'
import freeStar from '#brand/Personal_Free_Card_Icon.svg'
import trialGround from '#brand/Personal_Free_Vip_Card_Bg.svg'
import trialStar from '#brand/Personal_Limited_Free_Star.svg'
import plusStar from '#brand/Personal_Plus_Start.svg'
import plusGround from '#brand/Personal_Plus_Vip_Card_Bg.svg'
import standardGround from '#brand/Personal_Stand_Vip_Card_Bg.svg'
import standardStar from '#brand/Personal_Standard_Start.svg'
import styles from './ProfileMembershipCard.module.css'

interface Card {
  /** The moon on it grows with the plan. */
  ground: string
  icon: string
  text: TextKey
  action: TextKey
}

/**
 * The base of the other cards, which spread it or a card made from it and replace only what
 * differs. A trial therefore keeps the star and the subscribe action from here.
 */
const FREE: Card = {
  ground: freeGround,
  icon: freeStar,
  text: 'Svip_Banner_Standard_Subscribe_Tip',
  action: 'CreditsPlan_Subscribe_Action',
}
const EXPIRED: Card = {
  ...FREE,
  text: 'Profile_Card_Subscribe_Expired_Text',
  action: 'CreditsPlan_Renew_Action',
}
const TRIAL: Card = {
  ...FREE,
  ground: trialGround,
  text: 'Profile_Card_Free_Trial_Text',
}
const PREMIUM: Card = {
  ...FREE,
  ground: standardGround,
  text: 'Profile_Card_Subscribe_Text',
  action: 'CreditsPlan_Upgrade_Action',
}

/**
 * The record type demands an entry for each user type, so a new type does not compile until it has
 * a card. The table is built once, when the module loads, and that is when the text of the
 * standard plan is chosen.
 */
const CARDS: Record<UserType, Card> = {
  [UserType.FREE]: FREE,
  [UserType.WHITELIST]: FREE,
  [UserType.FREEVIP]: TRIAL,
  [UserType.LIMITED_FREEVIP]: { ...TRIAL, icon: trialStar },
  [UserType.BASIC]: PREMIUM,
  [UserType.PREMIUM]: PREMIUM,
  [UserType.STANDARD]: {
    ...PREMIUM,
    icon: standardStar,
    text: platform.bridgeCapabilities.isCreditPackAvailable
      ? 'CreditPack_Svip_Banner_Standard_Active_Tip'
      : 'Svip_Banner_Standard_Active_Tip',
  },
  [UserType.PLUS]: {
    ...PREMIUM,
    ground: plusGround,
    icon: plusStar,
    text: 'Svip_Banner_Plus_Active_Tip',
  },
}

/** Which plan the user has. Leads to a better one where there is one. */
export function ProfileMembershipCard() {
  const { userType } = useUserType()
  const isShown = useCreditsStore(state => state.isKnown && state.showBannerInProfile())
  const canUpgrade = useCreditsStore(state => state.canUpgrade())
  // A current plan, paid or free, outweighs an old one. The old one counts only with a bill
  // interval: an ended monthly plan gives the renew card, a record without an interval leaves the
  // card of the user type.
  const isExpired = useCreditsStore(
    ({ isVIP, isFreeVIP, currentBilling }) =>
      !isVIP && !isFreeVIP && Boolean(currentBilling.lastExpiredSubscription?.billInterval),
  )
  // Stands below the hooks, because React needs the same hooks in each render, whether the card is
  // shown or not.
  if (!isShown) return null

  const { ground, icon, text, action } = isExpired ? EXPIRED : CARDS[userType]
  // Follows the same choice as the card, so a purchase that begins at the renew button is told
  // apart from an upgrade.
  const location = isExpired ? PaymentLocation.ProfileRenew : PaymentLocation.upgrade
  return (
    <section className={styles.card} style={{ backgroundImage: `url("${ground}")` }}>
      <div className={styles.words}>
        <img src={icon} alt="" className={styles.icon} />
        <p>{i18n.get(text)}</p>
      </div>
      {canUpgrade && (
        <Button
          type="gold"
          size="small"
          className={classNames(TrackClickClass.SUBSCRIBE_UPGRADE, styles.action)}
          onClick={() => openPurchasePopup(location)}
        >
          {i18n.get(action)}
        </Button>
      )}
    </section>
  )
}
