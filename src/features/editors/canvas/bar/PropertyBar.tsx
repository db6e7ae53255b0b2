/*
 * Lays out the toolbar of the canvas editor: tools that add something, tools for the first
 * selected element or, with nothing selected, for the canvas itself, then order and delete, and
 * undo and redo. The bar holds no drawing of its own. Tools describe a change as a function of the
 * present elements or canvas and hand it up through `changeElements` or `change`, with a word for
 * whether it is under way or finished. `ElementTools` narrows this to one element before the
 * single tools get it.
 */
import { useRef } from 'react'
import { arrange, type Move } from '#/domain/canvases/model/arrange'
import { CANVAS_SIZES } from '#/domain/canvases/model/canvasSizes'
import { type CanvasSize, ElementName } from '#/domain/canvases/model/Drawing'
import { paintArtboard, resizeCanvas } from '#/domain/canvases/model/elements'
import { createShape } from '#/domain/canvases/model/shapes'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { DropdownMenu } from '#/ui-kit/controls/DropdownMenu'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { ChangeCanvas } from '../CanvasContent'
import type { CanvasStageHandle } from '../stage/CanvasStage'
import styles from './bar.module.css'
import { ColorTool } from './ColorTool'
import { CornerTool } from './CornerTool'
import { type ChangeElement, changeLook, lookOf } from './changeLook'
import { FitMenu } from './FitMenu'
import { LettersTool } from './LettersTool'
import { ShapePalette } from './ShapePalette'
import { SourceCard, type SourceChoices } from './SourceCard'
import { StrokeTool } from './StrokeTool'
import { ToolButton } from './ToolButton'
import { usePassedPress } from './usePassedPress'

interface PropertyBarProps extends SourceChoices, Omit<CanvasStageHandle, 'focus'> {
  size: CanvasSize
  ground: string
  /** What is selected. Most tools are for the first of them. */
  chosen: CanvasNode[]
  /** The drawing can't be read, so nothing can be changed. */
  isOff: boolean
  change: ChangeCanvas
  changeElements: (update: (elements: CanvasNode[]) => CanvasNode[], as?: 'live' | 'step') => void
  /**
   * Left out, its button is disabled; the same goes for `redo`.
   */
  undo?: () => void
  redo?: () => void
  onAdd: (element: CanvasNode) => void
  onDelete: () => void
}

/**
 * Names of shapes that get no corner tool.
 */
const ROUND = ['Circle', 'SemiCircle', 'EllipseMsg']
/**
 * The first entry is a key of CANVAS_SIZES, from which width and height are read. The title also
 * serves as the key of the menu entry, so it has to be unique.
 */
const SIZE_NAMES: [keyof typeof CANVAS_SIZES, string, IconName][] = [
  [1, '1:1', 'size-1by1'],
  [2, '3:4', 'size-3by4'],
  [3, '1:2', 'size-1by2'],
  [4, '4:3', 'size-4by3'],
  [5, '2:1', 'size-2by1'],
]
/**
 * From the topmost move to the bottommost, in the order in which the menu shows them.
 */
const MOVES: [Move, TextKey, IconName][] = [
  ['top', 'Workflow_NodeDetail_Canvas_Tips_TopMost', 'canvas-top'],
  ['up', 'Workflow_NodeDetail_Canvas_Tips_MoveUp', 'canvas-moveUp'],
  ['down', 'Workflow_NodeDetail_Canvas_Tips_MoveDown', 'canvas-moveDown'],
  ['bottom', 'Workflow_NodeDetail_Canvas_Tips_BottomMost', 'canvas-bottom'],
]

/** The tools for what is selected. */
export function PropertyBar(props: PropertyBarProps) {
  const { size, chosen, isOff, changeElements, undo, redo, onAdd, onDelete, pointAt } = props
  // Undefined with an empty selection, which brings up the canvas tools and takes the order and
  // delete buttons away.
  const [first] = chosen
  const barRef = useRef<HTMLDivElement>(null)
  usePassedPress(barRef)
  return (
    <div ref={barRef} className={styles.bar} role="toolbar" aria-label={i18n.get('Workflow_NodeName_Canvas')}>
      <div className={styles.tools}>
        <div className={styles.group} inert={isOff}>
          <SourceCard {...props} kind="text" />
          <SourceCard {...props} kind="image" />
          <ShapePalette onChoose={(name, place) => onAdd(createShape(name, size, place))} pointAt={pointAt} />
        </div>
        {/* Another element has other values, and the cards of the one before close. */}
        <div key={String(first?.attrs.id)} className={styles.group} inert={isOff}>
          {first ? <ElementTools {...props} element={first} /> : <CanvasTools {...props} />}
        </div>
        {first && (
          <div className={styles.group}>
            <OrderMenu
              onMove={move => {
                // The whole selection moves, not just the first element. Ids are passed on rather
                // than elements, because `arrange` works on the list that `changeElements` hands
                // over, whose objects may be newer than those in `chosen`.
                const ids = chosen.map(({ attrs }) => String(attrs.id))
                changeElements(elements => arrange(elements, ids, move))
              }}
            />
            <ToolButton
              icon="canvas-delete"
              label={i18n.get('Workflow_NodeDetail_Canvas_Tips_Delete')}
              onClick={onDelete}
            />
          </div>
        )}
        <div className={styles.past}>
          <ToolButton
            icon="canvas-undo"
            label={i18n.get('Workflow_NodeDetail_Canvas_Tips_Undo')}
            disabled={!undo}
            onClick={undo}
          />
          <ToolButton
            icon="canvas-redo"
            label={i18n.get('Workflow_NodeDetail_Canvas_Tips_Redo')}
            disabled={!redo}
            onClick={redo}
          />
        </div>
      </div>
    </div>
  )
}

