/*
 * Fixed values of one brand, such as its ids, hosts and form addresses; the install referrer key
 * alone comes from the deployment's settings.
 */
import { settings } from '#/foundation/config/settings'

export const VAVUZE_PRODUCT_PATH = 'lunor'
/**
 * Encoded once, when the module loads. btoa throws on characters beyond Latin-1.
 */
export const WATERMARK_BASE64 = btoa('https://static.lunor.example/assets/lunor/logo.svg')
export const WATERMARK_BASE64_TEST = btoa('https://static-test.lunor.example/assets/lunor/logo.svg')
export const VAVUZE_FACEBOOK_INSTALL_DECRYPT_SECRET = settings.installReferrerKey
export const VAVUZE_PRODUCT_ID = '10'
export const VAVUZE_HOME_PAGE_ID = '1'
export const FEEDBACK_QUESTIONNAIRE_URL = 'https://forms.lunor.example/feedback'
export const REPORT_FORM_URL = 'https://forms.lunor.example/report'
export const Vavuze_Contact_Email = 'hello@lunor.example'
export const CDN_HOST = ''
export const WEB_HOST = 'lunor.example'
