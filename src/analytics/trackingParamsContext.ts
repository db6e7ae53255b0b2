import { createContext, use } from 'react'

/** Where the views inside stand, for the events that they report. */
export type TrackingParams = {
  generatePlace?: 'detail' | 'direct'
  location?: string
  location1?: string
  location2?: string
  origin?: string
  chatbot_id?: string
  galleryId?: string
  relatedResourceType?: string
  aiRecTraceInfo?: string
  inFactView?: boolean
  isInjectRecent?: boolean
}

export const TrackingParamsContext = createContext<TrackingParams>({})

export const useTrackingParams = () => use(TrackingParamsContext)
