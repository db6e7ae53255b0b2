import { useEffect, useState } from 'react'
import { onUserChange } from '#/account/onUserChange'
import { useUserStore } from '#/account/useUserStore'
import type { ApplicationId, ShortId } from '#/foundation/api/records/common'
import { replaceAddressOf } from '#/navigation/popupStack'
import { createDraft } from './createDraft'
import type { Draft, DraftKind, OpenedApp } from './Draft'
import { fillInAgain, keepAnswers } from './keepAnswers'
import { type OpenFailure, openApp } from './openApp'
import { showEnhanced } from './showEnhanced'
import { resumeTest } from './testDraft'
import { unsentSaves } from './unsentSaves'

interface Options<Content> {
  /** Without one, a new app begins. */
  appId?: ApplicationId | ShortId
  /** The editor's address without the app: "/remix". */
  address: string
  /** Whether this editor is the right one for the app. */
  accepts?: (opened: OpenedApp<Content>) => boolean
}

/** Opens an app for as long as its editor is there, and keeps it saved. Neither draft nor failure: it is on its way. */
export function useOpenDraft<Content>(
  kind: DraftKind<Content>,
  { appId, address, accepts }: Options<Content>,
): { draft?: Draft<Content>; failure?: OpenFailure; isUpgrading: boolean; retry: () => void } {
  const isSignedIn = useUserStore(({ userState }) => Boolean(userState.userId))
  const [draft, setDraft] = useState<Draft<Content>>()
  const [failure, setFailure] = useState<OpenFailure>()
  const [isUpgrading, setIsUpgrading] = useState(false)
  const [attempt, setAttempt] = useState(0)
  const isOpen = draft !== undefined

  useEffect(() => {
    // A session can end and begin anew.
    if (isOpen || !isSignedIn) return
    let isGone = false
    void openApp(kind, appId, () => setIsUpgrading(true)).then(async ({ opened, failed }) => {
      if (isGone) return
      if (!opened) return setFailure(failed)
      if (accepts && !accepts(opened)) return setFailure('noPermission')
      const created = createDraft(kind, opened)
      await fillInAgain(created)
      if (isGone) return
      setFailure(undefined)
      setDraft(created)
      const { shortId, id } = opened.app
      replaceAddressOf(appId ? `${address}/${appId}` : address, () => `${address}/${shortId || id}`)
    })
    return () => {
      isGone = true
    }
  }, [isOpen, isSignedIn, attempt])

  useEffect(() => draft && holdOpen(draft, setFailure), [draft])

  return {
    draft: failure ? undefined : draft,
    failure: isOpen || isSignedIn ? failure : 'signedOut',
    isUpgrading,
    retry() {
      setFailure(undefined)
      setAttempt(attempt + 1)
    },
  }
}

function holdOpen<Content>(draft: Draft<Content>, fail: (reason: OpenFailure) => void): () => void {
  // To look into from the browser's console.
  Object.assign(globalThis, { _de_b: draft })
  const owner = useUserStore.getState().getUserId()
  const close = draft.follow()
  void draft.refreshWorks()
  void resumeTest(draft)
  void unsentSaves.dropOld()

  const comeBack = async () => {
    const failed = document.hidden ? undefined : await goOnElsewhere(draft)
    if (failed) fail(failed)
  }
  document.addEventListener('visibilitychange', comeBack)
  const stopAsking = draft.subscribe(({ saving }) => saving === 'deleted' && fail('deleted'))
  const stopKeeping = keepAnswers(draft)
  // To somebody else the app doesn't belong.
  const stopWatching = onUserChange(id => id && id !== owner && fail('noPermission'))
  const stopShowing = showEnhanced(draft)
  return () => {
    stopShowing()
    document.removeEventListener('visibilitychange', comeBack)
    stopWatching()
    stopAsking()
    stopKeeping()
    close()
  }
}

/** Goes on with what another tab or device has made of the app, unless something has changed here, too. */
async function goOnElsewhere<Content>(draft: Draft<Content>): Promise<OpenFailure | undefined> {
  const { getState, kind } = draft
  const isAtRest = () => {
    const { edits, savedEdits, coming, isClosed } = getState()
    return edits === savedEdits && !Object.keys(coming).length && !isClosed
  }
  const before = getState()
  if (!isAtRest()) return
  const { opened, failed } = await openApp(kind, before.app.id)
  const { app, edits } = getState()
  // Whoever has changed something meanwhile keeps it.
  if (edits !== before.edits || !isAtRest()) return
  if (!opened) return failed === 'noPermission' || failed === 'deleted' ? failed : undefined
  const { revision, isFirstPublish } = opened.app
  if (revision === app.revision && isFirstPublish === app.isFirstPublish) return
  draft.replace(opened)
}
