import { TouristLoginStatus, useUserStore } from '#/account/useUserStore'
import { tracker } from './tracker'

/** The host has no id for this device, so there can be no guest. */
export function onDeviceIdError(message: string): void {
  useUserStore.setState({ touristLoginStatus: TouristLoginStatus.DeviceIdError })
  tracker.action.device_id_failed({ error_message: message })
}
