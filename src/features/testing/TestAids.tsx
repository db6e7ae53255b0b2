/*
 * Puts the floating entry to the test tool on the page and starts the page recording. Outside
 * production it also reads the sample prices and adds the track view.
 */
import { useEffect } from 'react'
import { env } from '#/foundation/config/env'
import { DebugTrack } from './DebugTrack'
import { recordPage } from './pageConsole'
import { readSamplePrices } from './samplePrices'
import { TestToolEntry } from './TestToolEntry'

/** What lies over the page for testers. */
export default function TestAids() {
  useEffect(recordPage, [])
  useEffect(() => {
    if (!env.isProd) readSamplePrices()
  }, [])
  return (
    <>
      <TestToolEntry />
      {!env.isProd && <DebugTrack />}
    </>
  )
}
