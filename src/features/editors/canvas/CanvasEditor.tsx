/*
 * Edits one canvas: it keeps the selection and ties header, property bar, keys and stage together,
 * while the content itself belongs to the caller. Edits leave through `change` as functions of the
 * present content, so that one made after a wait builds on what is there by then. Changes to
 * elements go through `changeElements`. The stage draws `shown`, the stored elements joined with
 * pictures that are still coming, whereas the property bar works on the stored ones.
 */
import { useRef, useState } from 'react'
import { measureText } from '#/domain/canvases/draw/measureText'
import { ElementName } from '#/domain/canvases/model/Drawing'
import { artboardOf, elementsOf, withElements } from '#/domain/canvases/model/elements'
import { pickAttrs } from '#/domain/canvases/model/pickAttrs'
import { centerPosition } from '#/domain/canvases/model/place'
import { SHAPES } from '#/domain/canvases/model/shapes'
import { changeText, createTextElement, LETTERS } from '#/domain/canvases/model/texts'
import type { PortEntry } from '#/domain/workflows/model/buildRelationMaps'
import type { ApplicationId } from '#/foundation/api/records/common'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { ElementId } from '#/foundation/markers'
import { PropertyBar } from './bar/PropertyBar'
import type { CanvasContent, ChangeCanvas } from './CanvasContent'
import styles from './CanvasEditor.module.css'
import { CanvasHeader } from './CanvasHeader'
import { loadLetters } from './letters/canvasFonts'
import { CanvasStage, type CanvasStageHandle } from './stage/CanvasStage'
import { bringPicture, layChanged, useComingPictures, withComing } from './stage/comingPictures'
import { EmptyCanvas } from './templates/EmptyCanvas'
import { openTemplates } from './templates/openTemplates'
import { useCanvasKeys } from './useCanvasKeys'

interface CanvasEditorProps {
  canvasId: string
  /** Owns the canvas's pictures. */
  appId: ApplicationId
  content: CanvasContent
  change: ChangeCanvas
  /** Without it there is nothing to undo. */
  undo?: () => void
  redo?: () => void
  /** What other nodes can give. */
  sources: PortEntry[]
  /** What they do give, by element. */
  links: Map<string, PortEntry>
  /** Shows what another node gives, in a new element or in place of this one. Answers which element does. */
  link: (source: PortEntry, elementId?: string) => string | undefined
  /** Whether the canvas takes one more of what they give. */
  hasRoom: (type: PortEntry['type']) => boolean
  /** Keeps the app from running until a picture is there. */
  hold: (id: string, address?: string) => void
  /** What a line was led to last. If it lies here, it is selected. */
  joinedId?: string
  isWhole: boolean
  onWholeChange: (isWhole: boolean) => void
  onClose: () => void
}

