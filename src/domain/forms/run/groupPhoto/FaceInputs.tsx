/*
 * Lays a FaceInput beside each face box and keeps which face is marked and whose panel is open. An
 * open panel hides the other cells, and its measured width comes back from FaceInput into the
 * placements, so that it can be moved into view. When a face has its picture, goOn opens the next
 * empty one.
 */
import { useState } from 'react'
import type { UploadReports } from '../images/uploadReports'
import { useRunForm } from '../useRunForm'
import { FaceBox } from './FaceBox'
import { FaceInput } from './FaceInput'
import type { FaceLayout } from './faceLayout'
import { type FaceItem, facesOf } from './findNextFace'
import styles from './GroupPhoto.module.css'
import { nameFace } from './nameFace'
import { placeFaceUploaders } from './placeFaceUploaders'

const PANEL_MARGIN = 12

export interface FaceInputsProps extends UploadReports {
  layout: FaceLayout
  nodes: FaceItem[]
  emptyIds?: string[]
}

/** Puts an input beside each face. */
export function FaceInputs({ layout, nodes, emptyIds = [], ...reports }: FaceInputsProps) {
  const store = useRunForm()
  const faces = layout.boxes.map((_, index) => nodes.find(({ position }) => position === index))
  // Starts at the first unlocked face; with none it is -1, which matches no index, so no box is
  // marked as current.
  const [currentIndex, setCurrentIndex] = useState(() => faces.findIndex(face => face && !face.isLock))
  const [activeId, setActiveId] = useState<string>()
  const [panelWidth, setPanelWidth] = useState(0)
  // The last measured width stays in the state, so a closed panel has to count as 0 here.
  const placements = placeFaceUploaders({ ...layout, panelWidth: activeId ? panelWidth : 0 })

  function activate({ id, position }: FaceItem) {
    setCurrentIndex(position)
    setActiveId(id)
  }

  /** Looks at the form as it is now: while one photo was on its way, other faces may have got theirs. */
  function goOn() {
    // Takes the lowest empty position, not the one after the current face: with 0 and 2 empty and
    // 1 just filled, 0 comes next. Positions past the boxes have no input to open.
    const next = facesOf(store.getState().formNode).find(
      ({ position, isLock, imgData, isUploading }) =>
        position < layout.boxes.length && !isLock && !imgData && !isUploading,
    )
    // With nothing left, the index lies one past the last face, so none is marked as current, and
    // the undefined id closes the panel.
    setCurrentIndex(next?.position ?? faces.length)
    setActiveId(next?.id)
  }

  return faces.map((face, index) => {
    if (!face) return null
    const { left, top, direction } = placements[index]
    const isActive = face.id === activeId
    const isMissing = emptyIds.includes(face.id) && !face.imgData
    return (
      <div key={face.id}>
        {(index === currentIndex || isMissing) && (
          <FaceBox
            box={layout.boxes[index]}
            layout={layout}
            isCurrent={index === currentIndex}
            isMissing={isMissing}
          />
        )}
        <div
          className={styles.cell}
          data-direction={isActive ? 'none' : direction}
          hidden={activeId !== undefined && !isActive}
          style={{
            insetInlineStart: left,
            insetBlockStart: top,
            maxWidth: layout.container.width - PANEL_MARGIN,
          }}
        >
          <FaceInput
            node={face}
            label={nameFace(face, layout.boxes)}
            isActive={isActive}
            showError={isMissing}
            onActivate={() => activate(face)}
            onLeave={() => setActiveId(undefined)}
            onChoose={goOn}
            onPanelWidth={setPanelWidth}
            {...reports}
          />
        </div>
      </div>
    )
  })
}
