import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { ANYONE, ONLY_ME } from '#/domain/apps/model/appAudience'
import { getUserLevel } from '#/domain/apps/remix/getUserLevel'
import { filterFacts } from '#/domain/build/appFacts'
import { useBuildStore } from '#/domain/build/useBuildStore'
import { findItem } from '#/domain/forms/model/FormItem'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import { dataOf } from '#/foundation/api/dataOf'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { PublishBody } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { LogCategory, logger } from '#/foundation/log/logger'
import { getCachedDominantColor, NO_COLOR } from '#/foundation/media/dominantColor'
import { sendOnce } from '#/foundation/state/sendOnce'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { CONSUME_COUNT, FREE_COUNT, GENERATE_SUCCESS_COUNT } from '#/foundation/storage/sessionKeys'
import { PERMISSIONS, type Permission } from './permissions'
import { showPublished } from './showPublished'

/** Nobody waits longer for the colour of a cover. */
const COLOR_MS = 2000

interface Publishing {
  cover: { id: Id; url: string }
  permission: Permission
  /** Where the remix began, as events name it. */
  origin?: string
}

/**
 * Publishes the open app as it is saved. Fails when the server refuses, or when nobody can say what became of it. From
 * the server's yes on the app is published, whatever happens afterwards.
 */
export async function publishRemix({ cover, permission, origin = '' }: Publishing): Promise<void> {
  const { appId, versionId, appName } = useBuildStore.getState()
  const isPrivate = permission === 'only_me'
  const themeColor = await findColor(cover.url)
  const body = { appId, imageId: cover.id, publishPost: false, themeColor }
  // Until the server refuses, it may have said yes: whoever leaves the editor now must not delete the app.
  useBuildStore.setState({ isFirstPublish: false })
  const facts = describe(permission, origin)
  try {
    await send({ ...body, ...(isPrivate && { visibility: ONLY_ME }) }, [versionId, appName])
  } catch (error) {
    if (error instanceof Error && isOpen(appId)) useBuildStore.setState({ isFirstPublish: true })
    throw error
  }
  try {
    // Also of somebody who has left the editor: these reports are what creators are measured by.
    tracker.action.app_publish_success({
      ...facts,
      ...takeRunCounts(),
      publish_time: new Date().toISOString(),
    })
    contentEvents.emit('appPublished')
    void useUserBehaviorStore.getState().fetchLevelCount(true)
    await showPublished({ appId, coverUrl: cover.url, isPrivate, origin })
  } catch (error) {
    logger.error(LogCategory.APP_BUILD, 'An app is published, but not all of it could be shown', error)
  }
}

const isOpen = (appId: Id) => useBuildStore.getState().appId === appId

function findColor(url: string): Promise<string> {
  const late = new Promise<string>(resolve => setTimeout(resolve, COLOR_MS, NO_COLOR))
  return Promise.race([getCachedDominantColor(url), late])
}

/** Where the answer gets lost, the server is asked whether the app can be seen as it was sent. */
async function send({ themeColor, ...body }: PublishBody, content: unknown[]): Promise<void> {
  const reply = await sendOnce(
    ['publish', body, content],
    () => appBuildApi.publishApplication({ ...body, themeColor }),
    async () => {
      const { data, ...answer } = await publicationApi.getPubAppByAppId(body.appId)
      const isThere = answer.code === 0 && data.visibility === (body.visibility ?? ANYONE)
      return isThere ? { ...answer, data: { id: data.id } } : undefined
    },
  )
  dataOf(reply)
}

/** The open app, and who publishes it, as events name them. */
function describe(permission: Permission, origin: string) {
  const { buildData, forkFromId } = useBuildStore.getState()
  const behavior = useUserBehaviorStore.getState()
  const makesVideo = findItem(buildData, 'videoGen') !== undefined
  return {
    ...filterFacts(),
    app_type: 'form',
    app_result: makesVideo ? StudioTool.VideoGenerate : IMAGE_ABILITY,
    // What was published before is not remixed any further.
    is_first: true,
    is_publish_as_post: false,
    build_from: 'remix',
    user_level: getUserLevel(behavior),
    is_ai_video: makesVideo ? 1 : undefined,
    is_vip: useCreditsStore.getState().isVIP,
    fork_from_id: forkFromId,
    is_firstpublish: behavior.allCount === 0,
    origin,
    filter_permission_status: PERMISSIONS[permission].status,
  }
}

/** Test runs since the last publishing; the next one counts anew. */
function takeRunCounts() {
  const take = (key: string) => {
    const count = encryptedSessionStorage.getItem<number>(key) ?? 0
    encryptedSessionStorage.removeItem(key)
    return count
  }
  return {
    generate_success_count: take(GENERATE_SUCCESS_COUNT),
    freetrial_consume: take(FREE_COUNT),
    points_consume: take(CONSUME_COUNT),
  }
}
