/*
 * Edits the form of a node that makes a picture: its control pictures, its prompt, style, size and
 * the switch for faces. The form is a flat list of items; the panel picks them out by type, and a
 * section shows nothing for an item that is missing. Edits run through `changeForm`, apart from
 * bringing back the prompt, which has to change the form and the lines between nodes together.
 * Pictures and prompt inputs can be fed by other nodes, with the item's or input's id as the port.
 */
import { useRef, useState } from 'react'
import { itemPictureUrl } from '#/domain/build/form/itemPictureUrl'
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { changeItem, removeItem } from '#/domain/forms/model/changeItems'
import { createFormItem } from '#/domain/forms/model/createFormItem'
import { type FormItem, findItem } from '#/domain/forms/model/FormItem'
import { changeNode } from '#/domain/workflows/model/changeGraph'
import { PortType } from '#/domain/workflows/model/nodeTypes'
import { BuildIconButton } from '#/features/editors/parts/BuildIconButton'
import { FaceEnhanceSwitch } from '#/features/editors/parts/controls/FaceEnhanceSwitch'
import type { ChangeItems } from '#/features/editors/parts/ItemProps'
import { ImageItemCard } from '#/features/editors/parts/items/ImageItemCard'
import { SizeItemEditor } from '#/features/editors/parts/items/SizeItemEditor'
import { StyleItemCard } from '#/features/editors/parts/items/StyleItemCard'
import { i18n } from '#/foundation/i18n/i18n'
import { Switch } from '#/ui-kit/controls/Switch'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { HoverCard } from '#/wide-kit/HoverCard'
import styles from './ImageNodePanel.module.css'
import { LinkedPrompt } from './LinkedPrompt'
import { LinkSlot } from './LinkSlot'
import { NodeSection } from './NodeSection'
import { PictureNews } from './PictureNews'
import { setImagePrompt } from './setPrompts'
import { useKnownLinks, useLinks, useNode } from './useNode'

const MOST_PICTURES = 4

