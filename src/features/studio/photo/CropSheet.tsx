/*
 * Lets somebody drag a picture below a fixed frame and saves the part inside it. The picture is
 * measured once it has loaded, and from its box and the chosen ratio follows the frame. Dragging
 * changes the element directly and leaves its resting place in a ref, without a render. Saving
 * joins that place with the measured box and turns the frame into a cut of the full-size image.
 */
import { useEffect, useRef, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { type LiftParams, useLiftedPicture } from '#/phone-kit/useLiftedPicture'
import { attachPictureDrag } from './attachPictureDrag'
import { CropRatioBar } from './CropRatioBar'
import styles from './CropSheet.module.css'
import { EditedPicture } from './EditedPicture'
import { type Box, cropFrame, cutOf, type Point } from './layout'
import { PhotoSheet } from './PhotoSheet'
import { renderCut } from './renderPicture'
import { submitEditedImage } from './submitEditedImage'
import { usePictureBox } from './usePictureBox'

/**
 * Stands outside the component so that the hook gets the same object on each render; the same goes
 * for the empty lift below.
 */
const FREE = { width: 56, height: 0 }
const NO_LIFT: LiftParams = {}

export interface CropSheetProps {
  imageUrl: string
  imageId: Id
  trackParam: { user_scene: string }
  animParams?: LiftParams
}

const close = () => void popStack(PopupId.CropPopup)

const toStyle = ({ x, y, width, height }: Box) => ({ left: x, top: y, width, height })

/** Cuts a picture to a shape: the frame stands still, the picture moves below it. */
export function CropSheet({ imageUrl, imageId, trackParam, animParams = NO_LIFT }: CropSheetProps) {
  const { user_scene } = trackParam
  const placeRef = useRef<HTMLDivElement>(null)
  const pictureRef = useRef<HTMLDivElement>(null)
  // Where the picture was last left. Nothing drawn by React depends on it, so a ref is enough;
  // save() reads it.
  const position = useRef<Point>(undefined)
  const { picture, measure } = usePictureBox(placeRef, FREE)
  const [ratio, setRatio] = useState(0)
  const [isBusy, setIsBusy] = useState(false)
  // Undefined until the picture is measured, and so is the frame element. A ratio of 0 takes the
  // whole picture.
  const frame = picture && cropFrame(ratio, picture)
  useLiftedPicture(pictureRef, animParams, picture !== undefined)

  useEffect(() => {
    tracker.exposure.cut_page_show({ user_scene })
  }, [user_scene])

  // A new ratio or a new box starts over: the stored place goes back to the measured one and the
  // drag is attached with the new frame. What attachPictureDrag returns is the effect's cleanup,
  // so the earlier drag is let go before the next begins.
  useEffect(() => {
    const [place, element] = [placeRef.current, pictureRef.current]
    if (!place || !element || !picture) return
    position.current = picture
    return attachPictureDrag(place, element, {
      picture,
      frame: cropFrame(ratio, picture),
      onRest: rest => {
        position.current = rest
      },
    })
  }, [picture, ratio])

  // The intention is tracked before the guard, so a press counts even when nothing is saved.
  async function save() {
    tracker.action.generate_intention({
      ability_name: IMAGE_ABILITY,
      object_type: 'image',
      generate_location: 'create',
      origin: 'task_list',
      user_scene,
    })
    // Read once, before the waiting starts, so the cut is made from the place at the time of the
    // press.
    const rest = position.current
    if (!picture || !frame || !rest || isBusy) return
    setIsBusy(true)
    // The cut is worked out when the image is loaded, since it needs the natural size and not the
    // one on screen. The spread order matters: a box at 10, 20 of 300 by 400 with a rest at -5, 20
    // becomes -5, 20 of 300 by 400.
    const isSaved = await submitEditedImage(imageId, () =>
      renderCut(imageUrl, ({ naturalWidth: width, naturalHeight: height }) =>
        cutOf({ width, height }, { ...picture, ...rest }, frame),
      ),
    )
    setIsBusy(false)
    // A save that did not succeed leaves the sheet open with ratio and position as they were.
    if (!isSaved) return
    close()
    tracker.action.cut_page_finish({ user_scene })
  }

  return (
    <PhotoSheet
      title={i18n.get('Crop_Title')}
      isBusy={isBusy}
      onClose={close}
      onSave={() => void save()}
      tools={<CropRatioBar ratio={ratio} scaleFunc={setRatio} />}
    >
      <div
        ref={placeRef}
        role="application"
        aria-label={i18n.get('Common_Picture_Label')}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys move the picture.
        tabIndex={0}
        className={styles.place}
      >
        <EditedPicture
          ref={pictureRef}
          url={imageUrl}
          box={picture}
          onLoad={measure}
          className={styles.picture}
        />
        {frame && <div className={styles.frame} style={toStyle(frame)} />}
      </div>
    </PhotoSheet>
  )
}
