/*
 * Lists the templates of a studio tool, draws random ones and starts a generation from a picture.
 * The `UserScene` numbers go to the server as they are, while `userSceneNames` turns them into
 * words for events; as a full `Record`, it makes the compiler ask for a name when a scene is
 * added.
 */
import { httpClient } from '#/foundation/net/httpClient'
import { path } from './path'
import type { Application, UserSceneItem } from './records/apps'
import type { Id, PageQuery } from './records/common'
import type { ListReply, PageReply, Reply } from './reply'

/** Which tool of the studio an app belongs to. */
export enum UserScene {
  Emoji = 10,
  IDPhoto = 11,
  CREATOR = 30,
  DressUp = 31,
  Activity = 40,
}

/** As events name the scenes. */
export const userSceneNames: Record<UserScene, string> = {
  [UserScene.Emoji]: 'emoji',
  [UserScene.IDPhoto]: 'id_photo',
  [UserScene.DressUp]: 'dress_up',
  [UserScene.CREATOR]: 'creator',
  [UserScene.Activity]: 'activity',
}

/**
 * Gives `dress_up` for an app with `userScene` 31, and undefined without an app or for a number
 * that the enum lacks. The cast only satisfies the compiler and checks nothing.
 */
export function userSceneName(app?: Pick<Application, 'userScene'>): string | undefined {
  return userSceneNames[app?.userScene as UserScene]
}

export const userSceneApi = {
  // An empty `lastValue` is dropped, but an empty `labelId` is passed on as it is. Aborting
  // `controller` cancels the request through its signal.
  getUserSceneList: (
    {
      pageSize = 20,
      lastValue,
      ...query
    }: PageQuery & {
      scene: UserScene
      labelId?: Id | ''
      ruleType?: string
      lastDataSourceCode?: string
    },
    controller?: AbortController,
  ): PageReply<UserSceneItem> =>
    httpClient.get({
      url: '/api/resources/v1/user-scene',
      data: { pageSize, lastValue: lastValue || undefined, ...query },
      config: { signal: controller?.signal },
    }),

  getRandomTemplate: (scene: UserScene): ListReply<UserSceneItem> =>
    httpClient.get({ url: '/api/resources/v1/user-scene/random', data: { scene } }),

  compositeGenerate({
    id,
    file,
    md5 = '',
    width = 0,
    height = 0,
  }: {
    id: Id
    file?: File
    md5?: string
    width?: number
    height?: number
  }): Reply {
    // Form fields are text, hence `String`. Without a file the `file` field is missing altogether,
    // while the others still go out as `''`, `0` and `0`.
    const form = new FormData()
    if (file) form.append('file', file)
    form.append('md5', md5)
    form.append('width', String(width))
    form.append('height', String(height))
    return httpClient.post({ url: path`/api/resources/v1/images/${id}/composite-generate`, data: form })
  },
}
