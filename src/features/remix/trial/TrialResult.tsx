/*
 * Shows how test runs of a draft went: a waiting screen during a run, then either the works or a
 * failure with a button to try again. The draft is put into a context, from which the inner
 * components each select what they need. From the works the way leads on to publishing, and from
 * both endings back to the form. Leaving closes the form together with the result, whereas going
 * back closes the result alone.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { type FormDraft, FormDraftContext, useFormDraft } from '#/domain/build/form/formDraft'
import { OBSTACLE_TEXTS, publishObstacle } from '#/domain/build/publishObstacle'
import { versionWorks } from '#/domain/build/versionWorks'
import { findItem } from '#/domain/forms/model/FormItem'
import { taskFailureKind } from '#/domain/runs/model/taskDisplay'
import { TaskType, UNSAFE_CONTENT_CODE } from '#/domain/runs/model/taskTypes'
import { codeOf } from '#/domain/runs/start/startRun'
import { GenerateStatusScreen } from '#/domain/runs/wait/GenerateStatusScreen'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { ScreenName } from '#/ui-kit/feedback/ScreenName'
import { filterFacts } from '../remixFacts'
import { ResultHeader } from './ResultHeader'
import { runTrial } from './runTrial'
import styles from './TrialResult.module.css'
import { TrialWorks } from './TrialWorks'

/** About as long as most tests take. */
const ESTIMATE_S = 12

export interface TrialResultProps {
  draft: FormDraft
  /** Where the remix began, as events name it. */
  origin?: string
}

/** What test runs of the open app have made. While one is under way, its waiting screen. */
export const TrialResult = ({ draft, origin }: TrialResultProps) => (
  <FormDraftContext value={draft}>
    <Result origin={origin} />
    <TrialStatus />
  </FormDraftContext>
)

/** Screen readers hear how the run has ended. */
function TrialStatus() {
  // The `status` element stays mounted and is merely empty during a run or without a test. Screen
  // readers announce text that changes inside such an element, but may miss one that arrives with
  // its text.
  const test = useFormDraft(state => state.test)
  const text = test?.problem ? 'Business_GenerateFailed_Text' : 'Generate_Result_Finish_Notify'
  return (
    <p role="status" className={styles.status}>
      {test && !test.isRunning && i18n.get(text)}
    </p>
  )
}

function Result({ origin }: { origin?: string }) {
  const draft = useFormDraft()
  const test = useFormDraft(state => state.test)
  const app = useFormDraft(state => state.app)
  const allWorks = useFormDraft(state => state.works)
  // Narrows the works of the draft to those that belong to the app's current version.
  const { works, images } = versionWorks({ app, works: allWorks })
  const isRunning = test?.isRunning ?? false
  // Remembers whether a run was under way at any time while this screen was open; it never goes
  // back to false. Opened during a run, it is true, and a test still set after the run leads to
  // the failure view. Opened later to look at earlier works, it is false, and an old failed test
  // does not hide them.
  const [wasAwaited, setWasAwaited] = useState(isRunning)
  // Setting state while rendering makes React render again at once, before anything stale is
  // painted. The check of `wasAwaited` is what keeps this from looping.
  if (isRunning && !wasAwaited) setWasAwaited(true)

  // Reports the close when the component is removed, whichever button or gesture caused it, with
  // the draft of that moment.
  const reportLeave = useEffectEvent(() => tracker.action.result_pop_close(filterFacts(draft)))
  useEffect(() => () => reportLeave(), [])

  // This early return has to stay below all hooks, since React needs the same hooks in the same
  // order in each render.
  if (test?.isRunning) {
    const time = {
      startDate: String(test.since),
      actualDisplayTime: ESTIMATE_S,
      originalEstimatedTime: ESTIMATE_S,
    }
    return <GenerateStatusScreen time={time} generateDisabled={false} onBack={leave} />
  }
  // Who has come to see earlier results sees them, whatever the last run was like.
  const isFailure = works.length === 0 || (test !== undefined && wasAwaited)
  return (
    <div className={styles.screen} data-tone="night">
      {/* It stands in the place of a waiting screen, whose name the popup still has. */}
      <ScreenName />
      {isFailure ? <Failure /> : <TrialWorks works={works} images={images} onClose={leave} />}
      <footer className={styles.bar}>
        <Button type="dark_secondary" size="large" onClick={() => goBack(draft)}>
          {i18n.get('Remix_Result_Back')}
        </Button>
        {isFailure ? (
          <Button type="dark_primary" size="large" onClick={() => void runTrial(draft)}>
            {i18n.get('ResultPage_Recreate_Button')}
          </Button>
        ) : (
          <PublishButton origin={origin} />
        )}
      </footer>
    </div>
  )
}

/**
 * Also shown when there are no works at all, so `problem` may be undefined here.
 */
function Failure() {
  const problem = useFormDraft(({ test }) => test?.problem)
  const items = useFormDraft(state => state.content)
  const runForm = useFormDraft(state => state.runForm)
  // The wording of the failure depends on what the app makes, and a `videoGen` item in its content
  // marks a video.
  const type = findItem(items, 'videoGen') ? TaskType.VIDEO_GENERATE : TaskType.GENERATE
  // Only the code for unsafe content is passed on. Any other code becomes undefined, so the kind
  // then follows from the task type alone.
  const kind = taskFailureKind(
    type,
    codeOf(problem) === UNSAFE_CONTENT_CODE ? UNSAFE_CONTENT_CODE : undefined,
  )
  // A clearer photo is no help for who gave none.
  const isFromWords = kind === ErrorViewType.Task_Orvo_Error && !findItem(runForm, 'cnet')
  return (
    <>
      <ResultHeader onClose={leave} />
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

function PublishButton({ origin }: { origin?: string }) {
  const draft = useFormDraft()
  // `publishObstacle` serves as the selector, so the button follows the draft. Undefined means
  // that nothing stands in the way.
  const obstacle = useFormDraft(publishObstacle)

  function publish() {
    // A press that does get through despite an obstacle is answered with the reason and goes no
    // further: no event, no screen.
    if (obstacle) return Toast.info(i18n.get(OBSTACLE_TEXTS[obstacle]))
    const facts = filterFacts(draft)
    tracker.action.result_pop_publish_click(facts)
    tracker.action.publish_pop_show({ ...facts, origin: 'result_publish' })
    // The form and the result are told to close before the publish screen opens, so that closing
    // it does not lead back to them.
    leave()
    openStack(PopupId.RemixPublish, { draft, origin })
  }

  return (
    <Button
      type="dark_primary"
      size="large"
      disabled={obstacle !== undefined}
      interactiveDisabled
      onClick={publish}
    >
      {i18n.get('Build_BuildPage_Publish_Action')}
    </Button>
  )
}

/** To the form, for another try; to the editor, if it began there. */
function goBack(draft: FormDraft) {
  // Only the result is closed, so a form beneath it appears again with what was filled in.
  tracker.action.backtotry_click(filterFacts(draft))
  void popStack(PopupId.RemixGenResult)
}

/** To the editor. */
function leave() {
  // Closing is by id, so the form can be taken out from under the result. Editor, form and result
  // become editor and result, then the editor alone. The other way round, the form would come to
  // the top in between.
  void popStack(PopupId.RemixFormPopup)
  void popStack(PopupId.RemixGenResult)
}
