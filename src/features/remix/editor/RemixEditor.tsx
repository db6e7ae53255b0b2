/*
 * Opens the draft named by appBuildId and shows a skeleton until there is either an editor or a
 * reason why not. The draft is passed down through FormDraftContext, from which the cards, the
 * save state and the bar read it. OpenRemix is mounted only once there is a draft; it loads the
 * original's sample, watches the test runs and holds the area's ref, so that TryBar's onReturn can
 * scroll to the result.
 */
import { useEffect, useRef, useState } from 'react'
import { openLoginWithReason } from '#/account/requireLogin'
import type { OpenedApp } from '#/domain/build/Draft'
import { type FormDraft, FormDraftContext, formKind } from '#/domain/build/form/formDraft'
import type { OpenFailure } from '#/domain/build/openApp'
import { useOpenDraft } from '#/domain/build/useOpenDraft'
import { type FormItem, findItem } from '#/domain/forms/model/FormItem'
import type { ApplicationId, ShortId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { isPopupOpen } from '#/navigation/popupStack'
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
  // What isRemixable accepts is a copy, known by its forkFromId, that is still before its first
  // publishing and has neither word art nor a video.
  const { draft, failure, retry } = useOpenDraft(formKind, {
    appId: appBuildId,
    address: '/remix',
    accepts: isRemixable,
  })
  // Called before there is a draft, too, since hooks must run alike in each render.
  const leave = useLeaveEditor(draft)

  return (
    <div className={styles.page}>
      <FormDraftContext value={draft}>
        <Header
          className={styles.header}
          backIcon="base-close"
          onBack={leave}
          title={i18n.get('Remix_Entry')}
          end={draft && <SaveState />}
        />
        {failure && (
          <div className={styles.failure}>
            <Failure reason={failure} onRetry={retry} />
          </div>
        )}
        {draft ? <OpenRemix draft={draft} origin={origin} /> : !failure && <EditorSkeleton />}
      </FormDraftContext>
    </div>
  )
}

/**
 * A component of its own, so that its hooks can count on a draft.
 */
function OpenRemix({ draft, origin }: { draft: FormDraft; origin?: string }) {
  const [sample, setSample] = useState<SourceSample>()
  const areaRef = useRef<HTMLElement>(null)

  // Runs anew for another draft, after the returned function has ended the old subscription. The
  // sample is not waited for: until it arrives, the cards get undefined.
  useEffect(() => {
    const { forkFromId } = draft.getState().app
    fetchNextScreens()
    if (forkFromId) void loadSourceSample(forkFromId).then(setSample)
    return draft.subscribe(({ test }, before) => {
      // Only the step from running to not running counts, so later changes of the draft don't
      // repeat the message. A test that is gone altogether is undefined, not false, and is no
      // failure.
      const hasFailed = test?.isRunning === false && before.test?.isRunning
      // The screen that waits for it says so itself.
      if (hasFailed && !isPopupOpen(PopupId.RemixGenResult)) Toast.error(errorText(test.problem))
    })
  }, [draft])

  function showResult() {
    // The area itself scrolls, not the window, and the result card is the last thing in it.
    const { current: area } = areaRef
    area?.scrollTo({ top: area.scrollHeight, behavior: smoothScroll() })
  }

  return (
    <>
      <UnsavedNotice />
      <EditArea ref={areaRef} sample={sample} origin={origin} />
      <TryBar origin={origin} onReturn={showResult} />
      <FirstGuide />
      <VideoGuide />
    </>
  )
}

/** Copies of apps, until they are published. Word art and videos are not for phones. */
const isRemixable = ({ app, content }: OpenedApp<FormItem[]>) =>
  app.forkFromId !== undefined &&
  app.isFirstPublish &&
  !findItem(content, 'wordArt') &&
  !findItem(content, 'video')

function Failure({ reason, onRetry }: { reason: OpenFailure; onRetry: () => void }) {
  // It may be the connection.
  if (reason === 'failed') return <LoadFailure onRetry={onRetry} />
  // False for the other reasons, and spreading false adds no props, so only somebody signed out is
  // offered the button.
  const signIn = reason === 'signedOut' && {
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
