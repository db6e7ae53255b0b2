/*
 * Turns a press into a remix and tells the screen while it runs. The flag rises only once
 * `requireLogin` calls back, and falls after a failed fork too, since `startRemix` catches that.
 */
import { useState } from 'react'
import { requireLogin } from '#/account/requireLogin'
import type { Publication } from '#/foundation/api/records/apps'
import { type RemixStart, startRemix } from './startRemix'

/** A press that begins a remix; guests sign in first. */
export function useStartRemix(app: Publication, start: RemixStart) {
  const [isStarting, setIsStarting] = useState(false)

  function press(): void {
    requireLogin('none', async () => {
      setIsStarting(true)
      await startRemix(app, start)
      setIsStarting(false)
    })
  }

  return { isStarting, press }
}
