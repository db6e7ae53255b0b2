import { useRef, useState } from 'react'
import { openLoginWithReason } from '#/account/requireLogin'
import { AppBuildLoader } from '#/domain/build/AppBuildLoader'
import { AppPageLoadFailStatus, useBuildStore } from '#/domain/build/useBuildStore'
import { findItem } from '#/domain/forms/model/FormItem'
import type { ApplicationId, ShortId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { Header } from '#/ui-kit/controls/Header'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { EditArea } from './EditArea'
import { EditorSkeleton } from './EditorSkeleton'
import { fetchNextScreens } from './fetchNextScreens'
import { FirstGuide } from './guides/FirstGuide'
import { VideoGuide } from './guides/VideoGuide'
import { loadSourceSample, type SourceSample } from './loadSourceSample'
import styles from './RemixEditor.module.css'
import { SaveState, UnsavedNotice } from './SaveState'
import { TryBar } from './TryBar'
import { useLeaveEditor } from './useLeaveEditor'

export interface RemixEditorProps {
  appBuildId: ApplicationId | ShortId
  /** Where the remix began, as events name it. Absent when the address was entered. */
  origin?: string
}

/** Turns the copy of an app into one's own: what goes in, what can be changed, what comes out. */
export function RemixEditor({ appBuildId, origin }: RemixEditorProps) {
  const isLoaded = useBuildStore(({ appPageLoaded }) => appPageLoaded)
  const [failure, setFailure] = useState<AppPageLoadFailStatus>()
  const [attempt, setAttempt] = useState(0)
  const [sample, setSample] = useState<SourceSample>()
  const areaRef = useRef<HTMLElement>(null)
  const leave = useLeaveEditor()

  function fail(reason: AppPageLoadFailStatus) {
    // Somebody else may have signed in while it was open. Nobody is asked about what isn't theirs.
    useBuildStore.setState({ appPageLoaded: false })
    setFailure(reason)
  }

  async function open() {
    const { forkFromId, changeState } = useBuildStore.getState()
    if (!forkFromId || !isRemixable()) {
      fail(AppPageLoadFailStatus.NO_PERMISSION)
      return
    }
    // Somebody may have signed in first.
    setFailure(undefined)
    changeState({ appPageLoaded: true })
    fetchNextScreens()
    setSample(await loadSourceSample(forkFromId))
  }

  function retry() {
    setFailure(undefined)
    setAttempt(attempt + 1)
  }

  function showResult() {
    const { current: area } = areaRef
    area?.scrollTo({ top: area.scrollHeight, behavior: smoothScroll() })
  }

  return (
    <div className={styles.page}>
      <AppBuildLoader
        key={attempt}
        appId={appBuildId}
        address="/remix"
        onSuccess={() => void open()}
        onError={fail}
      />
      <Header
        className={styles.header}
        backIcon="base-close"
        onBack={leave}
        title={i18n.get('Remix_Entry')}
        end={<SaveState />}
      />
      <UnsavedNotice />
      {failure !== undefined ? (
        <div className={styles.failure}>
          <Failure reason={failure} onRetry={retry} />
        </div>
      ) : isLoaded ? (
        <>
          <EditArea ref={areaRef} sample={sample} origin={origin} />
          <TryBar origin={origin} onReturn={showResult} />
          <FirstGuide />
          <VideoGuide />
        </>
      ) : (
        <EditorSkeleton />
      )}
    </div>
  )
}

/** Copies of form apps, until they are published. Word art and videos are not for phones. */
function isRemixable(): boolean {
  const { type, isFirstPublish, buildData } = useBuildStore.getState()
  return type === 'form' && isFirstPublish && !findItem(buildData, 'wordArt') && !findItem(buildData, 'video')
}

function Failure({ reason, onRetry }: { reason: AppPageLoadFailStatus; onRetry: () => void }) {
  // It may be the connection.
  if (reason === AppPageLoadFailStatus.FAILED) return <LoadFailure onRetry={onRetry} />
  const signIn = reason === AppPageLoadFailStatus.NOT_LOGIN && {
    propButtonText: i18n.get('Login_Login_Action'),
    propAction: () => openLoginWithReason('create_click'),
  }
  return (
    <ErrorView
      type={ErrorViewType.CREATOR_DETAIL_PAGE_EMPTY}
      imageSize="large"
      propTitle={i18n.get('Remix_Visit_Disable_Toast')}
      {...signIn}
    />
  )
}
