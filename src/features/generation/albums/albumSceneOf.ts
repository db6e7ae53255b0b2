import type { TaskImage } from '#/domain/runs/tasks/useTaskList'
import { UserScene } from '#/foundation/api/userSceneApi'

export type AlbumScene = UserScene.DressUp | UserScene.IDPhoto

/** The kind of apps that a finished result can be made with again. */
export function albumSceneOf({ userScene, relatedTask }: TaskImage): AlbumScene | undefined {
  if (!relatedTask.isSuccess) return undefined
  return userScene === UserScene.DressUp || userScene === UserScene.IDPhoto ? userScene : undefined
}
