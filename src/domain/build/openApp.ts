import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import { readForm } from '#/domain/forms/model/parseForm'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { ApplicationDetail } from '#/foundation/api/records/apps'
import type { ApplicationId, ShortId } from '#/foundation/api/records/common'
import type { ControlNet } from '#/foundation/api/records/forms'
import { resourceMiscApi } from '#/foundation/api/resourceMiscApi'
import { FORM_VERSIONS } from '#/foundation/config/appConstants'
import { LogCategory, logger } from '#/foundation/log/logger'
import { templatedAssetUrl } from '#/foundation/media/assetUrls'
import { addDefaultFormItems } from './addDefaultFormItems'
import { digestForm } from './digestForm'
import { unsavedForms } from './unsavedForms'
import { AppPageLoadFailStatus, type BuildState } from './useBuildStore'

const FAIL_STATUS: Partial<Record<number, AppPageLoadFailStatus>> = {
  100007: AppPageLoadFailStatus.NOT_LOGIN,
  20003: AppPageLoadFailStatus.NO_PERMISSION,
  331002: AppPageLoadFailStatus.DELETED,
}
/** The form stays in its first version, and is good as it is. */
const STAYS_AS_IT_IS = 331010

type Opened = Partial<BuildState> & Pick<BuildState, 'appId' | 'versionId'>
export type OpenAnswer =
  { opened: Opened; failed?: undefined } | { opened?: undefined; failed: AppPageLoadFailStatus }

/** An app of the signed-in user, ready to be changed; without an id, a new one. */
export async function openApp(id?: ApplicationId | ShortId): Promise<OpenAnswer> {
  try {
    const app = await upgradeForm(await readApp(id))
    const [nets, info] = await Promise.all([appBuildApi.getControlNets(2), publicationApi.getAppFrontInfo()])
    if (nets.code !== 0 || info.code !== 0) throw new Error('What belongs to every form is missing')
    return { opened: readApplication(app, nets.data.list.map(showControlNet), info.data.imageSize.common) }
  } catch (error) {
    logger.error(LogCategory.APP_BUILD, 'An app could not be opened', error)
    const code = ((error as Error | undefined)?.cause as { code?: number } | undefined)?.code
    return { failed: FAIL_STATUS[Number(code)] ?? AppPageLoadFailStatus.FAILED }
  }
}

async function readApp(id?: ApplicationId | ShortId): Promise<ApplicationDetail> {
  const reply = await (id ? appBuildApi.getApplication(id) : appBuildApi.createApplication())
  if (reply.code !== 0 || !reply.data) throw new Error(reply.msg, { cause: reply })
  const unsaved = unsavedForms.find(reply.data.id)
  if (!unsaved) return reply.data
  // An earlier visit ended before its last changes had arrived. What was made elsewhere since is newer.
  const { body, savedForms } = unsaved
  const isCurrent = savedForms.includes(digestForm(reply.data.form))
  const saved = isCurrent ? await appBuildApi.saveApplication(body) : undefined
  unsavedForms.drop(reply.data.id)
  return saved?.code === 0 ? readApp(id) : reply.data
}

async function upgradeForm(app: ApplicationDetail): Promise<ApplicationDetail> {
  const { ALLOW_VERSIONS, LATEST_VERSION } = FORM_VERSIONS
  if (!ALLOW_VERSIONS.includes(app.formVersion)) throw new Error('This form is newer than its builder')
  if (app.formVersion === LATEST_VERSION) return app
  const { code, msg, data } = await resourceMiscApi.upgradeApp(app.id)
  if (code === 0) return { ...app, ...data }
  if (code === STAYS_AS_IT_IS) return app
  throw new Error(`The form could not be upgraded: ${msg}`)
}

const showControlNet = (net: ControlNet): ControlNet => ({
  ...net,
  coverImage: templatedAssetUrl('controlNetImage', net.coverImage),
  gifImage: net.hasGif ? templatedAssetUrl('controlNetImage', net.gifImage) : '',
})

function readApplication(
  app: ApplicationDetail,
  allControlNets: ControlNet[],
  imageSizes: BuildState['imageSizes'],
): Opened {
  const items = readForm(app.form, { ...app, cnets: allControlNets })
  // Saved over, an unreadable form would be lost.
  if (!items) throw new Error('The stored form cannot be read')
  const buildData = addDefaultFormItems(items)
  return {
    appId: app.id,
    shortId: app.shortId,
    versionId: app.versionId,
    appName: app.name ?? '',
    type: app.type,
    forkFromId: app.forkFromId,
    isFirstPublish: !app.pubInfo,
    typeId: app.pubInfo?.appTypeId ?? '',
    cost: app.cost,
    needTest: app.passTest,
    couldTranslate: app.couldTranslate,
    buildData,
    consumeData: deriveConsumeItems(buildData, { formVersion: app.formVersion }),
    savedForms: [digestForm(app.form)],
    allControlNets,
    imageSizes,
  }
}
