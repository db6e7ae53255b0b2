import { createContext, type ReactNode, use, useState } from 'react'

/** Where the views inside stand, for the events that they report. */
export type TrackingParams = {
  generatePlace?: 'detail' | 'direct' | 'half-direct' | 'comment'
  location?: string
  location1?: string
  location2?: string
  origin?: string
  chatbot_id?: string
  galleryId?: string
  topicId?: string
  /** The post whose app is run. */
  postId?: string
  app_source?: string
  commend_label?: string
  relatedResourceType?: string
  aiRecTraceInfo?: string
  inFactView?: boolean
  /** One of several pages that one swipes through. */
  isSlideView?: boolean
}

const TrackingParamsContext = createContext<TrackingParams>({})

export const useTrackingParams = () => use(TrackingParamsContext)

type Props = { value: TrackingParams; children: ReactNode }

/** Adds values to those of the views around. They are settled when the provider first renders. */
export function TrackingParamsProvider({ value, children }: Props) {
  const outer = useTrackingParams()
  const [merged] = useState(() => ({ ...outer, ...value }))
  return <TrackingParamsContext value={merged}>{children}</TrackingParamsContext>
}
