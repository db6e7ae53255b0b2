/*
 * Draws one button for each tier and marks the current one with aria-pressed. It keeps no state: a
 * tap only calls onChange, and the mark moves once the parent passes the new tier back.
 */
import { UserType } from '#/account/model/userType'
import { i18n } from '#/foundation/i18n/i18n'
import styles from './TierSwitch.module.css'
import { TIER_NAMES, type VipTier } from './vipBenefits'

const TIERS: VipTier[] = [UserType.STANDARD, UserType.PLUS]

interface TierSwitchProps {
  tier: VipTier
  onChange: (tier: VipTier) => void
}

/** The two plans of members: a tap shows the prices of the other one. */
export function TierSwitch({ tier, onChange }: TierSwitchProps) {
  return (
    <fieldset className={styles.switch} aria-label={i18n.get('Business_Member_Benefits')}>
      {TIERS.map(one => (
        <button key={one} type="button" aria-pressed={one === tier} onClick={() => onChange(one)}>
          {TIER_NAMES[one]}
        </button>
      ))}
    </fieldset>
  )
}
