/*
 * Edits a node whose texts an AI writes: the prompt with its reference images, and the list of
 * outputs that other nodes can use. All of this lives in the node's `llmInfo`, and the parts
 * change it through one `set`, which merges a patch into the present state. Outputs and images are
 * found by id, and the same ids link them to ports, colours and the answers of the last run. Those
 * answers are read from the draft's run and shown below their outputs.
 */
import { useLayoutEffect, useRef, useState } from 'react'
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { colorOf } from '#/domain/forms/model/flowColors'
import { genUniqueId } from '#/domain/forms/model/genUniqueId'
import { createLlmImage, createLlmOutputConfig } from '#/domain/workflows/model/createFlowNode'
import type { LlmInfo } from '#/domain/workflows/model/FlowNode'
import { PortType } from '#/domain/workflows/model/nodeTypes'
import { BuildIconButton } from '#/features/editors/parts/BuildIconButton'
import { EditableTitle } from '#/features/editors/parts/EditableTitle'
import { i18n } from '#/foundation/i18n/i18n'
import { appFormAssetUrl } from '#/foundation/media/assetUrls'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { Button } from '#/ui-kit/controls/Button'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { LinkedPrompt } from './LinkedPrompt'
import { LinkSlot } from './LinkSlot'
import styles from './LlmNodePanel.module.css'
import { NodeSection } from './NodeSection'
import { PrefixedField } from './PrefixedField'
import { setLlmPrompt } from './setPrompts'
import { useLinks, useNode } from './useNode'

const MOST_OUTPUTS = 10
const RULES_LENGTH = 300
const BACKUP_LENGTH = 50
/**
 * Passed on to `fittingImageUrl` for the small picture in the slot.
 */
const PICTURE_PX = 100

type Output = LlmInfo['outputConfig'][number]

/** What an AI writes: its prompt, and the texts that the rest of the workflow gets. */
export function LlmNodePanel({ nodeId }: { nodeId: string }) {
  const { node, change } = useNode<'2020'>(nodeId)
  const { llmInfo } = node.data
  const { prompt, images, outputConfig } = llmInfo
  // Merges the patch over `llmInfo` as it is when the change runs, so fields that are not named
  // stay. The merge is shallow: a patch with `images` or `outputConfig` replaces the whole list,
  // and callers therefore build it from the `info` they are given, not from what was drawn.
  const set = (update: (info: LlmInfo) => Partial<LlmInfo>) =>
    change(({ llmInfo }) => ({ llmInfo: { ...llmInfo, ...update(llmInfo) } }))
  // Disables the button for adding. Outputs beyond the limit that are already there are kept.
  const isFull = outputConfig.length >= MOST_OUTPUTS

  return (
    <>
      <NodeSection title={i18n.get('Workflow_NodeDetail_LLM_Prompt')}>
        <LinkedPrompt
          nodeId={nodeId}
          text={prompt?.text ?? ''}
          inputs={prompt?.inputs ?? []}
          write={setLlmPrompt(nodeId)}
          placeholder={i18n.get('Workflow_NodeDetail_LLM_PlaceHolder')}
          label={i18n.get('Workflow_NodeDetail_LLM_Prompt')}
        />
        {images.length === 0 && (
          <Button
            type="secondary"
            size="mini"
            icon="base-image"
            className={styles.add}
            onClick={() => set(info => ({ images: [...info.images, createLlmImage(genUniqueId())] }))}
          >
            {i18n.get('Workflow_NodeDetail_LLM_Reference')}
          </Button>
        )}
        {images.map(image => (
          <Reference key={image.id} nodeId={nodeId} image={image} set={set} />
        ))}
      </NodeSection>
      <NodeSection
        title={i18n.get('Workflow_NodeDetail_LLM_Output')}
        tip={i18n.get('Workflow_NodeDetail_LLM_Output_Tooltip')}
        end={
          <BuildIconButton
            icon="base-plus"
            aria-label={i18n.get('Workflow_Flow_Add_Action')}
            disabled={isFull}
            onClick={() =>
              set(info => ({
                outputConfig: [...info.outputConfig, createLlmOutputConfig(info.outputConfig)],
              }))
            }
          />
        }
      >
        <ul className={styles.outputs}>
          {outputConfig.map(output => (
            <OutputItem key={output.id} nodeId={nodeId} output={output} all={outputConfig} set={set} />
          ))}
        </ul>
      </NodeSection>
    </>
  )
}

interface PartProps {
  nodeId: string
  /**
   * Gives back the fields to replace; the rest of `llmInfo` stays.
   */
  set: (update: (info: LlmInfo) => Partial<LlmInfo>) => void
}

/**
 * One reference image, from a file or from another node. The delete button takes the whole place
 * away, whereas the slot's own button just empties it.
 */
function Reference({ nodeId, image, set }: PartProps & { image: LlmInfo['images'][number] }) {
  const { id, imageUrl, path } = image
  const appId = useWorkflowDraft(({ app }) => app.id)
  // Offers sources for an image port; the image's id is the port that they are linked to.
  const links = useLinks(nodeId, PortType.Image)
  return (
    <div className={styles.reference}>
      <LinkSlot
        title={i18n.get('Build_BuildPage_Image')}
        links={links}
        portId={id}
        mediaType="llmImage"
        picture={imageUrl && fittingImageUrl(appFormAssetUrl(appId, imageUrl, path) ?? '', PICTURE_PX)}
        onPicture={({ filename, path }) =>
          set(info => ({
            images: info.images.map(other =>
              other.id === id ? { ...other, imageUrl: filename, path } : other,
            ),
          }))
        }
      />
      <BuildIconButton
        icon="base-delete"
        aria-label={i18n.get('Common_Delete_Action')}
        onClick={() => set(info => ({ images: info.images.filter(other => other.id !== id) }))}
      />
    </div>
  )
}

