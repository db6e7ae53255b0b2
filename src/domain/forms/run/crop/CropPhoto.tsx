/*
 * Loads a photo into a modal dialog, lets the user move and enlarge it under a frame, and hands
 * the framed part on as a JPEG file. The tool is mounted only once the picture has loaded, so its
 * natural size is known from the start. Fingers, keys, slider and shape chips all change one view,
 * made up of a zoom and the point of the picture at the frame's centre. Both the picture's place
 * on the screen and the cut are worked out from that view.
 */
import {
  type CSSProperties,
  type KeyboardEvent,
  type PointerEvent,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { createPortal } from 'react-dom'
import { i18n } from '#/foundation/i18n/i18n'
import { loadImage } from '#/foundation/media/drawImage'
import { Toast } from '#/foundation/util/Toast'
import { holdBack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Chip } from '#/ui-kit/controls/Chip'
import { Slider } from '#/ui-kit/controls/Slider'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { toastTexts } from '#/ui-kit/feedback/toastTexts'
import type { Rect, Size } from '../groupPhoto/faceBoxes'
import styles from './CropPhoto.module.css'
import { type CropView, cropRectOf, fillFrame, MAX_ZOOM, moveView, viewScale, WHOLE_VIEW } from './cropView'

const MARGIN_PX = 24
/**
 * A share of the window's height; the rest is left for the tools.
 */
const MAX_FRAME_HEIGHT = 0.6
const QUALITY = 0.92
const KEY_STEP_PX = 16
/** Which way the picture moves under the frame. */
const KEY_STEPS: Record<string, [number, number] | undefined> = {
  ArrowLeft: [-KEY_STEP_PX, 0],
  ArrowRight: [KEY_STEP_PX, 0],
  ArrowUp: [0, -KEY_STEP_PX],
  ArrowDown: [0, KEY_STEP_PX],
}
const SHAPES = [
  { name: '1:1', ratio: 1 },
  { name: '3:4', ratio: 3 / 4 },
  { name: '4:3', ratio: 4 / 3 },
]

export interface CropPhotoProps {
  /** Address of the full picture. */
  src: string
  /**
   * Gets the finished file. The dialog does not close itself afterwards: that is left to the
   * owner.
   */
  onCrop: (file: File) => void
  onClose: () => void
}

/** Cuts out a part of a photo: it is moved and enlarged under a frame. */
export function CropPhoto({ src, onCrop, onClose }: CropPhotoProps) {
  const dialogRef = useRef<HTMLDialogElement>(null)
  const [image, setImage] = useState<HTMLImageElement>()
  // Lets the effects call the latest `onClose` without running again when the owner passes a new
  // function.
  const close = useEffectEvent(onClose)

  useEffect(() => holdBack(() => close()), [])

  // Runs before the first paint. Only `showModal` makes the dialog modal and lifts it into the top
  // layer; without it nothing would be seen.
  useLayoutEffect(() => {
    const dialog = dialogRef.current
    dialog?.showModal()
    // Only a dialog that is closed before it goes gives the focus back.
    return () => dialog?.close()
  }, [])

  useEffect(() => {
    // Turns false when `src` changes or the dialog goes. A late picture is then dropped, and a
    // late failure neither shows a toast nor closes anything.
    let isCurrent = true
    const fail = () => {
      if (!isCurrent) return
      Toast.error(toastTexts.Common_Try_Later_Toast())
      close()
    }
    loadImage(src).then(loaded => isCurrent && setImage(loaded), fail)
    return () => {
      isCurrent = false
    }
  }, [src])

  return createPortal(
    <div data-react-aria-top-layer="true">
      <dialog
        ref={dialogRef}
        className={styles.dialog}
        data-tone="night"
        aria-label={i18n.get('Crop_Title')}
        onClose={onClose}
      >
        {image ? (
          <CropTool image={image} onCrop={onCrop} onClose={onClose} />
        ) : (
          <Spinner className={styles.loading} color="white" />
        )}
      </dialog>
    </div>,
    document.body,
  )
}

type Point = { x: number; y: number }
const distance = (one: Point, other: Point) => Math.hypot(one.x - other.x, one.y - other.y)

function CropTool({ image, onCrop, onClose }: Omit<CropPhotoProps, 'src'> & { image: HTMLImageElement }) {
  const picture = { width: image.naturalWidth, height: image.naturalHeight }
  // Made anew on each render, so shapes are compared by name and not by identity.
  const original = { name: i18n.get('CropScale_Original_Title'), ratio: picture.width / picture.height }
  const [shape, setShape] = useState(original)
  const [view, setView] = useState(WHOLE_VIEW)
  const [isBusy, setIsBusy] = useState(false)
  // The last known place of each pressed pointer, by its id. It is a ref because these places
  // alone need no new render.
  const fingers = useRef(new Map<number, Point>())
  const frame = fitFrame(shape.ratio)

  function hold({ currentTarget, pointerId, clientX, clientY }: PointerEvent) {
    // Moves and the release keep coming here even when the finger leaves the stage; otherwise it
    // could stay in the map.
    currentTarget.setPointerCapture(pointerId)
    fingers.current.set(pointerId, { x: clientX, y: clientY })
  }

  /** One finger moves the picture, two also enlarge it. */
  function drag({ pointerId, clientX, clientY }: PointerEvent) {
    const before = fingers.current.get(pointerId)
    // A mouse also sends moves without a button held; such a pointer was never put in the map.
    if (!before) return
    const now = { x: clientX, y: clientY }
    const other = [...fingers.current].find(([id]) => id !== pointerId)?.[1]
    fingers.current.set(pointerId, now)
    // Fingers that go from 100 to 110 px apart enlarge by 1.1. The `|| 1` avoids a division by
    // zero when both were on the same point.
    const factor = other ? distance(now, other) / (distance(before, other) || 1) : 1
    // Each finger sends its own moves. When two both go 20 px to the right, each adds 10, and the
    // picture moves 20 px, not 40.
    const share = other ? 0.5 : 1
    // Several moves can arrive before the next render, so each builds on the latest view and not
    // on the rendered one.
    setView(view => {
      const moved = moveView(view, (now.x - before.x) * share, (now.y - before.y) * share, picture, frame)
      return fillFrame({ ...moved, zoom: moved.zoom * factor }, picture, frame)
    })
  }

  const release = ({ pointerId }: PointerEvent) => fingers.current.delete(pointerId)

  function moveByKey(event: KeyboardEvent) {
    const step = KEY_STEPS[event.key]
    if (!step) return
    // Only arrow keys get this far, so the page does not scroll with them, while Tab and Escape
    // keep their usual effect.
    event.preventDefault()
    setView(moveView(view, ...step, picture, frame))
  }

  async function finish() {
    setIsBusy(true)
    // Any failure of the cut becomes undefined: the user gets a toast and the tool stays open with
    // the same view.
    const file = await cutPicture(image, cropRectOf(view, picture, frame)).catch(() => undefined)
    setIsBusy(false)
    if (!file) {
      Toast.error(toastTexts.Common_Try_Later_Toast())
      return
    }
    onCrop(file)
  }

  return (
    <>
      <div
        role="application"
        aria-label={i18n.get('Common_Picture_Label')}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys move the picture.
        tabIndex={0}
        className={styles.stage}
        onPointerDown={hold}
        onPointerMove={drag}
        onPointerUp={release}
        onPointerCancel={release}
        onKeyDown={moveByKey}
      >
        <div className={styles.frame} style={frame}>
          <img
            src={image.src}
            alt=""
            crossOrigin="anonymous"
            draggable={false}
            style={placePicture(view, picture, frame)}
          />
        </div>
      </div>
      <div className={styles.tools}>
        <div className={styles.shapes}>
          {[original, ...SHAPES].map(option => (
            <Chip
              key={option.name}
              selected={option.name === shape.name}
              onClick={() => {
                setShape(option)
                // `frame` still belongs to the old shape until the next render, so the view is
                // fitted to a frame worked out from the new ratio.
                setView(fillFrame(view, picture, fitFrame(option.ratio)))
              }}
            >
              <bdi>{option.name}</bdi>
            </Chip>
          ))}
        </div>
        <Slider
          aria-label={i18n.get('Crop_Title')}
          min={1}
          max={MAX_ZOOM}
          step={0.01}
          value={view.zoom}
          onChange={zoom => setView(fillFrame({ ...view, zoom }, picture, frame))}
        />
        <div className={styles.actions}>
          <Button type="dark_secondary" size="large" onClick={onClose}>
            {i18n.get('Common_Cancel_Action')}
          </Button>
          <Button type="dark_primary" size="large" loading={isBusy} onClick={finish}>
            {i18n.get('Crop_Title')}
          </Button>
        </div>
      </div>
    </>
  )
}

/** The largest frame of the shape that leaves room for the tools. */
function fitFrame(ratio: number): Size {
  // The tighter of two limits wins. For 1:1, a window of 1000 × 800 allows 952 by width and 480 by
  // height, which gives 480 × 480; one of 400 × 800 gives 352 × 352.
  const width = Math.min(window.innerWidth - 2 * MARGIN_PX, window.innerHeight * MAX_FRAME_HEIGHT * ratio)
  return { width, height: width / ratio }
}

/**
 * Puts the view's point at the frame's centre, counted from the picture's upper left corner, which
 * must therefore be the transform's origin. A picture 2000 px wide at scale 0.5 with `x` 0.5 in a
 * frame of 480 gets a left of 240 - 500 = -260, so it reaches 260 px past both sides.
 */
function placePicture(view: CropView, picture: Size, frame: Size): CSSProperties {
  const scale = viewScale(view, picture, frame)
  const left = frame.width / 2 - view.x * picture.width * scale
  const top = frame.height / 2 - view.y * picture.height * scale
  return {
    width: picture.width,
    height: picture.height,
    transform: `translate(${left}px, ${top}px) scale(${scale})`,
  }
}

/** A part of a picture as a picture of its own. */
function cutPicture(image: HTMLImageElement, [x, y, width, height]: Rect): Promise<File> {
  const canvas = document.createElement('canvas')
  // The canvas is as large as the part in the picture's own pixels, rounded to whole ones, so the
  // cut does not depend on the frame's size on the screen.
  canvas.width = Math.round(width)
  canvas.height = Math.round(height)
  canvas.getContext('2d')?.drawImage(image, x, y, width, height, 0, 0, canvas.width, canvas.height)
  // `toBlob` answers through a callback, with null if no picture could be made. That rejects, and
  // so does an error thrown in here, so the caller has one kind of failure to catch.
  return new Promise((resolve, reject) => {
    canvas.toBlob(
      blob =>
        blob
          ? resolve(new File([blob], 'crop.jpg', { type: blob.type }))
          : reject(new Error('The picture could not be cut')),
      'image/jpeg',
      QUALITY,
    )
  })
}
