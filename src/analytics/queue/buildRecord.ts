import { vipStatusOf } from '#/account/model/userType'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { DeviceIdManager } from '#/analytics/visitor/DeviceIdManager'
import { USER_ORIGIN_CHANNEL, useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { getShortUUID, getUUID, randomId } from '#/analytics/visitor/visitorIds'
import { brandConfig } from '#/foundation/config/brandConfig'
import { platform } from '#/foundation/platform/platform'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { serverText } from '#/foundation/util/serverText'
import type { EventProperties, EventRecord, EventTheme } from './EventRecord'

/** They tie a visitor to the account that the visitor has just got. */
const ACTIONS_WITH_UNIQUE_ID = ['register', 'user_register', 'autologin']

/** Tablets count as "PC". */
function deviceType(): 'APP' | 'MOBILE' | 'PC' {
  if (!platform.isPhone) return 'PC'
  return platform.isInApp ? 'APP' : 'MOBILE'
}

/** The channel that an installation came through; browsers have none. */
function getUserVersion(): string {
  return platform.isInApp ? USER_ORIGIN_CHANNEL[useUserOriginStore.getState().userType] : 'non_app'
}

/** What every event tells of the app and its user. */
export function commonProperties() {
  return {
    app_version: localStorage.getItem(STORAGE_KEYS.APP_VERSION) ?? '',
    user_version: getUserVersion(),
    device_type: deviceType(),
    device_link_id: localStorage.getItem(STORAGE_KEYS.GOOGLE_AD_ID) ?? '',
    vip_status: vipStatusOf(useCreditsStore.getState()),
  }
}

/** The record of an event that happens now, on this page, to this user unless `extras` names another. */
export function buildRecord(
  theme: EventTheme,
  action: string,
  properties: EventProperties,
  extras: Partial<Pick<EventRecord, 'user_id' | 'count'>> = {},
): EventRecord {
  const userId = useUserStore.getState().getUserId()
  const time = Date.now()
  return {
    business_type: brandConfig.businessType,
    theme,
    action,
    distinct_id: randomId(),
    time,
    utc_time: serverText(time),
    user_id: userId,
    hrefUrl: window.location.href,
    device_id: DeviceIdManager.deviceId,
    uniqueId: userId && !ACTIONS_WITH_UNIQUE_ID.includes(action) ? '' : getShortUUID(),
    sessionId: getUUID(),
    ...extras,
    properties,
  }
}
