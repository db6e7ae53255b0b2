/*
 * Passes tracking values down the component tree, so that a view can read where it stands without
 * getting them as props.
 */
import { createContext, use } from 'react'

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
  app_source?: string
  commend_label?: string
  relatedResourceType?: string
  aiRecTraceInfo?: string
  inFactView?: boolean
  isInjectRecent?: boolean
}

/**
 * Without a provider above, readers get this empty object, so fields can be read without a check.
 */
export const TrackingParamsContext = createContext<TrackingParams>({})

export const useTrackingParams = () => use(TrackingParamsContext)
