/*
 * Works out which environment the page runs in and, from that, its flags and addresses. The
 * environment's name picks an entry of `ENV_CONFIG` and decides `isProd`; the host app and the
 * brand then settle where static files come from. All of it is read once on import, so a later
 * change in `localStorage` shows only after a reload.
 */
import { hostBridge } from '#/foundation/platform/hostBridge'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { brandResources } from './brandResources'
import { settings } from './settings'

/** Names of the deployment environments. */
const EnvName = {
  tencent: 'orvo-tencent-test',
  zprod: 'orvo-tencent-zprod',
} as const
type EnvName = (typeof EnvName)[keyof typeof EnvName]

type EnvEntry = {
  ORVO_JS_URL: string
  ORVO_SERVER_URL: string
  ORVO_SOCKET_URL: string
  ORVO_STATIC_URL: string
  GOOGLE_CLIENT_ID: string
  ORVO_DATA_WAREHOUSE: string
  FACEBOOK_APP_ID: string
  CLOUD_CTRL_FALLBACK_URL: string
}

const { origin, host, protocol } = window.location
const socketOrigin = `${protocol === 'https:' ? 'wss' : 'ws'}://${host}`

// A deployment brings its own settings file, so both environments read the same names.
const deployment: EnvEntry = {
  ORVO_JS_URL: origin,
  ORVO_SERVER_URL: origin,
  ORVO_SOCKET_URL: socketOrigin,
  ORVO_STATIC_URL: settings.staticUrl || origin,
  GOOGLE_CLIENT_ID: settings.googleClientId,
  ORVO_DATA_WAREHOUSE: settings.dataWarehouseUrl,
  FACEBOOK_APP_ID: settings.facebookAppId,
  CLOUD_CTRL_FALLBACK_URL: settings.cloudConfigUrl,
}

const ENV_CONFIG: Record<EnvName, EnvEntry> = {
  [EnvName.tencent]: deployment,
  [EnvName.zprod]: deployment,
}

const builtFor = import.meta.env.PROD ? EnvName.zprod : EnvName.tencent
/**
 * A name in the settings beats the kind of build, but an unknown one is ignored. A production
 * build set to `orvo-tencent-test` therefore has `isProd` false and its developer tools on.
 */
const envName = Object.values(EnvName).find(name => name === settings.environment) ?? builtFor
const entry = ENV_CONFIG[envName]
const isProd = envName === EnvName.zprod
const isLocalDev = false

/**
 * All three must hold, otherwise static files come from the entry's address. The host app only has
 * to define `supportNewDomain`; its value isn't looked at.
 */
const usesBrandHost =
  isProd && brandResources.text.CDN_HOST !== '' && hostBridge.supportNewDomain !== undefined

/** Flags and addresses of this deployment, settled when the page loads. */
export const env = {
  isLocalDev,
  isProd,
  devToolsEnabled: !isProd || localStorage.getItem(STORAGE_KEYS.OPEN_DEV_TOOL_IN_PROD) === 'true',
  webDevToolEnabled: localStorage.getItem(STORAGE_KEYS.OPEN_WEB_DEV_TOOL) === 'true',
  /** The badge of the developer mode. */
  devModePanel: localStorage.getItem('ORVO_DEV_MODE') === '1',
  errorReportEnabled: !isLocalDev,
  staticBaseUrl: usesBrandHost ? `https://${brandResources.text.CDN_HOST}` : entry.ORVO_STATIC_URL,
  googleClientId: entry.GOOGLE_CLIENT_ID,
  dataWarehouseUrl: entry.ORVO_DATA_WAREHOUSE,
  facebookAppId: entry.FACEBOOK_APP_ID,
  cloudConfigUrl: entry.CLOUD_CTRL_FALLBACK_URL,
  socketUrl: isLocalDev ? entry.ORVO_SOCKET_URL : socketOrigin,
  serverUrl: entry.ORVO_SERVER_URL,
}