/**
 * One text that the AI is to write: its title, rules, optional backup and last answer. A backup
 * counts as present once it is a string, so the button that stores one makes way for the field.
 * The last remaining output has no delete button, so the list cannot be emptied here.
 */
function OutputItem({ nodeId, output, all, set }: PartProps & { output: Output; all: Output[] }) {
  const { id, title, description, defaultContent } = output
  // Colours are kept in the node's data under the output's id. The selector picks out a single
  // value, so other edits of the graph need not draw this item again.
  const color = useWorkflowDraft(
    ({ content }) => content.nodes.find(node => node.id === nodeId)?.data.colors[id],
  )
  // Undefined before a run, or while the run has no task for this node or no answer for this
  // output; then no result is shown.
  const result = useWorkflowDraft(({ run }) =>
    run?.tasks.find(task => task.nodeId === nodeId)?.llmGeneration?.find(answer => answer.id === id),
  )
  // Patches this output and leaves the others as they are. With outputs a and b, a new title for b
  // gives a list with the same a and a copy of b.
  const change = (patch: Partial<Output>) =>
    set(info => ({
      outputConfig: info.outputConfig.map(other => (other.id === id ? { ...other, ...patch } : other)),
    }))

  // Leaves out the output itself, as its own present title is no clash. The comparison is exact,
  // so titles that differ in case count as different.
  const isTaken = (next: string) => all.some(other => other.id !== id && other.title === next)

  return (
    <li className={styles.output}>
      <header className={styles.header}>
        <i className={styles.mark} style={{ background: colorOf(color, 'dark') }} />
        <EditableTitle title={title} isTaken={isTaken} onChange={next => change({ title: next })} />
        {all.length > 1 && (
          <BuildIconButton
            icon="base-delete"
            aria-label={`${i18n.get('Common_Delete_Action')}: ${title}`}
            className={styles.end}
            onClick={() =>
              set(info => ({ outputConfig: info.outputConfig.filter(other => other.id !== id) }))
            }
          />
        )}
      </header>
      <PrefixedField
        prefix={i18n.get('Workflow_NodeDetail_LLM_Rules')}
        placeholder={i18n.get('Workflow_NodeDetail_LLM_Define_Rules')}
        value={description}
        maxLength={RULES_LENGTH}
        onChange={next => change({ description: next })}
      />
      {typeof defaultContent === 'string' ? (
        <PrefixedField
          prefix={i18n.get('Workflow_NodeDetail_LLM_Backup')}
          placeholder={i18n.get('Workflow_NodeDetail_LLM_Backup_Placeholder')}
          value={defaultContent}
          maxLength={BACKUP_LENGTH}
          onChange={next => change({ defaultContent: next })}
        />
      ) : (
        <Button
          type="ghost"
          size="mini"
          icon="base-plus"
          title={i18n.get('Workflow_NodeDetail_LLM_Backup_Tooltip')}
          className={styles.add}
          onClick={() => change({ defaultContent: '' })}
        >
          {i18n.get('Workflow_NodeDetail_LLM_Add_Backup')}
        </Button>
      )}
      {result && <Answer state={result.state} text={result.text} />}
    </li>
  )
}

/** Letters of some scripts reach out of their lines. */
const OVERHANG_PX = 8

/** What the AI has written in the last test run. */
function Answer({ state, text }: { state: number; text?: string }) {
  // Whether the reader has unfolded the answer.
  const [isWhole, setIsWhole] = useState(false)
  // Whether the shortened text hides enough to deserve a button.
  const [isLong, setIsLong] = useState(false)
  const textRef = useRef<HTMLParagraphElement>(null)

  // A layout effect measures before the browser paints, so the button does not pop up a moment
  // after the text.
  useLayoutEffect(() => {
    const { current: shown } = textRef
    // Measured in the shortened state alone: unfolded, the text fits its box, the result would be
    // false, and the button for folding it up would vanish. With a box of 60, a content height of
    // 66 stays below 68 and gets no button; 100 gets one.
    if (shown && !isWhole) setIsLong(shown.scrollHeight > shown.clientHeight + OVERHANG_PX)
  }, [text, isWhole])

  // Any state other than 0 is shown as a failure, whatever text came with it. This return must
  // stay below the hooks, which have to run in the same order each time. The paragraph is then not
  // there, so the effect finds no element and measures nothing.
  if (state !== 0) {
    return (
      <p className={styles.failed}>
        <SvgIcon icon="base-error" size={16} />
        {i18n.get('Workflow_Flow_Node_Failed')}
      </p>
    )
  }
  return (
    <div className={styles.answer}>
      <h4 className={styles.subtitle}>{i18n.get('Business_Result_Title')}</h4>
      <p ref={textRef} dir="auto" className={isWhole ? undefined : styles.short}>
        {text}
      </p>
      {isLong && (
        <button type="button" className={styles.more} onClick={() => setIsWhole(!isWhole)}>
          {i18n.get(isWhole ? 'Workflow_NodeDetail_ShowLess_Action' : 'Business_More_Action')}
        </button>
      )}
    </div>
  )
}
