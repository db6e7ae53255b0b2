import { create } from 'zustand'
import { requestEvents } from '#/foundation/events/requestEvents'
import { MINUTE_MS } from '#/foundation/util/spans'

/** By how many minutes the server's clock is ahead of this device's. Answers take seconds, which don't count. */
const useServerLead = create<{ minutes: number }>()(() => ({ minutes: 0 }))

requestEvents.on('answered', ({ method, headers }) => {
  const serverTime = Date.parse(headers.get('date') ?? '')
  // The answer to a GET may have lain in the browser's cache.
  if (method === 'GET' || Number.isNaN(serverTime)) return
  useServerLead.setState({ minutes: Math.round((serverTime - Date.now()) / MINUTE_MS) })
})

/** When a moment that the server has named comes by the clock of this device, which may be wrong. */
export const useDeviceTime = (serverTime: number): number =>
  serverTime - useServerLead(({ minutes }) => minutes) * MINUTE_MS
