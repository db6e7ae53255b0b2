import { onUserChange } from '#/account/onUserChange'
import { buildSaveBody } from '#/domain/forms/model/serializeForm'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import { dataOf } from '#/foundation/api/dataOf'
import type { SaveBody } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { Toast } from '#/foundation/util/Toast'
import { digestForm } from './digestForm'
import { unsavedForms } from './unsavedForms'
import { AutoSaveRequestStatus, useBuildStore } from './useBuildStore'

/** Changes that follow each other within this time are saved together. */
const JOIN_MS = 1000
const RETRY_MS = 5000
const SUCCESS_SHOWN_MS = 2000

const { getState, setState } = useBuildStore

let timer: ReturnType<typeof setTimeout> | undefined
/** The save on its way, and the one that waits for its end. */
let running: Promise<boolean> | undefined
let next: Promise<boolean> | undefined
/** Counts the apps that were opened: what returns late must not reach another one, or the same one opened anew. */
let visit = 0

const hasUnsavedEdits = ({ edits, savedEdits } = getState()) => edits !== savedEdits

function saveIn(ms: number): void {
  clearTimeout(timer)
  timer = setTimeout(() => void flush(), ms)
}

/** Saves what is not saved yet. False when something could not be: the user has been told. */
function flush(): Promise<boolean> {
  clearTimeout(timer)
  if (running) {
    next ??= running.then(() => {
      next = undefined
      return flush()
    })
    return next
  }
  if (!hasUnsavedEdits()) return Promise.resolve(true)
  running = save().finally(() => {
    running = undefined
  })
  return running
}

async function save(): Promise<boolean> {
  const state = getState()
  const { edits, autoSaveStage } = state
  const present = visit
  const isOpen = () => visit === present
  const body = buildSaveBody(state)
  const isKnownFailure =
    autoSaveStage === AutoSaveRequestStatus.REQUEST_ERROR ||
    autoSaveStage === AutoSaveRequestStatus.NETWORK_OFFLINE
  const form = digestForm(body.form)
  setState({
    isWillAutoSave: true,
    autoSaveStage: AutoSaveRequestStatus.REQUEST_LOADING,
    savedForms: withForm(state.savedForms, form),
  })
  try {
    const { appVersionId, cost } = await send(body)
    if (!isOpen()) return true
    const isNewVersion = appVersionId !== getState().versionId
    setState({
      versionId: appVersionId,
      cost,
      savedEdits: edits,
      savedForms: [form],
      isWillAutoSave: false,
      autoSaveStage: AutoSaveRequestStatus.REQUEST_SUCCESS,
      ...(isNewVersion && { bestSampleId: '' }),
    })
    setTimeout(restAfterSuccess, SUCCESS_SHOWN_MS)
    return true
  } catch (error) {
    logger.error(LogCategory.APP_BUILD, 'A form could not be saved', error)
    // Closing has kept what there was by then.
    if (!isOpen()) return false
    keep()
    const autoSaveStage = navigator.onLine
      ? AutoSaveRequestStatus.REQUEST_ERROR
      : AutoSaveRequestStatus.NETWORK_OFFLINE
    setState({ isWillAutoSave: false, autoSaveStage })
    const reason = navigator.onLine ? 'Common_Save_Failed_Toast' : 'Remix_Save_Offline'
    if (!isKnownFailure) Toast.error(i18n.get(reason))
    // A refusal would only be repeated: it waits for the next change.
    if (!isRefusal(error)) saveIn(RETRY_MS)
    return false
  }
}

function keep(): void {
  const state = getState()
  if (hasUnsavedEdits(state)) unsavedForms.keep({ body: buildSaveBody(state), savedForms: state.savedForms })
}

/** It is sent again and again while there is no answer. */
const withForm = (forms: string[], form: string) => [...new Set([...forms, form])]

const isRefusal = (error: unknown) => error instanceof Error && error.cause !== undefined

async function send(body: SaveBody) {
  const saved = dataOf(await appBuildApi.saveApplication(body))
  unsavedForms.drop(body.appId)
  return saved
}

function restAfterSuccess(): void {
  const { autoSaveStage } = getState()
  if (autoSaveStage === AutoSaveRequestStatus.REQUEST_SUCCESS) {
    setState({ autoSaveStage: AutoSaveRequestStatus.NO_REQUEST })
  }
}

/** Keeps the open app saved, a second after each change, until the returned function closes it. */
function follow(): () => void {
  const saveSoon = () => hasUnsavedEdits() && saveIn(0)
  // A phone may end what can't be seen without another word.
  const handleHidden = () => {
    if (!document.hidden) return
    keep()
    void flush()
  }
  const showOffline = () => setState({ autoSaveStage: AutoSaveRequestStatus.NETWORK_OFFLINE })
  const leaveOffline = () => {
    const { autoSaveStage } = getState()
    if (autoSaveStage !== AutoSaveRequestStatus.NETWORK_OFFLINE) return
    setState({ autoSaveStage: AutoSaveRequestStatus.NO_REQUEST })
    saveSoon()
  }
  const stops = [
    useBuildStore.subscribe(
      ({ edits }) => edits,
      edits => edits > 0 && saveIn(JOIN_MS),
    ),
    // Whoever had to sign in again goes on where they were.
    onUserChange(userId => userId && saveSoon()),
    listen('online', leaveOffline),
    listen('offline', showOffline),
    listen('pagehide', keep),
    listen('visibilitychange', handleHidden),
  ]
  return () => {
    for (const stop of stops) stop()
    close()
    visit += 1
  }
}

/** Sends what is left as it stands now: the store belongs to the next app from here on. */
function close(): void {
  clearTimeout(timer)
  const state = getState()
  if (!hasUnsavedEdits(state)) return
  const body = buildSaveBody(state)
  const savedForms = withForm(state.savedForms, digestForm(body.form))
  unsavedForms.keep({ body, savedForms })
  const before = running ?? Promise.resolve()
  void before
    .then(() => send(body))
    .catch(error => {
      logger.error(LogCategory.APP_BUILD, 'A form could not be saved', error)
      // An older one that did arrive has cleared it away.
      unsavedForms.keep({ body, savedForms })
    })
}

function listen(event: 'online' | 'offline' | 'pagehide' | 'visibilitychange', listener: () => void) {
  window.addEventListener(event, listener)
  return () => window.removeEventListener(event, listener)
}

/** For an app that its creator gives up: nothing of it is sent any more, nor missed. */
function discard(): void {
  clearTimeout(timer)
  visit += 1
  const { appId, edits } = getState()
  setState({ savedEdits: edits })
  unsavedForms.drop(appId)
}

/**
 * Saves the app in `useBuildStore`: a second after the last change, one save at a time. What cannot be saved is kept and
 * sent again.
 */
export const autoSave = { follow, flush, discard }
