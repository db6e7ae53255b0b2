import { PhotoSceneCard } from './PhotoSceneCard'
import { ScenePage, type ScenePageParams } from './ScenePage'
import { ID_PHOTO } from './sceneKinds'

/** Looks for an ID photo: one photo, one tap. */
export function IDPhoto({ labelId }: ScenePageParams) {
  return (
    <ScenePage
      kind={ID_PHOTO}
      labelId={labelId}
      renderCard={item => <PhotoSceneCard item={item} kind={ID_PHOTO} />}
    />
  )
}
