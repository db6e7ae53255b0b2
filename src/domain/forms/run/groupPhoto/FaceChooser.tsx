/*
 * Draws the tappable faces of the group picture and, beside each face that has a picture, a small
 * copy of it. A tap only records the choice in the app form context; GroupPhotoFacePicker reads
 * the active face from there and does the upload. Boxes, placements and faces share one index,
 * which is the face's position.
 */
import { tracker } from '#/analytics/tracker'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { useAppFormContext } from '../appFormContext'
import { useFormFiles } from '../images/useFormFiles'
import { FaceBox } from './FaceBox'
import type { FaceInputsProps } from './FaceInputs'
import type { FaceItem } from './findNextFace'
import styles from './GroupPhoto.module.css'
import { nameFace } from './nameFace'
import { placeFaceUploaders, SMALL_FACE_CELL } from './placeFaceUploaders'

const SHOWN_WIDTH = '100'

/** Lets the user choose a face, which the picker below the form then fills. */
export function FaceChooser({ layout, nodes, emptyIds = [] }: FaceInputsProps) {
  const form = useAppFormContext()
  const files = useFormFiles()
  const placements = placeFaceUploaders({ ...layout, cell: SMALL_FACE_CELL })
  // One entry per box, in box order. A node whose position has no box is not drawn, and a box
  // without a node leaves undefined, which is skipped below.
  const faces = layout.boxes.map((_, index) => nodes.find(({ position }) => position === index))

  function tap(face: FaceItem) {
    // Position and id are set together, as choose in GroupPhotoFacePicker does; the mark here
    // follows the id alone.
    form?.setSelectIdx(face.position)
    form?.setActiveFaceId(face.id)
    tracker.action.group_photo_mask_click({ location: form?.origin ?? '', masksort: face.position })
  }

  return faces.map((face, index) => {
    if (!face) return null
    const { left, top, direction } = placements[index]
    const isCurrent = face.id === form?.activeFaceId
    const label = nameFace(face, layout.boxes)
    // Without a path there is no cell; a locked face then shows nothing at all, since its box is
    // left out too.
    const picture = face.path && files.addressOf(face.imgData, face.path)
    return (
      <div key={face.id}>
        {!face.isLock && (
          <FaceBox
            box={layout.boxes[index]}
            layout={layout}
            isCurrent={isCurrent}
            isMissing={emptyIds.includes(face.id) && !face.imgData}
            label={label}
            onChoose={() => tap(face)}
          />
        )}
        {picture && (
          <div
            className={styles.cell}
            data-direction={direction}
            style={{ insetInlineStart: left, insetBlockStart: top }}
          >
            <button
              type="button"
              className={classNames(styles.slot, styles.smallSlot, isCurrent && styles.chosen)}
              aria-label={label}
              disabled={face.isLock}
              onClick={() => tap(face)}
            >
              <img src={cdnImageUrl(picture, { resize: SHOWN_WIDTH })} alt="" />
              {face.isLock && (
                <span className={styles.veil}>
                  <SvgIcon icon="base-lock" size={16} />
                </span>
              )}
            </button>
          </div>
        )}
      </div>
    )
  })
}
