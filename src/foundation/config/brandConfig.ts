import { AppOrigin } from './appOriginEnums'
import { brandResources } from './brandResources'
import { env } from './env'

type BrandEntry = { appOrigin: AppOrigin; product: string; businessType: 'ORVO' }

const brand = (appOrigin: AppOrigin, product: string): BrandEntry => ({
  appOrigin,
  product,
  businessType: 'ORVO',
})

/** The branded Android apps by package id. */
export const BRAND_TABLE = {
  'app.teskel.art': brand(AppOrigin.TESKEL, 'Teskel'),
  'app.sorrel.art': brand(AppOrigin.SORREL, 'Sorrel'),
  'app.brisca.art': brand(AppOrigin.BRISCA, 'Brisca'),
  'app.ferro.art': brand(AppOrigin.FERRO, 'Ferro'),
  'app.wembra.art': brand(AppOrigin.WEMBRA, 'Wembra'),
  'app.lunor.art': brand(AppOrigin.LUNOR, 'Lunor'),
  'app.quillo.art': brand(AppOrigin.QUILLO, 'Quillo'),
  'app.duomira.art': brand(AppOrigin.DUOMIRA, 'Duomira'),
  'app.kestra.art': brand(AppOrigin.KESTRA, 'Kestra'),
  'app.orvo.art': brand(AppOrigin.ORVO, 'orvo'),
  'app.vexil.art': brand(AppOrigin.VEXIL, 'Vexil'),
  'app.olvane.art': brand(AppOrigin.OLVANE, 'Olvane'),
  'app.zaffo.art': brand(AppOrigin.ZAFFO, 'Zaffo'),
  'app.mirevo.art': brand(AppOrigin.MIREVO, 'Mirevo'),
  'app.gorvin.art': brand(AppOrigin.GORVIN, 'Gorvin'),
  'app.tavero.art': brand(AppOrigin.TAVERO, 'Tavero'),
  'app.nimbra.art': brand(AppOrigin.NIMBRA, 'Nimbra'),
}

const currentPackage: keyof typeof BRAND_TABLE = 'app.lunor.art'
const { appOrigin, product, businessType } = BRAND_TABLE[currentPackage]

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
