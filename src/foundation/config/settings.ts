type SettingName =
  | 'VITE_BRAND'
  | 'VITE_ENVIRONMENT'
  | 'VITE_BUILD_TIME'
  | 'VITE_STORAGE_KEY'
  | 'VITE_STORAGE_VECTOR'
  | 'VITE_INSTALL_REFERRER_KEY'
  | 'VITE_STATIC_URL'
  | 'VITE_CLOUD_CONFIG_URL'
  | 'VITE_DATA_WAREHOUSE_URL'
  | 'VITE_ERROR_REPORT_URL'
  | 'VITE_REGION_PROBE_URL'
  | 'VITE_PLAY_STORE_URL'
  | 'VITE_APP_STORE_URL'
  | 'VITE_CARD_FORM_URL'
  | 'VITE_CARD_FORM_PRIVACY_URL'
  | 'VITE_API_DOCS_URL'
  | 'VITE_API_DOCS_URL_CHINESE'
  | 'VITE_INVOICE_SELLER'
  | 'VITE_PARTNERS'
  | 'VITE_PAYMENT_GUIDE_URL'
  | 'VITE_PAYMENT_GUIDE_URL_CHINA'
  | 'VITE_CONTEST_RESULTS_URL'
  | 'VITE_RANKING_RULES_URL'
  | 'VITE_ABOUT_US_URL'
  | 'VITE_CONTACT_US_URL'
  | 'VITE_WISH_LIST_URL'
  | 'VITE_INSTAGRAM_URL'
  | 'VITE_COMMUNITY_URL'
  | 'VITE_DESIGN_TOOL_URL'
  | 'VITE_FRAME_SCRIPT_URL'
  | 'VITE_FRAME_SCRIPT_INTEGRITY'
  | 'VITE_RANKING_FRAME_URL'
  | 'VITE_RANKING_FRAME_URL_CHINA'
  | 'VITE_RANKING_FRAME_URL_NARROW'
  | 'VITE_RANKING_FRAME_URL_NARROW_CHINA'
  | 'VITE_BUILDER_FRAME_URL'
  | 'VITE_BUILDER_FRAME_URL_CHINESE'
  | 'VITE_BUILDER_GUIDE_URL'
  | 'VITE_BUILDER_GUIDE_URL_CHINESE'
  | 'VITE_REMIX_GUIDE_URL'
  | 'VITE_REMIX_GUIDE_URL_CHINESE'
  | 'VITE_PROMPT_GUIDE_URL'
  | 'VITE_PROMPT_GUIDE_URL_CHINESE'
  | 'VITE_CREATOR_NOTES_URL'
  | 'VITE_CREATOR_NOTES_URL_CHINESE'
  | 'VITE_CONTENT_URL'
  | 'VITE_GOOGLE_CLIENT_ID'
  | 'VITE_GOOGLE_SIGN_IN_URL'
  | 'VITE_GOOGLE_TAG_URL'
  | 'VITE_GOOGLE_TAG_ID'
  | 'VITE_GOOGLE_CONVERSION_VISIT'
  | 'VITE_GOOGLE_CONVERSION_REGISTER'
  | 'VITE_GOOGLE_CONVERSION_SUBSCRIBE'
  | 'VITE_FACEBOOK_APP_ID'
  | 'VITE_FACEBOOK_PIXEL_URL'
  | 'VITE_FACEBOOK_PIXEL_ID'
  | 'VITE_COLLECT_EVENT_URL'
  | 'VITE_COLLECT_EVENT_APP_ID'
  | 'VITE_OTHER_USER_ID'
  | 'VITE_AI_VIDEO_LABEL_ID'
  | 'VITE_DRESS_UP_APP'
  | 'VITE_ID_PHOTO_APP'
  | 'VITE_CHAT_PICTURE_APP'
  | 'VITE_TEXT_TO_IMAGE_APP'
  | 'VITE_DEFAULT_STYLE'
  | 'VITE_WORKFLOW_STYLE'
  | 'VITE_DEFAULT_SOUND'

declare global {
  interface ImportMetaEnv extends Partial<Record<SettingName, string>> {}
}

// Each is written out in full: the build puts the value in its place.

