import type { ReactNode } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { PaywallReason } from '#/analytics/purchases/commercialTracking'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'

interface PaywallBenefit {
  title: string
  /** `number` is the limit that was reached. */
  explain: (number?: number) => ReactNode
  /** For members of Plus, who have this already. Empty where they are told nothing. */
  plusTitle: string
  plusExplain: () => ReactNode
}

const nothing = () => ''

/** Texts are looked up when they are read: the language may have changed. */
const benefit = (
  title: TextKey,
  explanation: TextKey,
  plusTitle?: TextKey,
  plusExplain: () => ReactNode = nothing,
): PaywallBenefit => ({
  get title() {
    return i18n.get(title)
  },
  explain: (number = 0) => i18n.getHtml(explanation, { number }),
  get plusTitle() {
    return plusTitle ? i18n.get(plusTitle) : ''
  },
  plusExplain,
})

/** What a plan adds, by what was locked. Paywalls list the benefits in this order. */
export const PAYWALL_BENEFITS: Readonly<Record<PaywallReason, PaywallBenefit>> = {
  [PaywallReason.NoWatermark]: benefit(
    'Commercial_Pricingpopup_Watermark_Title',
    'Commercial_Pricingpopup_Watermark_Explain',
    'Business_More_Credits',
  ),
  [PaywallReason.EnhanceImage]: benefit(
    'Commercial_Pricingpopup_Enhance_Title',
    'Commercial_Pricingpopup_Enhance_Explain',
    'Business_More_Credits',
  ),
  [PaywallReason.VipApp]: benefit(
    'Commercial_Pricing_Benifit_Unlimitedcreation',
    'Commercial_Limitperapp_Desc',
    'Business_More_Credits',
    () => i18n.get('Business_Pricing_Benifit_Unlimitedcredits_Desc_plus'),
  ),
  [PaywallReason.TaskPending]: benefit(
    'Business_Pending_Tasks_Title',
    'Business_Pending_Tasks_Text',
    'Business_Pending_Tasks_Title',
    () => {
      const number = useCreditsStore.getState().resultLimitConfig.standard ?? 0
      return i18n.get('Business_Pending_Tasks_Text_plus_V2', { number })
    },
  ),
  [PaywallReason.FaceSwapUpload]: benefit('Commercial_Custom_Face_Swap', 'Commercial_Custom_Face_Swap_Desc'),
  [PaywallReason.CutOutPro]: benefit('Commercial_Cutout_Background', 'Commercial_Cutout_Background_Desc'),
  [PaywallReason.DressUp]: benefit('Commercial_Dress_Up', 'Commercial_Dress_Up_Desc'),
  [PaywallReason.IDPhoto]: benefit('Studio_IDPhoto_Title', 'Commercial_ID_Photo_Desc'),
  [PaywallReason.Resolution]: benefit('Commercial_HD_Resolution_Title', 'Commercial_HD_Resolution_Desc'),
  [PaywallReason.PrivateMode]: benefit('Commercial_Private_Mode_Title1', 'Commercial_Private_Mode_Title2'),
  [PaywallReason.Result_Multiple]: benefit(
    'Commercial_Result_Multiple_Title',
    'Commercial_Result_Multiple_Desc',
  ),
}

/** Those that a paywall lists beside the one that was locked. */
export const MAIN_PAYWALL_REASONS = [
  PaywallReason.NoWatermark,
  PaywallReason.EnhanceImage,
  PaywallReason.VipApp,
  PaywallReason.TaskPending,
  PaywallReason.FaceSwapUpload,
]
/** Beside these, face swap isn't listed. */
export const STUDIO_PAYWALL_REASONS = [
  PaywallReason.CutOutPro,
  PaywallReason.DressUp,
  PaywallReason.IDPhoto,
  PaywallReason.Resolution,
  PaywallReason.PrivateMode,
]
