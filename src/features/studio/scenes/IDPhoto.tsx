import { PhotoSceneCard } from './PhotoSceneCard'
import { ScenePage } from './ScenePage'
import { ID_PHOTO } from './sceneKinds'

/** Looks for an ID photo: one photo, one tap. */
export function IDPhoto() {
  return <ScenePage kind={ID_PHOTO} renderCard={item => <PhotoSceneCard item={item} kind={ID_PHOTO} />} />
}
