import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import type { CreatorEvents } from '#/analytics/events/CreatorEvents'
import { tracker } from '#/analytics/tracker'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import { dataOf } from '#/foundation/api/dataOf'
import type { PublishBody } from '#/foundation/api/records/apps'
import type { Id, PublicationId } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { getCachedDominantColor, NO_COLOR } from '#/foundation/media/dominantColor'
import { sendOnce } from '#/foundation/state/sendOnce'
import { Toast } from '#/foundation/util/Toast'
import type { Draft, OpenApp } from './Draft'
import { OBSTACLE_TEXTS, publishObstacle } from './publishObstacle'
import { takeRunCounts } from './runCounts'
import { tellUnsaved } from './tellUnsaved'
import { findPublication, notePublishing } from './unheardPublishing'
import { versionWorks } from './versionWorks'

/** Nobody waits longer for the colour of a cover. */
const COLOR_MS = 2000

interface Publishing extends Pick<PublishBody, 'classify' | 'visibility'> {
  /** One of the present version's works. */
  cover: { id: Id; url: string }
  /** Publishes the cover as a post, too. */
  post?: PublishBody['postReq']
  /** What its report says of the editor. */
  facts: Omit<CreatorEvents['app_publish_success'], KnownFacts>
}
type KnownFacts = keyof ReturnType<typeof describe> | keyof ReturnType<typeof takeRunCounts> | 'publish_time'

/**
 * Saves the open app and publishes it. Nothing if it isn't ready for that: the user has been told. Fails when the server
 * refuses, or when nobody can say what became of it. From the server's yes on the app is published, whatever happens then.
 */
export async function publishApp<Content>(
  draft: Draft<Content>,
  { cover, post, facts, ...choices }: Publishing,
): Promise<PublicationId | undefined> {
  const { getState, setState } = draft
  const [isSaved, themeColor] = await Promise.all([draft.save(), findColor(cover.url)])
  if (!isSaved) {
    tellUnsaved(getState().saving)
    return undefined
  }
  // What has just been saved may be a new version.
  const { works, images } = versionWorks(getState())
  const isCoverThere = works.some(({ id }, at) => [id, images[at].imageId].includes(cover.id))
  const obstacle = publishObstacle(getState()) ?? (isCoverThere ? undefined : 'noWorks')
  if (obstacle) {
    Toast.info(i18n.get(OBSTACLE_TEXTS[obstacle]))
    return undefined
  }
  const { app } = getState()
  const report = { ...describe(draft, post !== undefined), ...facts }
  const body = {
    ...choices,
    appId: app.id,
    imageId: cover.id,
    publishPost: post !== undefined,
    postReq: post,
  }
  const setFirst = (isFirstPublish: boolean) => setState(state => ({ app: { ...state.app, isFirstPublish } }))
  // Until the server refuses, it may have said yes: whoever leaves the editor now must not delete the app.
  setFirst(false)
  let id: PublicationId
  try {
    id = await send(body, themeColor, app)
  } catch (error) {
    if (error instanceof Error) setFirst(app.isFirstPublish)
    throw error
  }
  // Also of somebody who has left the editor: these reports are what creators are measured by.
  tracker.action.app_publish_success({
    ...report,
    ...takeRunCounts(app.id),
    publish_time: new Date().toISOString(),
  })
  contentEvents.emit('appPublished')
  void useUserBehaviorStore.getState().fetchLevelCount(true)
  return id
}

function findColor(url: string): Promise<string> {
  const late = new Promise<string>(resolve => setTimeout(resolve, COLOR_MS, NO_COLOR))
  return Promise.race([getCachedDominantColor(url), late])
}

/** Where the answer gets lost, the server is asked whether the app can be seen as it was sent. */
async function send(
  body: Omit<PublishBody, 'themeColor'>,
  themeColor: string,
  { versionId, name }: OpenApp,
): Promise<PublicationId> {
  const publishing = { appId: body.appId, visibility: body.visibility, versionId }
  const forget = notePublishing(publishing)
  return sendOnce(
    ['publish', body, [versionId, name]],
    async () => dataOf(await appBuildApi.publishApplication({ ...body, themeColor })).id,
    () => findPublication(publishing),
  ).finally(forget)
}

/** The open app, and who publishes it, as events name them. */
function describe<Content>({ getState, kind }: Draft<Content>, is_publish_as_post: boolean) {
  const { app } = getState()
  return {
    appid: app.shortId,
    app_id: app.id,
    app_type: kind.type,
    is_first: app.isFirstPublish,
    is_publish_as_post,
    is_vip: useCreditsStore.getState().isVIP,
    fork_from_id: app.forkFromId,
    is_firstpublish: useUserBehaviorStore.getState().allCount === 0,
  }
}
