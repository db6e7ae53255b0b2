/*
 * Fills the shared scene page with photo cards for clothes and reports that the page was shown.
 */
import { useEffect } from 'react'
import { tracker } from '#/analytics/tracker'
import { PhotoSceneCard } from './PhotoSceneCard'
import { ScenePage, type ScenePageParams } from './ScenePage'
import { DRESS_UP } from './sceneKinds'

/** Clothes to try on: one photo, one tap. */
export function DressUp({ source = '', labelId }: ScenePageParams) {
  // Runs after mounting and again if `source` changes; a missing source is reported as an empty
  // string.
  useEffect(() => {
    tracker.exposure.dressup_list_page_show({ source })
  }, [source])
  return (
    <ScenePage
      kind={DRESS_UP}
      labelId={labelId}
      renderCard={item => <PhotoSceneCard item={item} kind={DRESS_UP} />}
    />
  )
}
