/*
 * Decides which album, if any, fits a result. A task without success gets none; then a background
 * source wins over the scene, and only dress-up and ID photo scenes pass through.
 */
import type { Result } from '#/domain/runs/model/readResult'
import { SourceType } from '#/domain/runs/model/taskTypes'
import { UserScene } from '#/foundation/api/userSceneApi'

export type AlbumScene = UserScene.DressUp | UserScene.IDPhoto
export type Album = AlbumScene | 'background'

/** What a finished result could be instead. */
export function albumOf({ userScene, sourceType, task }: Result): Album | undefined {
  if (!task.isSuccess) return undefined
  if (sourceType === SourceType.BACKGROUND) return 'background'
  return userScene === UserScene.DressUp || userScene === UserScene.IDPhoto ? userScene : undefined
}
