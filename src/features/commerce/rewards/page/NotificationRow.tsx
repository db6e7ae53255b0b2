/*
 * Offers a switch that opens the phone's notification settings. The row asks for the current state
 * when it mounts, and vanishes once the store says that notifications are on.
 */
import { useEffect, useId } from 'react'
import { tracker } from '#/analytics/tracker'
import { useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { i18n } from '#/foundation/i18n/i18n'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { Switch } from '#/ui-kit/controls/Switch'
import cards from './cards.module.css'

function openSettings(): void {
  tracker.action.push_button_click({ locaiton: 'check_in_page' })
  // The optional call makes a tap do nothing where the host has no such method.
  hostBridge.openNotificationSettings?.()
}

/** Leads to the phone's settings while notifications are off there. Whoever comes back from them is asked anew. */
export function NotificationRow() {
  const switchId = useId()
  const isOn = useUserOriginStore(state => state.areNotificationsEnabled)
  useEffect(() => void useUserOriginStore.getState().checkAreNotificationsEnabled(), [])
  // A host that can't tell whether notifications are on gets no row, since the switch would then
  // claim "off" without knowing. That is also why the switch can be fixed at unchecked: whenever
  // it is visible, the store holds no "on".
  if (isOn || !platform.bridgeCapabilities.isGetNotificationsEnabledAvailable) return null
  return (
    <label htmlFor={switchId} className={cards.row}>
      <Switch id={switchId} checked={false} onChange={openSettings} />
      {i18n.get('Push_guide_button_text')}
    </label>
  )
}
