import { env } from '#/foundation/config/env'
import { DebugTrack } from './DebugTrack'
import { TestToolEntry } from './TestToolEntry'

/** What lies over the page for testers. */
export default function TestAids() {
  return (
    <>
      <TestToolEntry />
      {!env.isProd && <DebugTrack />}
    </>
  )
}
