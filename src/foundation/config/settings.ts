type SettingName =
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
  | 'VITE_GOOGLE_CLIENT_ID'
  | 'VITE_GOOGLE_SIGN_IN_URL'
  | 'VITE_GOOGLE_TAG_URL'
  | 'VITE_GOOGLE_TAG_ID'
  | 'VITE_FACEBOOK_APP_ID'
  | 'VITE_FACEBOOK_PIXEL_URL'
  | 'VITE_FACEBOOK_PIXEL_ID'
  | 'VITE_COLLECT_EVENT_URL'
  | 'VITE_COLLECT_EVENT_APP_ID'

declare global {
  interface ImportMetaEnv extends Partial<Record<SettingName, string>> {}
}

const { env: values } = import.meta

/** The deployment's settings, from `.env`. An outside service without a setting stays off. */
export const settings = {
  environment: values.VITE_ENVIRONMENT ?? '',
  buildTime: values.VITE_BUILD_TIME ?? '',
  storageKey: values.VITE_STORAGE_KEY ?? '',
  storageVector: values.VITE_STORAGE_VECTOR ?? '',
  installReferrerKey: values.VITE_INSTALL_REFERRER_KEY ?? '',
  staticUrl: values.VITE_STATIC_URL ?? '',
  cloudConfigUrl: values.VITE_CLOUD_CONFIG_URL ?? '',
  dataWarehouseUrl: values.VITE_DATA_WAREHOUSE_URL ?? '',
  errorReportUrl: values.VITE_ERROR_REPORT_URL ?? '',
  /** A small public picture that only loads where foreign services can be reached. */
  regionProbeUrl: values.VITE_REGION_PROBE_URL ?? '',
  googleClientId: values.VITE_GOOGLE_CLIENT_ID ?? '',
  googleSignInUrl: values.VITE_GOOGLE_SIGN_IN_URL ?? '',
  googleTagUrl: values.VITE_GOOGLE_TAG_URL ?? '',
  googleTagId: values.VITE_GOOGLE_TAG_ID ?? '',
  facebookAppId: values.VITE_FACEBOOK_APP_ID ?? '',
  facebookPixelUrl: values.VITE_FACEBOOK_PIXEL_URL ?? '',
  facebookPixelId: values.VITE_FACEBOOK_PIXEL_ID ?? '',
  collectEventUrl: values.VITE_COLLECT_EVENT_URL ?? '',
  collectEventAppId: values.VITE_COLLECT_EVENT_APP_ID ?? '',
}
