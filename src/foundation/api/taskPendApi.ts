/*
 * Asks the server about the user's pending tasks, marks them read or deletes them, and fetches
 * styles similar to an app's. Nothing is kept here, so a caller that shows the list or the unread
 * number must update it after a change.
 */
import { brandConfig } from '#/foundation/config/brandConfig'
import { httpClient } from '#/foundation/net/httpClient'
import type { ApplicationId, Id } from './records/common'
import type { SimilarStyles, Task } from './records/tasks'
import type { PageReply, Reply } from './reply'

/** The user's tasks: waiting, running and just finished. */
export const taskPendApi = {
  getTaskEntranceInfo: (): Reply<{ unReadNum: number; latestNonWaitTask: Task | null }> =>
    httpClient.get({ url: '/api/resources/v1/task/task-pend/entrance-info' }),

  getPendingTaskList: (lastValue?: string): PageReply<Task> =>
    httpClient.get({
      url: '/api/resources/v1/task/task-pend/list',
      data: { lastValue, appOrigin: brandConfig.appOrigin },
    }),

  getSimilarStyleRecommend: (appId: ApplicationId): Reply<SimilarStyles> =>
    httpClient.get({
      url: '/api/resources/v2/images/generate-similar-style-recommend',
      data: { appId },
    }),

  markTasksRead: (taskIds: Id[]): Reply =>
    httpClient.patch({ url: '/api/resources/v1/task/task-pend/batchToRead', data: { taskIds } }),

  // Takes one id or a list: `[taskIds].flat()` makes `['a']` of `'a'`, and `['a', 'b']` stays as
  // it is. `keepalive` asks that the request may outlast the page.
  deletePendingTasks: (taskIds: Id | Id[]): Reply =>
    httpClient.post({
      url: '/api/resources/v1/task/task-pend/delete',
      data: { taskIds: [taskIds].flat() },
      config: { keepalive: true },
    }),
}
