/*
 * Explains one plan benefit in a dialog, with title, text and picture looked up by the benefit's
 * type.
 */
import type { BenefitType } from '#/foundation/api/records/plans'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import styles from './dialogs.module.css'
import enhance from './pictures/enhance.svg?url'
import noWatermark from './pictures/noWatermark.svg?url'
import vipApp from './pictures/vipApp.svg?url'

type Explanation = { title: TextKey; text: TextKey; picture: string }

/**
 * Stands apart from the table because it is also the fallback for types that have no entry there.
 */
const SHARPER: Explanation = {
  title: 'Commercial_Pricing_Benifit_Enhance',
  text: 'ResultPage_Enhance_Tooltip',
  picture: enhance,
}
const EXPLANATIONS: Partial<Record<BenefitType, Explanation>> = {
  NO_WATERMARK: {
    title: 'Commercial_Watermark_Title',
    text: 'Commercial_Watermark_Explain',
    picture: noWatermark,
  },
  FEATURE_APP: {
    title: 'Commercial_Pricing_Moresurpriseapps_Text',
    text: 'Commercial_Pricing_Unlockmoresurpriseapps_Text',
    picture: vipApp,
  },
}

/** What one benefit of a plan means, in a picture and a sentence. */
export function PricingPageImageGallery({ type }: { type: BenefitType }) {
  // IMAGE_ENHANCEMENT has no entry of its own and gets its explanation through this fallback. So
  // would a new type: give it an entry before a card offers to explain it, or the dialog speaks of
  // enhancement.
  const { title, text, picture } = EXPLANATIONS[type] ?? SHARPER
  return (
    <DialogContent
      className={styles.dialog}
      picture={<img src={picture} alt="" className={styles.picture} />}
      title={i18n.get(title)}
    >
      {i18n.get(text)}
    </DialogContent>
  )
}
