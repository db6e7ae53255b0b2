import { APP_DELETED_CODE, appBuildApi, OUTDATED_SAVE_CODE } from '#/foundation/api/appBuildApi'
import { dataOf } from '#/foundation/api/dataOf'
import type { ApplicationDetail, SaveBody } from '#/foundation/api/records/apps'
import type { ApplicationId, ShortId } from '#/foundation/api/records/common'
import { LogCategory, logger } from '#/foundation/log/logger'
import { FORM_VERSIONS } from '#/foundation/net/formVersionGate'
import { askWhichVersion } from './askWhichVersion'
import type { DraftKind, OpenedApp } from './Draft'
import { UnreadableApp } from './UnreadableApp'
import { unsentSaves } from './unsentSaves'

/** Why an app can't be changed here. `failed` may be the connection. */
export type OpenFailure = 'failed' | 'unreadable' | 'deleted' | 'noPermission' | 'signedOut'

type OpenAnswer<Content> =
  { opened: OpenedApp<Content>; failed?: undefined } | { opened?: undefined; failed: OpenFailure }

const FAILURES: Partial<Record<number, OpenFailure>> = {
  100007: 'signedOut',
  20003: 'noPermission',
  [APP_DELETED_CODE]: 'deleted',
}
/** The form stays in its first version, and is good as it is. */
const STAYS_AS_IT_IS = 331010

/** An app of the signed-in user, ready to be changed; without an id, a new one. `onUpgrade`: an old one takes longer. */
export async function openApp<Content>(
  kind: DraftKind<Content>,
  id?: ApplicationId | ShortId,
  onUpgrade?: () => void,
): Promise<OpenAnswer<Content>> {
  try {
    const app = await upgradeApp(await readApp(kind, id), onUpgrade)
    // Opened as something else, it would be saved over.
    if (app.type !== kind.type) return { failed: 'noPermission' }
    return { opened: { app: describe(app), content: await kind.read(app), needTest: app.passTest } }
  } catch (error) {
    logger.error(LogCategory.APP_BUILD, 'An app could not be opened', error)
    if (error instanceof UnreadableApp) return { failed: 'unreadable' }
    const code = ((error as Error | undefined)?.cause as { code?: number } | undefined)?.code
    return { failed: FAILURES[Number(code)] ?? 'failed' }
  }
}

async function readApp<Content>(
  kind: DraftKind<Content>,
  id?: ApplicationId | ShortId,
  isAgain = false,
): Promise<ApplicationDetail> {
  const unsent = isAgain ? [] : await unsentSaves.list()
  const reply = await (id ? appBuildApi.getApplication(id) : appBuildApi.createApplication(kind.type))
  const app = dataOf(reply)
  return (await sendUnsent(app, unsent.includes(app.id))) ?? readApp(kind, app.id, true)
}

/** An earlier visit may have ended before its last changes had arrived. Answers nothing if the app is another one now. */
async function sendUnsent(
  app: ApplicationDetail,
  wasUnsent: boolean,
): Promise<ApplicationDetail | undefined> {
  const { id, revision } = app
  const unsent = await unsentSaves.find(id)
  // Its save has arrived since, perhaps after the server had told us of the app.
  if (!unsent) return wasUnsent ? undefined : app
  const { body, sent } = unsent
  // The page before may have sent it in its last moment.
  const isBuiltOnIt = [body.builtOn, body.revision, ...sent].includes(revision)
  // Nobody is asked because of an answer that was overtaken by a save of ours.
  if (!isBuiltOnIt && dataOf(await appBuildApi.getApplication(id)).revision !== revision) return undefined
  const choice = isBuiltOnIt ? 'own' : await askWhichVersion()
  if (!choice) throw new Error('Nobody knows yet which changes count')
  if (choice === 'own') {
    const { code } = await appBuildApi.saveApplication({ ...body, builtOn: revision })
    if (code === OUTDATED_SAVE_CODE) return undefined
    if (code !== 0) return layUnsentOver(app, body)
  }
  unsentSaves.drop(id)
  return choice === 'own' ? undefined : app
}

/** Refused changes stay on the device, and their creator goes on with them: the next save takes them along. */
const layUnsentOver = (
  app: ApplicationDetail,
  { name, form = app.form, node = app.node, needTest = app.passTest }: SaveBody,
): ApplicationDetail => ({ ...app, name, form, node, passTest: needTest })

async function upgradeApp(app: ApplicationDetail, onUpgrade?: () => void): Promise<ApplicationDetail> {
  const { ALLOW_VERSIONS, LATEST_VERSION } = FORM_VERSIONS
  if (!ALLOW_VERSIONS.includes(app.formVersion)) throw new UnreadableApp('This app is newer than its builder')
  if (app.formVersion === LATEST_VERSION) return app
  onUpgrade?.()
  const { code, msg, data } = await appBuildApi.upgradeApp(app.id)
  if (code === 0) return { ...app, ...data }
  if (code === STAYS_AS_IT_IS) return app
  throw new Error(`The app could not be upgraded: ${msg}`)
}

const describe = (app: ApplicationDetail): OpenedApp<unknown>['app'] => ({
  id: app.id,
  shortId: app.shortId,
  versionId: app.versionId,
  revision: app.revision,
  name: app.name ?? '',
  formVersion: app.formVersion,
  // None may also come as an empty text.
  forkFromId: app.forkFromId || undefined,
  isFirstPublish: !app.pubInfo,
  typeId: app.pubInfo?.appTypeId ?? '',
  cost: app.cost,
  couldTranslate: app.couldTranslate,
})