/** What a picture of the workflow is made from. */
export function ImageNodePanel({ nodeId }: { nodeId: string }) {
  const { node, change } = useNode<'2010'>(nodeId)
  const { form } = node.data
  const pictures = form.filter(item => item.type === 'cnet')
  const description = findItem(form, 'description')
  const style = findItem(form, 'style')
  const size = findItem(form, 'size')
  const others = findItem(form, 'others')
  const hasBetterFaces = others?.faceOptimization === 'true'
  // Also holds for a form that came with more pictures than the limit. Those stay; the button for
  // adding is disabled.
  const isFull = pictures.length >= MOST_PICTURES
  const draft = useWorkflowDraft()
  // Remembers which lines fed the prompt's inputs, so that they can come back together with the
  // prompt.
  const links = useKnownLinks(nodeId)
  // Holds the prompt that was taken away. A ref is enough, as nothing on screen depends on it, but
  // it lasts no longer than the mounted panel.
  const removed = useRef<typeof description>(undefined)
  // Stays false for a prompt that was there when the panel opened, so that just one that was asked
  // for takes the focus.
  const [isAsked, setIsAsked] = useState(false)

  // The update gets the form as it is when the change runs, not as it was last drawn. An upload
  // that ends late therefore keeps the edits made in the meantime. Without `as`, the change counts
  // as a 'step'.
  const changeForm: ChangeItems = (update, as = 'step') => change(data => ({ form: update(data.form) }), as)

  const addPicture = () =>
    // There is room for more of them than in the form of an app.
    changeForm(items => [...items, { ...createFormItem('cnet'), isLock: true, version: 2 }])
  /** A prompt that was taken away comes back as it was. */
  function bringPrompt() {
    // Without a prompt removed earlier, a new one is made.
    const item = removed.current ?? createFormItem('description')
    const ids = item.inputs.map(({ id }) => id)
    setIsAsked(true)
    // The item goes into the form first, and `restore` then works on the graph that has its inputs
    // again. Both happen in one change, so nobody sees the prompt without its lines and the two
    // make one step.
    draft.change(
      graph =>
        links.restore(
          changeNode<'2010'>(graph, nodeId, data => ({ form: [...data.form, item] })),
          ids,
        ),
      'step',
    )
  }
  function removePrompt(item: NonNullable<typeof description>) {
    removed.current = item
    // Noted before the item goes, while the lines to its inputs are still in the graph.
    // `bringPrompt` later asks for the same ids.
    links.note(item.inputs.map(({ id }) => id))
    changeForm(items => removeItem(items, item.id))
  }
  // The form keeps this flag as text, so false becomes 'false'; the cast is there for the type
  // alone. Without an `others` item nothing is changed and the switch stays off.
  const switchFaces = (isOn: boolean) =>
    others &&
    changeForm(items => changeItem(items, { id: others.id, faceOptimization: String(isOn) as 'true' }))

  return (
    <>
      <NodeSection
        title={i18n.get('Workflow_NodeDetail_Image_Control')}
        end={
          <BuildIconButton
            icon="base-plus"
            aria-label={i18n.get(isFull ? 'Common_Reached_Limit_Toast' : 'Workflow_Flow_Add_Action')}
            disabled={isFull}
            onClick={addPicture}
          />
        }
      >
        {pictures.length > 0 && <PictureNews />}
        {pictures.length > 0 && (
          <div className={styles.pictures}>
            {pictures.map(item => (
              <Picture key={item.id} nodeId={nodeId} item={item} items={form} onChange={changeForm} />
            ))}
          </div>
        )}
      </NodeSection>
      <NodeSection
        title={i18n.get('Build_BuildPage_Describe')}
        end={
          <BuildIconButton
            icon={description ? 'base-minus' : 'base-plus'}
            aria-label={i18n.get(description ? 'Common_Delete_Action' : 'Workflow_Flow_Add_Action')}
            onClick={() => (description ? removePrompt(description) : bringPrompt())}
          />
        }
      >
        {description && (
          <LinkedPrompt
            nodeId={nodeId}
            text={description.text}
            inputs={description.inputs}
            write={setImagePrompt(nodeId)}
            placeholder={i18n.get('Workflow_NodeDetail_Image_PlaceHolder')}
            label={i18n.get('Build_BuildPage_Describe')}
            autoFocus={isAsked}
          />
        )}
      </NodeSection>
      <NodeSection title={i18n.get('workflow_Settings')}>
        <div className={styles.pair}>
          {style && <StyleItemCard item={style} items={form} onChange={changeForm} isBuildFlow />}
          {size && <SizeItemEditor item={size} onChange={changeForm} hiddenUserChoose />}
        </div>
      </NodeSection>
      <NodeSection title={i18n.get('More_Settings')}>
        <div className={styles.faces}>
          <Switch
            isSmall
            checked={hasBetterFaces}
            aria-label={i18n.get('Face_Optimization')}
            onChange={switchFaces}
          />
          {i18n.get('Face_Optimization')}
          <HoverCard
            label={i18n.get('Face_Optimization')}
            position="tl"
            isOnlyTrigger
            card={() => <FaceEnhanceSwitch hasTitle={false} />}
          >
            <button type="button" className={styles.help} aria-label={i18n.get('Build_Help_Label')}>
              <SvgIcon icon="base-help" size={16} />
            </button>
          </HoverCard>
        </div>
      </NodeSection>
    </>
  )
}

interface PictureProps {
  nodeId: string
  /**
   * Narrowed to control pictures, so that the picture's fields can be read without further checks.
   */
  item: Extract<FormItem, { type: 'cnet' }>
  /**
   * The whole form, not just the pictures.
   */
  items: FormItem[]
  onChange: ChangeItems
}

/**
 * One control picture: the usual card of a form, with a slot in it that takes either a file or the
 * output of another node. The item's id is also the port's id, which is how the slot finds its
 * line.
 */
function Picture({ nodeId, item, items, onChange }: PictureProps) {
  // Updates look the item up by this id in the present form rather than by its place in the list.
  // A picture that arrives after others were added or removed still lands on the right item.
  const { id } = item
  const appId = useWorkflowDraft(({ app }) => app.id)
  const links = useLinks(nodeId, PortType.Image)
  return (
    <ImageItemCard
      item={item}
      items={items}
      onChange={onChange}
      picture={
        <LinkSlot
          title={i18n.get('Build_BuildPage_Image')}
          links={links}
          portId={id}
          picture={item.imgData && itemPictureUrl(item, appId)}
          onPicture={({ filename, path }) =>
            onChange(present => changeItem(present, { id, imgData: filename, path, isLock: true }))
          }
        />
      }
      onDelete={() => onChange(present => removeItem(present, id))}
    />
  )
}
