import { atomicPowerApi } from '#/foundation/api/atomicPowerApi'
import type { UserSceneItem } from '#/foundation/api/records/apps'
import type { Id, Path } from '#/foundation/api/records/common'
import { UserScene, userSceneApi } from '#/foundation/api/userSceneApi'
import { createLabelledList } from './createLabelledList'

/** The scenes whose apps stand in lists of their own. */
export type ListedScene = UserScene.Emoji | UserScene.IDPhoto | UserScene.DressUp

/** The server's numbers for the labels of each list. */
const LABELS = { [UserScene.Emoji]: 10, [UserScene.IDPhoto]: 12, [UserScene.DressUp]: 31 }
const BACKGROUND_LABELS = 11

/** The apps of one scene, by label. */
export const createSceneList = (scene: ListedScene) =>
  createLabelledList<UserSceneItem>({
    labelRelationType: LABELS[scene],
    request: ({ source, ...query }) =>
      userSceneApi.getUserSceneList({
        scene,
        ...query,
        ...(scene === UserScene.Emoji && { ruleType: 'USER', lastDataSourceCode: source }),
      }),
  })

/** A ready background: a path below the static files. */
export interface BackgroundTemplate {
  id: Id
  image: Path
}

export const createBackgroundList = () =>
  createLabelledList<BackgroundTemplate>({
    labelRelationType: BACKGROUND_LABELS,
    request: ({ source, ...query }) => atomicPowerApi.BackgroundTemplate(query),
  })

export type BackgroundList = ReturnType<typeof createBackgroundList>
