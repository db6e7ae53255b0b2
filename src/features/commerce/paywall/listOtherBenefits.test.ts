// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { PaywallReason } from '#/analytics/purchases/commercialTracking'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { listOtherBenefits } from './listOtherBenefits'

const { NoWatermark, EnhanceImage, CutOutPro } = PaywallReason
/**
 * Taken from the translations that the test loads, so a new wording in English doesn't break the
 * comparison.
 */
const watermark = english.Commercial_Pricingpopup_Watermark_Title
const enhance = english.Commercial_Pricingpopup_Enhance_Title
const faceSwap = english.Commercial_Custom_Face_Swap

it.each([
  [NoWatermark, [enhance, faceSwap], [watermark]],
  [EnhanceImage, [watermark, faceSwap], [enhance]],
  // Tools of the studio have faces of their own.
  [CutOutPro, [watermark, enhance], [faceSwap]],
])('beside %s stand the other benefits', (reason, named, left) => {
  i18n.init('en-US', english)
  const benefits = listOtherBenefits(reason)
  expect(benefits).toEqual(expect.arrayContaining(named))
  // arrayContaining matches when all the listed titles are present, so its negation proves a title
  // absent only while `left` holds a single one. Give each further title a check of its own.
  expect(benefits).not.toEqual(expect.arrayContaining(left))
  expect(benefits).toHaveLength(4)
})
