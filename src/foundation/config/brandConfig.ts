import { brandResources } from './brandResources'
import { currentBrand } from './currentBrand'
import { env } from './env'

const { currentPackage, appOrigin, product, businessType } = currentBrand

/** The brand that this build serves. */
export const brandConfig = {
  currentPackage,
  appOrigin,
  productName: product,
  /** Selects the brand's entry of the remote configuration. */
  productKey: product.toLowerCase(),
  businessType,
  desktopShellEnabled: false,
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
