/*
 * Offers the shapes in a hover card, to be clicked or dragged onto the canvas. A click chooses a
 * shape without a place. A drag remembers in `grip` where the icon was held, and at its end
 * `findDrop` turns the pointer into a place on the canvas, or into nothing if the canvas isn't
 * under it.
 */
import type { DragEvent } from 'react'
import { SHAPES, type ShapeName } from '#/domain/canvases/model/shapes'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { ElementId } from '#/foundation/markers'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { HoverCard } from '#/wide-kit/HoverCard'
import type { CanvasStageHandle } from '../stage/CanvasStage'
import styles from './bar.module.css'
import { ToolButton } from './ToolButton'

interface ShapePaletteProps {
  /** Without a place it comes to the middle. */
  onChoose: (name: ShapeName, place?: { x: number; y: number }) => void
  pointAt: CanvasStageHandle['pointAt']
}

const NAMES = Object.keys(SHAPES) as ShapeName[]
/**
 * Only the first letter changes: SemiCircle becomes shape-semiCircle. The cast means that a shape
 * without such an icon isn't noticed by the type check.
 */
const iconOf = (name: ShapeName) => `shape-${name[0].toLowerCase()}${name.slice(1)}` as IconName

export function ShapePalette({ onChoose, pointAt }: ShapePaletteProps) {
  const label = i18n.get('Workflow_NodeDetail_Canvas_Tips_AddShape')
  return (
    <HoverCard
      isOnlyTrigger
      label={label}
      position="bl"
      offset={6}
      card={close => (
        <div className={styles.shapes}>
          {NAMES.map(name => (
            <button
              key={name}
              type="button"
              draggable
              aria-label={i18n.get(`Workflow_NodeDetail_Canvas_Shape_${name}` as TextKey)}
              onClick={() => {
                close()
                onChoose(name)
              }}
              onDragStart={grip}
              onDragEnd={event => {
                const place = findDrop(event, pointAt)
                // A drag that ends elsewhere leaves the card open for another try.
                if (!place) return
                close()
                onChoose(name, place)
              }}
            >
              <SvgIcon icon={iconOf(name)} size={44} />
            </button>
          ))}
        </div>
      )}
    >
      <ToolButton icon="canvas-shapes" label={label} hasTip={false} />
    </HoverCard>
  )
}

/** Where the icon is held: the shape is let go at the same spot. */
let held = { x: 0, y: 0 }

function grip({ currentTarget, clientX, clientY, dataTransfer }: DragEvent): void {
  // Measured from the icon and not the button around it, because the icon is what moves with the
  // pointer.
  const icon = currentTarget.firstElementChild ?? currentTarget
  const { left, top } = icon.getBoundingClientRect()
  held = { x: clientX - left, y: clientY - top }
  dataTransfer.setDragImage(icon, held.x, held.y)
  dataTransfer.effectAllowed = 'move'
}

function findDrop({ clientX, clientY }: DragEvent, pointAt: CanvasStageHandle['pointAt']) {
  // What lies over the canvas takes the shape, and nothing comes of it.
  const below = document.elementFromPoint(clientX, clientY)
  // The topmost thing under the pointer has to be the stage or lie inside it. `pointAt` may also
  // give nothing.
  const point = below?.closest(`#${ElementId.canvasStage}`) && pointAt(clientX, clientY)
  if (!point) return undefined
  // The grip is in screen pixels, so it is divided by the scale before it is taken off. Held 10
  // pixels from the left at a scale of 0.5, a point at 300 gives 300 - 20 = 280.
  return { x: point.x - held.x / point.scale, y: point.y - held.y / point.scale }
}
