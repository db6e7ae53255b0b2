import { useEffect, useEffectEvent } from 'react'
import { onUserChange } from '#/account/onUserChange'
import { useUserStore } from '#/account/useUserStore'
import { useWorkListStore } from '#/domain/runs/works/useWorkListStore'
import type { ApplicationId, ShortId } from '#/foundation/api/records/common'
import { replaceAddress } from '#/navigation/popupStack'
import { autoSave } from './autoSave'
import { resumeTestRun } from './followTestRun'
import { openApp } from './openApp'
import { openAppAgain } from './openAppAgain'
import { loadTestHistory } from './testHistory'
import { AppPageLoadFailStatus, type BuildState, useBuildStore } from './useBuildStore'

interface Props {
  /** Without one, a new app begins. */
  appId?: ApplicationId | ShortId
  /** The editor's address without the app: "/remix". */
  address: string
  /** The store holds the app now; the editor sets `appPageLoaded` when it can be worked on. */
  onSuccess: () => void
  onError: (reason: AppPageLoadFailStatus) => void
}

/** Opens an app in `useBuildStore` for as long as its editor is there, and keeps it saved. */
export function AppBuildLoader({ appId, address, onSuccess, onError }: Props) {
  const userId = useUserStore(({ userState }) => userState.userId)
  const fail = useEffectEvent((reason: AppPageLoadFailStatus) => {
    useBuildStore.setState({ appPageLoadFailState: reason })
    onError(reason)
  })
  const succeed = useEffectEvent((opened: Partial<BuildState>) => {
    useBuildStore.setState(opened)
    void loadTestHistory()
    resumeTestRun()
    onSuccess()
  })
  const isSignedIn = Boolean(userId)

  useEffect(() => {
    if (!isSignedIn) {
      if (!useBuildStore.getState().appId) fail(AppPageLoadFailStatus.NOT_LOGIN)
      return
    }
    if (useBuildStore.getState().appId) return
    let isGone = false
    void openApp(appId).then(({ opened, failed }) => {
      if (isGone) return
      if (!opened) return fail(failed)
      replaceAddress(`${address}/${opened.shortId || opened.appId}`)
      succeed(opened)
    })
    return () => {
      isGone = true
    }
  }, [isSignedIn, appId, address])

  useEffect(() => {
    const comeBack = async () => {
      const answer = document.hidden ? undefined : await openAppAgain()
      if (answer) answer.opened ? succeed(answer.opened) : fail(answer.failed)
    }
    document.addEventListener('visibilitychange', comeBack)
    return () => document.removeEventListener('visibilitychange', comeBack)
  }, [])

  useEffect(() => {
    let owner = useUserStore.getState().getUserId()
    const stopSaving = autoSave.follow()
    // A session can end and begin anew. To somebody else the app doesn't belong.
    const stopWatching = onUserChange(id => {
      if (id && owner && id !== owner) fail(AppPageLoadFailStatus.NO_PERMISSION)
      owner ||= id
    })
    return () => {
      stopWatching()
      stopSaving()
      useBuildStore.getState().resetState()
      const { setWorkListByType } = useWorkListStore.getState()
      setWorkListByType('result', [])
      setWorkListByType('history', [])
    }
  }, [])

  return null
}
