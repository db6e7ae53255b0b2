import { onUserChange } from '#/account/onUserChange'
import { APP_DELETED_CODE, appBuildApi, OUTDATED_SAVE_CODE } from '#/foundation/api/appBuildApi'
import { dataOf } from '#/foundation/api/dataOf'
import type { SaveBody } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import { askWhichVersion } from './askWhichVersion'
import type { Draft, DraftState, SaveStage } from './Draft'
import { openApp } from './openApp'
import { unsentSaves } from './unsentSaves'

/** Changes that follow each other within this time are saved together. */
const JOIN_MS = 1000
/** Whoever never pauses is saved all the same. */
const LONGEST_MS = 10_000
/** So often the device gets a copy of what is not saved yet: a page can also end without a word. */
const COPY_MS = 500
const RETRY_MS = 5000
const SUCCESS_SHOWN_MS = 2000

type Keeper = 'follow' | 'save' | 'discard'

/**
 * Saves an open app: a second after the last change, one save at a time. What can't be saved is kept on the device and sent
 * again. What was made elsewhere meanwhile is never overwritten without a word.
 */
export function keepSaved<Content>(draft: Omit<Draft<Content>, Keeper>): Pick<Draft<Content>, Keeper> {
  const { kind, getState, setState } = draft
  const { noteSaved } = kind
  const isOwner = watchUser()
  /** Saves that may have arrived although no answer has said so. */
  let sent: Id[] = []
  /** Attempts at the same save have one name. */
  let latest = { edits: -1, revision: '' }
  let timer: ReturnType<typeof setTimeout> | undefined
  let copyTimer: ReturnType<typeof setTimeout> | undefined
  let waitingSince: number | undefined
  /** The save on its way, and the one that waits for its end. */
  let running: Promise<boolean> | undefined
  let next: Promise<boolean> | undefined

  const isUnsaved = ({ edits, savedEdits } = getState()) => edits !== savedEdits

  function describe(state: DraftState<Content>): SaveBody & { revision: Id } {
    const { app, edits } = state
    if (latest.edits !== edits) latest = { edits, revision: crypto.randomUUID() }
    const { revision } = latest
    return { appId: app.id, name: app.name, ...kind.write(state), revision, builtOn: app.revision }
  }

  function keep(): void {
    clearTimeout(copyTimer)
    copyTimer = undefined
    if (isUnsaved()) unsentSaves.keep(getState().app.id, { body: describe(getState()), sent })
  }

  function saveIn(ms: number): void {
    clearTimeout(timer)
    timer = setTimeout(() => void save(), ms)
  }

  function saveSoon(): void {
    copyTimer ??= setTimeout(keep, COPY_MS)
    waitingSince ??= Date.now()
    saveIn(Math.min(JOIN_MS, waitingSince + LONGEST_MS - Date.now()))
  }

  function save(): Promise<boolean> {
    clearTimeout(timer)
    waitingSince = undefined
    if (running) {
      next ??= running.then(() => {
        next = undefined
        return save()
      })
      return next
    }
    if (!isUnsaved()) return Promise.resolve(true)
    // Nobody saves in the name of somebody else who has signed in meanwhile.
    if (!isOwner()) return Promise.resolve(false)
    running = send().finally(() => {
      running = undefined
    })
    return running
  }

  async function send(): Promise<boolean> {
    const state = getState()
    const body = describe(state)
    setState({ saving: 'saving' })
    try {
      const { appVersionId, cost, revision } = await request(body)
      sent = []
      const { app, savedEdits, coverId } = getState()
      setState({
        app: { ...app, versionId: appVersionId, cost, revision },
        savedEdits: Math.max(savedEdits, state.edits),
        saving: 'saved',
        coverId: appVersionId === app.versionId ? coverId : '',
      })
      if (noteSaved) setState(present => noteSaved(present, state))
      setTimeout(restAfterSuccess, SUCCESS_SHOWN_MS)
      // What has changed since then builds on this save.
      if (isUnsaved()) keep()
      else unsentSaves.drop(app.id)
      return true
    } catch (error) {
      return fail(error, state.saving)
    }
  }

  /** Whatever of ours has arrived without an answer is no obstacle. */
  async function request(body: SaveBody & { revision: Id }) {
    sent = [...new Set([...sent, body.revision])]
    const reply = await appBuildApi.saveApplication(body)
    const { revision = '' } = reply.data ?? {}
    const isOurs = reply.code === OUTDATED_SAVE_CODE && sent.includes(revision)
    return dataOf(isOurs ? await appBuildApi.saveApplication({ ...body, builtOn: revision }) : reply)
  }

  function fail(error: unknown, before: SaveStage): false {
    logger.error(LogCategory.APP_BUILD, 'An app could not be saved', error)
    keep()
    const refusal = error instanceof Error ? (error.cause as Refusal | undefined) : undefined
    if (refusal?.code === OUTDATED_SAVE_CODE) {
      setState({ saving: 'outdated' })
      if (!getState().isClosed) void settleConflict(refusal.data?.revision)
      return false
    }
    if (refusal?.code === APP_DELETED_CODE) {
      discard()
      setState({ saving: 'deleted' })
      return false
    }
    const saving = navigator.onLine ? 'failed' : 'offline'
    setState({ saving })
    if (getState().isClosed) return false
    if (before !== 'failed' && before !== 'offline') Toast.error(i18n.get(REASONS[saving]))
    // A refusal would only be repeated: it waits for the next change.
    if (!refusal) saveIn(RETRY_MS)
    return false
  }

  async function settleConflict(revision?: Id): Promise<void> {
    const choice = await askWhichVersion()
    if (getState().isClosed || !choice) return
    if (choice === 'own') {
      setState(({ app }) => ({ app: { ...app, revision } }))
      void save()
      return
    }
    clearTimeout(copyTimer)
    copyTimer = undefined
    unsentSaves.drop(getState().app.id)
    const { opened } = await openApp(kind, getState().app.id)
    if (opened) draft.replace(opened)
    else Toast.error(i18n.get('Common_Try_Later_Toast'))
  }

  function restAfterSuccess(): void {
    if (getState().saving === 'saved') setState({ saving: 'rest' })
  }

  function follow(): () => void {
    const saveNow = () => isUnsaved() && saveIn(0)
    // A phone may end what can't be seen without another word.
    const handleHidden = () => {
      if (!document.hidden) return
      keep()
      void save()
    }
    // Some fields hand over what was written only when they are left.
    const handleLeave = () => {
      if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
      keep()
    }
    const leaveOffline = () => {
      if (getState().saving !== 'offline') return
      setState({ saving: 'rest' })
      saveNow()
    }
    const stops = [
      draft.subscribe(({ edits }, before) => edits !== before.edits && isUnsaved() && saveSoon()),
      // Whoever had to sign in again goes on where they were.
      onUserChange(userId => userId && saveNow()),
      listen('online', leaveOffline),
      listen('offline', () => setState({ saving: 'offline' })),
      listen('pagehide', handleLeave),
      listen('visibilitychange', handleHidden),
    ]
    setState({ isClosed: false })
    return () => {
      for (const stop of stops) stop()
      setState({ isClosed: true })
      keep()
      void save()
    }
  }

  function discard(): void {
    clearTimeout(timer)
    setState(({ edits }) => ({ savedEdits: edits, isClosed: true }))
    unsentSaves.drop(getState().app.id)
  }

  return { follow, save, discard }
}

type Refusal = { code?: number; data?: { revision?: Id } }

const REASONS = { failed: 'Common_Save_Failed_Toast', offline: 'Build_Save_Offline' } as const

function listen(event: 'online' | 'offline' | 'pagehide' | 'visibilitychange', listener: () => void) {
  window.addEventListener(event, listener)
  return () => window.removeEventListener(event, listener)
}
