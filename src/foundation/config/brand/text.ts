/*
 * Gives the brand's texts and addresses their exported names, from `brand.json` and, for two of
 * them, from `settings`.
 */
import { settings } from '#/foundation/config/settings'
import {
  cdnHost,
  email,
  feedbackForm,
  homePageId,
  productId,
  reportForm,
  testWatermark,
  watermark,
  webHost,
} from '#brand/brand.json'

export const VAVUZE_PRODUCT_PATH = settings.brand
/**
 * `btoa` runs while the module loads and throws on characters beyond Latin-1, so both watermark
 * texts must keep to that range.
 */
export const WATERMARK_BASE64 = btoa(watermark)
export const WATERMARK_BASE64_TEST = btoa(testWatermark)
export const VAVUZE_FACEBOOK_INSTALL_DECRYPT_SECRET = settings.installReferrerKey
export const VAVUZE_PRODUCT_ID = productId
export const VAVUZE_HOME_PAGE_ID = homePageId
export const FEEDBACK_QUESTIONNAIRE_URL = feedbackForm
export const REPORT_FORM_URL = reportForm
export const Vavuze_Contact_Email = email
export const CDN_HOST = cdnHost
export const WEB_HOST = webHost
