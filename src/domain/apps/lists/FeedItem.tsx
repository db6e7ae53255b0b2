/*
 * Wraps a card in one element that serves two observers. `Seen` gets the exposure observer and the
 * data attributes that describe the app and its place; the effect signs the same element up for
 * video playback if the feed controls that.
 */
import { type ReactNode, useEffect, useRef } from 'react'
import type { ExposureObserver } from '#/analytics/exposure/createExposureObserver'
import { Seen } from '#/analytics/exposure/Seen'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { feedVideoAutoplay } from '#/ui-kit/media/feedVideoAutoplay'
import { sceneOf } from './useFeedExposure'

interface FeedItemProps {
  app: AppCardData
  /** In the list, from 1. */
  position: number
  observer: ExposureObserver | undefined
  /** The feed plays the card's video. */
  isVideoControlled?: boolean
  children: ReactNode
}

/** Tells the observers of a list what stands in this place. */
export function FeedItem({ app, position, observer, isVideoControlled, children }: FeedItemProps) {
  const ref = useRef<HTMLDivElement>(null)

  useEffect(() => {
    const element = ref.current
    if (!element || !isVideoControlled) return
    feedVideoAutoplay.observer.observe(element)
    // Uses the element kept from the start: by the time of the cleanup `ref.current` may already
    // be null.
    return () => feedVideoAutoplay.observer.unobserve(element)
  }, [isVideoControlled])

  return (
    <Seen
      ref={ref}
      observer={observer}
      data-id={app.resource.id}
      data-rec={app.resource.aiRecTraceInfo}
      data-scene={sceneOf(app)}
      data-idx={position}
      data-ability={getAbilityName(app)}
    >
      {children}
    </Seen>
  )
}