/** A canvas with everything that makes one: header, tools and the drawing itself. */
export function CanvasEditor(props: CanvasEditorProps) {
  const { canvasId, appId, content, change, undo, redo, sources, links, link, hold, joinedId } = props
  const { canvasInfo, input } = content
  const { size, drawing } = canvasInfo
  const rootRef = useRef<HTMLElement>(null)
  const stageRef = useRef<CanvasStageHandle>(null)
  const [selected, setSelected] = useState<readonly string[]>([])
  const [joined, setJoined] = useState(joinedId)
  const coming = useComingPictures()

  // A drawing that is still a string can't be edited: there are no elements, the bar is off and
  // `changeElements` changes nothing.
  const isReadable = typeof drawing !== 'string'
  const elements = isReadable ? elementsOf(drawing) : []
  // Runs while rendering, so React starts over before the old selection is drawn. Remembering the
  // id first is what ends this: without it each render would set state again. An id that lies
  // elsewhere is remembered too, but leaves the selection as it is.
  if (joinedId !== joined) {
    setJoined(joinedId)
    if (joinedId && elements.some(({ attrs }) => attrs.id === joinedId)) setSelected([joinedId])
  }
  const ground = String((isReadable && artboardOf(drawing)?.attrs.fill) || '#FFFFFF')
  // Ids whose element is gone, say after an undo, drop out here, so the selection may name more
  // than there is.
  const chosen = selected.flatMap(id => elements.find(({ attrs }) => attrs.id === id) ?? [])

  const shown = withComing(elements, { canvasId, appId, input, coming })

  // Starts from the elements that `change` hands in, not from those of this render, so two edits
  // in a row add up. Unless told otherwise, each call is a step that can be undone.
  const changeElements = (update: (elements: CanvasNode[]) => CanvasNode[], as: 'live' | 'step' = 'step') =>
    change(({ canvasInfo: present }) => {
      if (typeof present.drawing === 'string') return {}
      const before = elementsOf(present.drawing)
      return { canvasInfo: withElements(present, layChanged(before, update(before), shown.addressOf)) }
    }, as)

  // Also moves the focus to the stage, away from the tool that was just used. Where the focus has
  // to stay, `setSelected` is called instead.
  function select(ids: readonly string[]): void {
    setSelected(ids)
    stageRef.current?.focus()
  }

  function add(element: CanvasNode): void {
    changeElements(present => [...present, element])
    select([String(element.attrs.id)])
  }

  async function addText(): Promise<void> {
    const text = createTextElement()
    // The letters have to be there before the text is measured: with a substitute font the width
    // would be another, and the text would lie off the center.
    await loadLetters({ ...LETTERS, text: String(text.attrs.text) })
    add({ ...text, attrs: { ...text.attrs, ...centerPosition(measureText(text), size) } })
  }

  /** It comes to lie over all that is there: no key shall meet what is selected below it. */
  const addTemplate = () =>
    openTemplates((update, as) => {
      setSelected([])
      change(update, as)
    })

  /** Whatever takes the place of a text that has grown line by line gets as many of them. */
  function keepLines(id: string): void {
    // A width without a height marks such a text. With a height of its own, or with no width,
    // there is nothing to keep.
    const text = chosen.find(({ className, attrs }) => className === 'Text' && attrs.id === id)
    const { width, height } = text?.attrs ?? {}
    if (!text || width === undefined || height !== undefined) return
    // Measured at the text's own width: one that wraps into three lines there leaves the height of
    // three lines. This goes out as 'live', so the step that follows in `link` ends it and one
    // undo takes back both.
    const room = { height: measureText(text, Number(width)).height }
    changeElements(
      present =>
        present.map(one => (one.attrs.id === id ? { ...one, attrs: { ...one.attrs, ...room } } : one)),
      'live',
    )
  }

  const remove = () => {
    changeElements(present => present.filter(({ attrs }) => !selected.includes(String(attrs.id))))
    select([])
  }

  useCanvasKeys({
    rootRef,
    canvasId,
    undo,
    redo,
    // Elements whose picture is still coming are left out, by the same test that makes them rest
    // on the stage.
    selectAll: () =>
      select(shown.elements.flatMap(({ attrs: { id } }) => (coming[String(id)]?.element ? [] : String(id)))),
    remove: chosen.length ? remove : undefined,
    // Clears the selection without pulling the focus to the stage.
    onCardPress: () => setSelected([]),
  })

  return (
    <section
      ref={rootRef}
      id={ElementId.canvasEditor}
      className={styles.editor}
      tabIndex={-1}
      aria-label={content.title}
    >
      <CanvasHeader {...props} onTemplates={addTemplate} />
      <PropertyBar
        size={size}
        ground={ground}
        chosen={chosen}
        sources={sources}
        links={links}
        hasRoom={props.hasRoom}
        isOff={!isReadable}
        change={change}
        changeElements={changeElements}
        undo={undo}
        redo={redo}
        onAdd={add}
        onAddText={() => void addText()}
        onReplace={(id, element) => {
          // The new element takes the old one's place in the list, and so its place in the stack.
          // It may bring another id, which is why the selection follows it.
          changeElements(present => present.map(other => (other.attrs.id === id ? element : other)))
          select([String(element.attrs.id)])
        }}
        onDelete={remove}
        onLink={(source, elementId) => {
          // Has to come before `link`, while the element is still the text that can be measured.
          if (elementId) keepLines(elementId)
          const id = link(source, elementId)
          // Without an id no line was made, and the selection stays.
          if (id) select([id])
        }}
        onPicture={async (file, place) => {
          // This may take a while, so the picture is selected without taking the focus from
          // whatever is in use by then.
          const isThere = await bringPicture({ canvasId, appId, change, hold }, file, place)
          if (isThere) setSelected([place.id])
        }}
        takePicture={() => stageRef.current?.takePicture()}
        pointAt={(x, y) => stageRef.current?.pointAt(x, y)}
      />
      <CanvasStage
        ref={stageRef}
        size={size}
        ground={ground}
        content={shown}
        selected={selected}
        isResting={id => Boolean(coming[id]?.element)}
        onSelect={select}
        label={content.title}
        onChange={(changed, as) => {
          // Lays the changed elements over the present ones by id. Since the present list is
          // walked, order is kept and an element deleted meanwhile does not come back.
          const byId = new Map(changed.map(element => [element.attrs.id, element]))
          changeElements(present => present.map(element => byId.get(element.attrs.id) ?? element), as)
        }}
        onWrite={(id, { attrs }) =>
          change(
            ({ canvasInfo: present }) => ({
              canvasInfo: changeText(present, id, String(attrs.text), pickAttrs(attrs, ['x', 'height'])),
            }),
            'step',
          )
        }
      >
        <output className={styles.name}>{chosen.map(nameOf).join(', ')}</output>
        {!shown.elements.length && (
          <EmptyCanvas size={size} isReadable={isReadable} onTemplates={addTemplate} />
        )}
      </CanvasStage>
    </section>
  )
}

/** For those who can't see what is selected. */
function nameOf({ attrs, children }: CanvasNode): string {
  // A shape may carry its text in a child. An empty text falls through to the name of the kind.
  const text = attrs.text ?? children?.find(({ className }) => className === 'Text')?.attrs.text
  if (text) return String(text)
  if (attrs.name === ElementName.Image) return i18n.get('Workflow_NodeDetail_Image_Own')
  // The ground of a template has a name of its own.
  const shape = Object.hasOwn(SHAPES, String(attrs.name)) ? attrs.name : 'Rect'
  return i18n.get(`Workflow_NodeDetail_Canvas_Shape_${shape}` as TextKey)
}
