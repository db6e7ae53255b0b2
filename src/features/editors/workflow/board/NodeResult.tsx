/*
 * Fills the middle of a work card with the state of its node in the last run: a spinner, an error,
 * texts, a picture or film, or a line on what is to come. The task is found in the draft's run by
 * node id, and `renderState` picks the first case that fits. A click anywhere on it opens the
 * node's settings, except on the enlarge button or while text is selected.
 */
import type { FlowTask } from '#/domain/build/workflow/WorkflowRun'
import { FlowTaskState, isRunningState } from '#/domain/build/workflow/WorkflowRun'
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { openResult } from '#/domain/runs/results/openResult'
import type { FlowNode } from '#/domain/workflows/model/FlowNode'
import { OutputNodeType } from '#/domain/workflows/model/nodeTypes'
import { isPassedBy } from '#/domain/workflows/model/validateFlowGraph'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { classNames } from '#/ui-kit/classNames'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './NodeResult.module.css'

/**
 * Only the picture inside the card is resized with this. The enlarged view gets the result as it
 * is.
 */
const COPY_PX = 500

/**
 * A type without an entry here gets the image text in `renderState`.
 */
const COMING: Partial<Record<FlowNode['type'], TextKey>> = {
  [OutputNodeType.Text]: 'Workflow_Flow_Preview_Text',
  [OutputNodeType.Video]: 'Node_Video_Preview',
  [OutputNodeType.LongVideo]: 'Node_Video_Preview',
}

interface NodeResultProps {
  node: FlowNode
  /** Shows the node's settings. */
  onOpen: () => void
}

/** What a node will make, is making, or has made in the last test run. */
export function NodeResult({ node, onOpen }: NodeResultProps) {
  // Undefined before the first run, and for a node the run has no task for.
  const task = useWorkflowDraft(({ run }) => run?.tasks.find(({ nodeId }) => nodeId === node.id))
  const isPassed = useWorkflowDraft(({ content }) => isPassedBy(content, node))
  const hasText = task?.state === FlowTaskState.COMPLETE && task.llmGeneration !== undefined
  // Its words can be copied, and lie over the button of the card.
  const openUnlessSelected = () => {
    // Dragging over the words to select them ends in a click too, and that must not open the
    // settings. `getSelection` may return null; the comparison with `false` then still lets the
    // click through.
    if (document.getSelection()?.isCollapsed !== false) onOpen()
  }
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: the card has a button.
    <div className={classNames(styles.shows, hasText && styles.text)} onClick={openUnlessSelected}>
      {renderState(node, isPassed, task)}
    </div>
  )
}

/**
 * The order matters. A running or failed task hides whatever result it holds, and a result goes
 * before `isPassed`: a node that is passed by now still shows what it made earlier.
 */
function renderState(node: FlowNode, isPassed: boolean, task?: FlowTask) {
  if (task && isRunningState(task.state)) {
    return (
      <>
        <Spinner size={24} />
        {i18n.get('Workflow_Flow_Node_Generating')}
      </>
    )
  }
  // Both states look alike but for the text: a refused result is named as such, not as a failure.
  if (task?.state === FlowTaskState.ERROR || task?.state === FlowTaskState.NSFW) {
    const isRefused = task.state === FlowTaskState.NSFW
    return (
      <>
        <SvgIcon icon="base-error" size={20} className={styles.error} />
        {i18n.get(isRefused ? 'AppDetails_Inappropriate' : 'Workflow_Flow_Node_Failed')}
      </>
    )
  }
  // Texts go first, should a task hold both kinds of result.
  if (task?.llmGeneration) return <Texts texts={task.llmGeneration.map(({ text }) => text)} />
  if (task?.generation) return <Picture result={task.generation} />
  if (isPassed) return i18n.get('Workflow_Flow_Node_Passed')
  return i18n.get(COMING[node.type] ?? 'Workflow_Flow_Preview_Image')
}

/** Numbered as the outputs are, since the rest of the workflow names them so. Each runs the way its own words do. */
function Texts({ texts }: { texts: (string | undefined)[] }) {
  // Empty texts are skipped without closing the gap in the numbers: of three outputs with the
  // second missing, the others are shown as 1 and 3.
  const title = i18n.get('Business_Result_Title')
  return texts.map(
    (text, index) =>
      text && (
        // biome-ignore lint/suspicious/noArrayIndexKey: an output has no other place
        <p key={index} dir="auto" className="nodrag">
          <bdi>
            {title} {index + 1}:
          </bdi>{' '}
          {text}
        </p>
      ),
  )
}

/**
 * The still image serves twice for a film: small and blurred behind it, and as the poster until it
 * plays. Browsers let a film start by itself only if it is muted.
 */
function Picture({ result }: { result: NonNullable<FlowTask['generation']> }) {
  const { url, stillUrl, isVideo, width, height } = result
  // A square result, with width equal to height, does not count as landscape. Only the film uses
  // this class.
  const fit = width > height ? styles.landscape : undefined
  return (
    <>
      <img src={cdnImageUrl(stillUrl, { resize: 60 })} alt="" className={styles.blur} />
      {isVideo ? (
        <video src={url} poster={stillUrl} muted autoPlay loop playsInline className={fit} />
      ) : (
        <BaseImage
          src={cdnImageUrl(url, { resize: COPY_PX })}
          alt=""
          className={styles.picture}
          imgClass={styles.whole}
        />
      )}
      <button
        type="button"
        className={classNames(styles.enlarge, 'nodrag')}
        aria-label={i18n.get('Business_Result_Label')}
        onClick={event => {
          // Without this the click would also reach the surrounding `div` and open the node's
          // settings.
          event.stopPropagation()
          // The list holds just this one result, so there is no other to go on to.
          openResult(result, [result])
        }}
      >
        <SvgIcon icon="base-enlarge" size={14} />
      </button>
    </>
  )
}
