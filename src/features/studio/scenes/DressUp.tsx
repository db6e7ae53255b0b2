import { useEffect } from 'react'
import { tracker } from '#/analytics/tracker'
import { PhotoSceneCard } from './PhotoSceneCard'
import { ScenePage } from './ScenePage'
import { DRESS_UP } from './sceneKinds'

/** Clothes to try on: one photo, one tap. */
export function DressUp({ source = '' }: { source?: string }) {
  useEffect(() => {
    tracker.exposure.dressup_list_page_show({ source })
  }, [source])
  return <ScenePage kind={DRESS_UP} renderCard={item => <PhotoSceneCard item={item} kind={DRESS_UP} />} />
}
