import { LOCALES, type Locale } from '#/foundation/i18n/locales'
import { settings } from './settings'

const BRAND_FOLDER = '../../../web_offline/assets/lunor'
const brandFiles = import.meta.glob<string>('../../../web_offline/assets/lunor/*.svg', {
  eager: true,
  import: 'default',
  query: '?url&no-inline',
})

const IMAGE_KEYS = [
  'Pemby_App_Empty',
  'Pemby_Comment_Empty',
  'Pemby_Liked_Empty',
  'Pemby_Message_Empty',
  'Pemby_Network_Error',
  'Pemby_Post_Empty',
  'Pemby_Search_Empty',
  'Pemby_Task_Empty',
  'Pemby_Task_Fail',
  'Pemby_Task_Nsfw',
  'Pemby_Topic_Not_Found',
  'Like_Background',
  'Last_Reward_Credit',
  'Daily_Check_Credit_1',
  'Daily_Check_Credit_Fast',
  'Daily_Check_Enhance',
  'Daily_Check_Unlimited',
  'Daily_Check_Video',
  'Subscribe_Premium_bg',
  'Svip_Entrance_bg',
  'Daily_Check_Bg',
  'Daily_Check_Bg_Icon',
  'Daily_Check_Reward_Daily',
  'Daily_Check_Reward_User',
  'Daily_Check_Reward_Invite',
  'Daily_Check_Reward_Rate',
  'Daily_Check_Reward_System',
  'Daily_Check_Reward_startup',
  'Daily_Check_Reward_standard',
  'Daily_Check_Reward_plus',
  'Daily_Check_Reward_gift_withdraw',
  'Personal_Free_Card_Icon',
  'Personal_Limited_Free_Star',
  'Personal_Standard_Start',
  'Personal_Plus_Start',
  'Personal_Free_Card_Bg',
  'Personal_Free_Vip_Card_Bg',
  'Personal_Stand_Vip_Card_Bg',
  'Personal_Plus_Vip_Card_Bg',
  'OldUserPayGuide_Bg',
  'Power_24px',
  'Half_Screen_Standard_Bg',
  'Half_Screen_Plus_Bg',
  'Daily_Check_Last_Fast_Bg',
  'Limit_Count_Vip_Icon',
  'Limit_Count_Vip_Bg',
  'Limit_Detail_Vip_Icon',
  'Limit_Detail_Vip_Bg',
  'Credit_Enough_Vip',
  'Credit_Enough_SVip',
  'APP_ICON',
  'PaidRetention_Left_Bg',
  'PaidRetention_Right_Bg',
  'FiveRate_Background',
  'power_20_png',
  'PurchasePageOnboarding_Background',
  'AppPurchasePageSVIP_Background',
  'Guide_Banner_Coin',
  'Remix_Image_Update_Bg',
  'Remix_Video_Update_Bg',
  'Daily_Checkin_Missed_1',
  'Daily_Checkin_Lightning',
  'Daily_Check_Credit_3',
  'Daily_Checkin_Missed_3',
] as const
const I18N_IMAGE_KEYS = ['Daily_Check_Top', 'PaidRetention_Top'] as const

export type BrandImageKey = (typeof IMAGE_KEYS)[number]
export type BrandI18nImageKey = (typeof I18N_IMAGE_KEYS)[number]

/** The address of one of the brand's pictures by its file name. */
export const brandPictureUrl = (name: string): string => brandFiles[`${BRAND_FOLDER}/${name}.svg`] ?? ''

// These pictures hold no words, so every language shares them.
const imageUrlByLocale = (key: string) =>
  Object.fromEntries(LOCALES.map(locale => [locale, brandPictureUrl(key)])) as Record<Locale, string>

/** All that differs between the brands, besides the origin code. The brand's inline art is in `brandArt.ts`. */
export const brandResources = {
  image: Object.fromEntries(IMAGE_KEYS.map(key => [key, brandPictureUrl(key)])) as Record<
    BrandImageKey,
    string
  >,
  i18nImage: Object.fromEntries(I18N_IMAGE_KEYS.map(key => [key, imageUrlByLocale(key)])) as Record<
    BrandI18nImageKey,
    Record<Locale, string>
  >,
  text: {
    VAVUZE_PRODUCT_PATH: 'lunor',
    WATERMARK_BASE64: btoa('https://static.lunor.example/assets/lunor/logo.svg'),
    WATERMARK_BASE64_TEST: btoa('https://static-test.lunor.example/assets/lunor/logo.svg'),
    VAVUZE_FACEBOOK_INSTALL_DECRYPT_SECRET: settings.installReferrerKey,
    VAVUZE_PRODUCT_ID: '10',
    VAVUZE_HOME_PAGE_ID: '1',
    FEEDBACK_QUESTIONNAIRE_URL: 'https://forms.lunor.example/feedback',
    REPORT_FORM_URL: 'https://forms.lunor.example/report',
    Vavuze_Contact_Email: 'hello@lunor.example',
    Google_Holder_Name: 'Lunor',
    CDN_HOST: '',
    WEB_HOST: 'lunor.example',
  },
}
