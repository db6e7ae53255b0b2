import { useEffect, useEffectEvent, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { filterFacts } from '#/domain/build/appFacts'
import { startTestRun } from '#/domain/build/startTestRun'
import { useBuildStore } from '#/domain/build/useBuildStore'
import { useVersionWorks } from '#/domain/build/useVersionWorks'
import { findItem } from '#/domain/forms/model/FormItem'
import { taskFailureKind } from '#/domain/runs/model/taskDisplay'
import { TaskType, UNSAFE_CONTENT_CODE } from '#/domain/runs/model/taskTypes'
import { GenerateStatusScreen } from '#/domain/runs/wait/GenerateStatusScreen'
import { useIsModified } from '#/features/remix/editor/useIsModified'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { ScreenName } from '#/ui-kit/feedback/ScreenName'
import styles from './TrialResult.module.css'
import { TrialWorks } from './TrialWorks'

/** About as long as most tests take. */
const ESTIMATE_S = 12

export interface TrialResultProps {
  /** Where the remix began, as events name it. */
  origin?: string
}

/** What test runs of the open app have made. While one is under way, its waiting screen. */
export function TrialResult({ origin }: TrialResultProps) {
  const isGenerating = useBuildStore(state => state.isGenerating)
  const generateStart = useBuildStore(state => state.generateStart)
  const hasFailed = useBuildStore(state => state.isGenerateError)
  const versionId = useBuildStore(state => state.versionId)
  const { works, images } = useVersionWorks(versionId)
  const [wasAwaited, setWasAwaited] = useState(isGenerating)
  if (isGenerating && !wasAwaited) setWasAwaited(true)

  const reportLeave = useEffectEvent(() => tracker.action.result_pop_close(filterFacts()))
  useEffect(() => () => reportLeave(), [])

  if (isGenerating) {
    const time = {
      startDate: String(generateStart),
      actualDisplayTime: ESTIMATE_S,
      originalEstimatedTime: ESTIMATE_S,
    }
    return <GenerateStatusScreen time={time} generateDisabled={false} onBack={leave} />
  }
  // Who has come to see earlier results sees them, whatever the last run was like.
  const isFailure = works.length === 0 || (hasFailed && wasAwaited)
  return (
    <div className={styles.screen} data-tone="night">
      {/* It stands in the place of a waiting screen, whose name the popup still has. */}
      <ScreenName />
      {isFailure ? <Failure /> : <TrialWorks works={works} images={images} onClose={leave} />}
      <footer className={styles.bar}>
        <Button type="dark_secondary" size="large" onClick={goBack}>
          {i18n.get('Remix_Result_Back')}
        </Button>
        {isFailure ? (
          <Button type="dark_primary" size="large" onClick={() => void startTestRun()}>
            {i18n.get('ResultPage_Recreate_Button')}
          </Button>
        ) : (
          <PublishButton origin={origin} />
        )}
      </footer>
    </div>
  )
}

function Failure() {
  const isContentError = useBuildStore(state => state.isContentError)
  const buildData = useBuildStore(state => state.buildData)
  const consumeData = useBuildStore(state => state.consumeData)
  const type = findItem(buildData, 'videoGen') ? TaskType.VIDEO_GENERATE : TaskType.GENERATE
  const kind = taskFailureKind(type, isContentError ? UNSAFE_CONTENT_CODE : undefined)
  // A clearer photo is no help for who gave none.
  const isFromWords = kind === ErrorViewType.Task_Orvo_Error && !findItem(consumeData, 'cnet')
  return (
    <>
      <Header title={i18n.get('Remix_Result')} backIcon="base-close" onBack={leave} />
      <div className={styles.failure}>
        <ErrorView
          type={kind}
          propTitle={isFromWords ? i18n.get('ResultPage_Error_Words_Placeholder') : undefined}
          imageSize="large"
          // The way on stands below.
          propButtonText=""
        />
      </div>
    </>
  )
}

function PublishButton({ origin }: TrialResultProps) {
  const needTest = useBuildStore(state => state.needTest)
  const isModified = useIsModified()
  const isReady = isModified && !needTest

  function publish() {
    if (!isReady) return Toast.info(i18n.get('Build_BuildPage_NotTest_Toast'))
    const facts = filterFacts()
    tracker.action.result_pop_publish_click(facts)
    tracker.action.publish_pop_show({ ...facts, origin: 'result_publish' })
    leave()
    openStack(PopupId.RemixPublish, { origin })
  }

  return (
    <Button type="dark_primary" size="large" disabled={!isReady} interactiveDisabled onClick={publish}>
      {i18n.get('Build_BuildPage_Publish_Action')}
    </Button>
  )
}

/** To the form, for another try; to the editor, if it began there. */
function goBack() {
  tracker.action.backtotry_click(filterFacts())
  void popStack(PopupId.RemixGenResult)
}

/** To the editor. */
function leave() {
  void popStack(PopupId.RemixFormPopup)
  void popStack(PopupId.RemixGenResult)
}
