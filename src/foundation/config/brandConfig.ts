import { appOrigin, name, packageId } from '#brand/brand.json'
import { brandResources } from './brandResources'
import { env } from './env'

declare global {
  interface Window {
    desktopShellEnabled?: boolean
  }
}

/** The brand that this build serves. */
export const brandConfig = {
  currentPackage: packageId,
  appOrigin,
  productName: name,
  /** Selects the brand's entry of the remote configuration. */
  productKey: name.toLowerCase(),
  businessType: 'ORVO',
  /** The page says so before the client starts: one build serves both layouts. */
  desktopShellEnabled: window.desktopShellEnabled === true,
  brandPath: brandResources.text.VAVUZE_PRODUCT_PATH,
  brandRoute: `/${brandResources.text.VAVUZE_PRODUCT_PATH}`,
  /** The watermark picture's address in Base64, as picture addresses carry it. */
  watermarkImage: env.isProd
    ? brandResources.text.WATERMARK_BASE64
    : brandResources.text.WATERMARK_BASE64_TEST,
  installReferrerKey: brandResources.text.VAVUZE_FACEBOOK_INSTALL_DECRYPT_SECRET,
  feedbackQuestionnaireUrl: brandResources.text.FEEDBACK_QUESTIONNAIRE_URL,
  appIcon: brandResources.image.APP_ICON,
  productId: Number(brandResources.text.VAVUZE_PRODUCT_ID),
  homePageId: Number(brandResources.text.VAVUZE_HOME_PAGE_ID),
  /** The form that reports content, with the names of the fields it can be opened with. */
  reportForm: {
    url: brandResources.text.REPORT_FORM_URL,
    content: 'entry.1001',
    resourceUrl: 'entry.1002',
    userId: 'entry.1003',
  },
}
