import { type ReactNode, useState } from 'react'
import { type TrackingParams, TrackingParamsContext, useTrackingParams } from './trackingParamsContext'

type Props = { value: TrackingParams; children: ReactNode }

/** Adds values to those of the views around. They are settled when the provider first renders. */
export function TrackingParamsProvider({ value, children }: Props) {
  const outer = useTrackingParams()
  const [merged] = useState(() => ({ ...outer, ...value }))
  return <TrackingParamsContext value={merged}>{children}</TrackingParamsContext>
}