/** The deployment's settings, from `.env`. An outside service without a setting stays off. */
export const settings = {
  /** The brand's folder, and its word in addresses. */
  brand: import.meta.env.VITE_BRAND ?? '',
  environment: import.meta.env.VITE_ENVIRONMENT ?? '',
  /** Filled by the build, as "2026-01-31 18:05". */
  buildTime: import.meta.env.VITE_BUILD_TIME ?? '',
  storageKey: import.meta.env.VITE_STORAGE_KEY ?? '',
  storageVector: import.meta.env.VITE_STORAGE_VECTOR ?? '',
  installReferrerKey: import.meta.env.VITE_INSTALL_REFERRER_KEY ?? '',
  staticUrl: import.meta.env.VITE_STATIC_URL ?? '',
  cloudConfigUrl: import.meta.env.VITE_CLOUD_CONFIG_URL ?? '',
  dataWarehouseUrl: import.meta.env.VITE_DATA_WAREHOUSE_URL ?? '',
  errorReportUrl: import.meta.env.VITE_ERROR_REPORT_URL ?? '',
  /** A small public picture that only loads where foreign services can be reached. */
  regionProbeUrl: import.meta.env.VITE_REGION_PROBE_URL ?? '',
  /** Where the apps are offered; without a page nobody is led to a store. */
  playStoreUrl: import.meta.env.VITE_PLAY_STORE_URL ?? '',
  appStoreUrl: import.meta.env.VITE_APP_STORE_URL ?? '',
  /** A script that draws the web payment provider's card form, and the provider's privacy page. */
  cardFormUrl: import.meta.env.VITE_CARD_FORM_URL ?? '',
  cardFormPrivacyUrl: import.meta.env.VITE_CARD_FORM_PRIVACY_URL ?? '',
  /** How the developer API works, for readers of Chinese and for all others. */
  apiDocs: {
    chinese: import.meta.env.VITE_API_DOCS_URL_CHINESE ?? '',
    others: import.meta.env.VITE_API_DOCS_URL ?? '',
  },
  /** Who sells the API: a name and an address, with "|" between their lines. Without it there are no invoices. */
  invoiceSeller: import.meta.env.VITE_INVOICE_SELLER ?? '',
  /** Whose logos stand on the developers' page: JSON text with the `name` and `logo` of each. */
  partners: import.meta.env.VITE_PARTNERS ?? '',
  /** A document on how to pay for the developer API. */
  paymentGuideUrl: import.meta.env.VITE_PAYMENT_GUIDE_URL ?? '',
  paymentGuideUrlChina: import.meta.env.VITE_PAYMENT_GUIDE_URL_CHINA ?? '',
  /** A document that names the winners of the creator contest. */
  contestResultsUrl: import.meta.env.VITE_CONTEST_RESULTS_URL ?? '',
  /** How the rankings come about. */
  rankingRulesUrl: import.meta.env.VITE_RANKING_RULES_URL ?? '',
  aboutUsUrl: import.meta.env.VITE_ABOUT_US_URL ?? '',
  contactUsUrl: import.meta.env.VITE_CONTACT_US_URL ?? '',
  /** Where people say what they miss. */
  wishListUrl: import.meta.env.VITE_WISH_LIST_URL ?? '',
  instagramUrl: import.meta.env.VITE_INSTAGRAM_URL ?? '',
  /** An invitation to the creators' chat. */
  communityUrl: import.meta.env.VITE_COMMUNITY_URL ?? '',
  /** A design service whose users have accounts here. */
  designToolUrl: import.meta.env.VITE_DESIGN_TOOL_URL ?? '',
  /** Defines the element that shows sections designed elsewhere. Nothing runs without the hash of what is to be run. */
  frameScript: {
    url: import.meta.env.VITE_FRAME_SCRIPT_URL ?? '',
    integrity: import.meta.env.VITE_FRAME_SCRIPT_INTEGRITY ?? '',
  },
  /** Those sections: below the rankings, for narrow windows and for wide ones, and the page that invites to build. */
  frames: {
    ranking: {
      narrow: {
        china: import.meta.env.VITE_RANKING_FRAME_URL_NARROW_CHINA ?? '',
        others: import.meta.env.VITE_RANKING_FRAME_URL_NARROW ?? '',
      },
      wide: {
        china: import.meta.env.VITE_RANKING_FRAME_URL_CHINA ?? '',
        others: import.meta.env.VITE_RANKING_FRAME_URL ?? '',
      },
    },
    builder: {
      chinese: import.meta.env.VITE_BUILDER_FRAME_URL_CHINESE ?? '',
      others: import.meta.env.VITE_BUILDER_FRAME_URL ?? '',
    },
  },
  /** Documents for creators, for readers of Chinese and for all others. */
  creatorGuides: {
    builder: {
      chinese: import.meta.env.VITE_BUILDER_GUIDE_URL_CHINESE ?? '',
      others: import.meta.env.VITE_BUILDER_GUIDE_URL ?? '',
    },
    remix: {
      chinese: import.meta.env.VITE_REMIX_GUIDE_URL_CHINESE ?? '',
      others: import.meta.env.VITE_REMIX_GUIDE_URL ?? '',
    },
    prompts: {
      chinese: import.meta.env.VITE_PROMPT_GUIDE_URL_CHINESE ?? '',
      others: import.meta.env.VITE_PROMPT_GUIDE_URL ?? '',
    },
    notes: {
      chinese: import.meta.env.VITE_CREATOR_NOTES_URL_CHINESE ?? '',
      others: import.meta.env.VITE_CREATOR_NOTES_URL ?? '',
    },
  },
  /** The host of the service that publishes articles; none for this site itself. */
  contentUrl: import.meta.env.VITE_CONTENT_URL ?? '',
  /** Credits for whoever signs up. Without them nobody is promised any. */
  signUpCredits: import.meta.env.VITE_SIGN_UP_CREDITS ?? '',
  googleClientId: import.meta.env.VITE_GOOGLE_CLIENT_ID ?? '',
  googleSignInUrl: import.meta.env.VITE_GOOGLE_SIGN_IN_URL ?? '',
  googleTagUrl: import.meta.env.VITE_GOOGLE_TAG_URL ?? '',
  googleTagId: import.meta.env.VITE_GOOGLE_TAG_ID ?? '',
  googleConversions: {
    visit: import.meta.env.VITE_GOOGLE_CONVERSION_VISIT ?? '',
    register: import.meta.env.VITE_GOOGLE_CONVERSION_REGISTER ?? '',
    subscribe: import.meta.env.VITE_GOOGLE_CONVERSION_SUBSCRIBE ?? '',
  },
  facebookAppId: import.meta.env.VITE_FACEBOOK_APP_ID ?? '',
  facebookPixelUrl: import.meta.env.VITE_FACEBOOK_PIXEL_URL ?? '',
  facebookPixelId: import.meta.env.VITE_FACEBOOK_PIXEL_ID ?? '',
  collectEventUrl: import.meta.env.VITE_COLLECT_EVENT_URL ?? '',
  collectEventAppId: import.meta.env.VITE_COLLECT_EVENT_APP_ID ?? '',
  /** The feed label whose apps make films. */
  aiVideoLabelId: import.meta.env.VITE_AI_VIDEO_LABEL_ID ?? '',
  /** The apps that make a result once more after the user's own wishes, by their short ids. */
  dressUpApp: import.meta.env.VITE_DRESS_UP_APP ?? '',
  idPhotoApp: import.meta.env.VITE_ID_PHOTO_APP ?? '',
  /** Makes the pictures that characters offer in chats. */
  chatPictureApp: import.meta.env.VITE_CHAT_PICTURE_APP ?? '',
  /** Makes a picture from words where an editor wants one. */
  textToImageApp: import.meta.env.VITE_TEXT_TO_IMAGE_APP ?? '',
  /** The style of a new app: JSON text with its `id`, `name`, `cover` and, unless it is SDXL, `sdVersion`. */
  defaultStyle: import.meta.env.VITE_DEFAULT_STYLE ?? '',
  /** The same for a workflow's new picture. */
  workflowStyle: import.meta.env.VITE_WORKFLOW_STYLE ?? '',
  /** The music of newly joined films: JSON text with its `id`, `name` and `filePath`. */
  defaultSound: import.meta.env.VITE_DEFAULT_SOUND ?? '',
  otherUserId: import.meta.env.VITE_OTHER_USER_ID ?? '',
}