/**
 * Picks the tools by the name of the element: pictures, texts, and everything else as a shape.
 * Elements fed by another node get the same tools as those with their own content.
 */
function ElementTools(props: PropertyBarProps & { element: CanvasNode }) {
  const { element, changeElements, takePicture } = props
  const name = String(element.attrs.name)
  // Turns an update of one element into one of the whole list. It finds the element by id at the
  // moment of the change, so `update` works on what is in the list then; other elements pass
  // through as the same objects. If the id is gone, nothing is altered.
  const change: ChangeElement = (update, as) =>
    changeElements(
      elements => elements.map(other => (other.attrs.id === element.attrs.id ? update(other) : other)),
      as,
    )
  // What the fit, corner, stroke and letters tools have in common; spread into each of them, which
  // takes what it needs.
  const own = { element, change, takePicture }
  const fill = {
    color: String(lookOf(element).fill ?? 'transparent'),
    takePicture,
    // Without a colour the element comes back unchanged, but the call still goes out, because its
    // 'step' is what ends the gesture.
    onPaint: (color: string | undefined, as: 'live' | 'step') =>
      change(present => (color ? changeLook(present, { fill: color }) : present), as),
  }

  // The source card gets the element here, so it changes where this picture comes from instead of
  // adding a new one.
  if (name === ElementName.Image || name === ElementName.LinkImage) {
    return (
      <>
        <SourceCard {...props} kind="image" element={element} />
        <FitMenu {...own} />
        <CornerTool {...own} />
      </>
    )
  }
  // Only the letters tool needs the canvas size, which it passes to `keepMiddle`.
  if (name === ElementName.Text || name === ElementName.LinkText) {
    return (
      <>
        <SourceCard {...props} kind="text" element={element} />
        <ColorTool {...fill} label={i18n.get('Workflow_NodeDetail_Canvas_Tips_TextColor')} />
        <StrokeTool {...own} label={i18n.get('Workflow_NodeDetail_Canvas_Tips_TextStroke')} />
        <LettersTool {...own} size={props.size} />
      </>
    )
  }
  // Whatever has none of the names above lands here. An unknown name gets the corner tool as well,
  // as only those in ROUND go without.
  return (
    <>
      <ColorTool {...fill} label={i18n.get('Workflow_NodeDetail_Canvas_Tips_ShapeColor')} />
      <StrokeTool {...own} label={i18n.get('Workflow_NodeDetail_Canvas_Tips_ShapeBorder')} />
      {!ROUND.includes(name) && <CornerTool {...own} />}
    </>
  )
}

/**
 * Ground colour and size of the canvas. Changes go through `change` as a patch made from the
 * present `canvasInfo`; a call without a colour gives an empty patch, which ends the gesture and
 * alters nothing.
 */
function CanvasTools({ size, ground, change, takePicture }: PropertyBarProps) {
  // Both sides have to match exactly. With any other size `present` is undefined: no entry is
  // marked, and the button shows the pixels in place of a ratio and has no icon of its own.
  const present = SIZE_NAMES.find(([id]) => CANVAS_SIZES[id].w === size.w && CANVAS_SIZES[id].h === size.h)
  const label = i18n.get('Workflow_NodeDetail_Canvas_Tips_Size')
  return (
    <>
      <ColorTool
        label={i18n.get('Workflow_NodeDetail_Canvas_Tips_BgColor')}
        color={ground}
        takePicture={takePicture}
        onPaint={(color, as) =>
          change(({ canvasInfo }) => (color ? { canvasInfo: paintArtboard(canvasInfo, color) } : {}), as)
        }
      />
      <DropdownMenu
        position="bl"
        aria-label={label}
        entries={SIZE_NAMES.map(([id, title, icon]) => {
          // Taken from the table for the label and for the change alike, so the pixels shown are
          // those that the canvas gets.
          const { w, h } = CANVAS_SIZES[id]
          return {
            key: title,
            title,
            icon,
            isActive: id === present?.[0],
            end: <small dir="ltr" className={styles.pixels}>{`${w} × ${h}`}</small>,
            // Sent as 'lasting', unlike the 'live' and 'step' of the colour tool beside it. The
            // new size is applied to the `canvasInfo` of that moment.
            onSelect: () =>
              change(({ canvasInfo }) => ({ canvasInfo: resizeCanvas(canvasInfo, { w, h }) }), 'lasting'),
          }
        })}
      >
        <button type="button" className={styles.choice} aria-label={`${label}: ${present?.[1] ?? ''}`}>
          {present && <SvgIcon icon={present[2]} size={16} />}
          {present?.[1] ?? `${size.w} × ${size.h}`}
          <SvgIcon icon="base-arrowDonw" size={14} />
        </button>
      </DropdownMenu>
    </>
  )
}

/**
 * Knows nothing of the selection: it reports the move, and the caller decides what it applies to.
 */
function OrderMenu({ onMove }: { onMove: (move: Move) => void }) {
  const label = i18n.get('Workflow_NodeDetail_Canvas_Tips_Layer')
  return (
    <DropdownMenu
      position="bl"
      aria-label={label}
      entries={MOVES.map(([move, text, icon]) => ({
        key: move,
        title: i18n.get(text),
        icon,
        onSelect: () => onMove(move),
      }))}
    >
      <button type="button" aria-label={label} title={label} className={styles.tool}>
        <SvgIcon icon="canvas-indexAdd" size={18} />
      </button>
    </DropdownMenu>
  )
}
