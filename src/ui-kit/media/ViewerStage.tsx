import { type CSSProperties, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import type { PopupId } from '#/foundation/popupIds'
import { popupStackRef } from '#/foundation/popupStackRef'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { classNames } from '#/ui-kit/classNames'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { attachDragAway } from './attachDragAway'
import { FlyingImage, type ScreenBox } from './FlyingImage'
import styles from './ViewerStage.module.css'

const FLIGHT_IN_S = 0.3
/** Has to land before the stack takes the popup away. */
const FLIGHT_OUT_S = 0.25
const FRAME_RADIUS_PX = 20

export interface ViewerProps {
  /** The thumbnail's place on the screen. */
  pos?: ScreenBox
  onLongPress?: () => void
  /** How the thumbnail draws its picture. */
  objectFit?: CSSProperties['objectFit']
  objectPosition?: CSSProperties['objectPosition']
  /** The thumbnail: hidden while its picture is in the viewer. */
  hiddenControl?: HTMLElement | null
  /** Drawn over the picture, such as a download button. */
  plugin?: ReactNode
  /** The plugin is a whole page around the picture, which leaves it room and lies on these colours. */
  backdrop?: ReactNode
}

interface ViewerStageProps extends ViewerProps {
  elementId: string
  popupId: PopupId
  /** The still picture that flies; without one the content shows at once. */
  flightSrc?: string
  /** A still picture: with round corners, and a button that closes. */
  isStill?: boolean
  /** Flies back too when the popup was closed from outside. */
  fliesBackAlways?: boolean
  children: ReactNode
}

interface Flight {
  start: ScreenBox
  end: ScreenBox
  isBack: boolean
}

interface Size {
  width: number
  height: number
}

/** Where a picture is seen inside the box that contains it. */
function findPictureBox(box: DOMRect, size: Size): ScreenBox {
  const scale = Math.min(box.width / size.width, box.height / size.height)
  const width = size.width * scale
  const height = size.height * scale
  return { x: box.x + (box.width - width) / 2, y: box.y + (box.height - height) / 2, width, height }
}

function setHidden(element: HTMLElement | null | undefined, isHidden: boolean): void {
  if (element) element.style.opacity = isHidden ? '0' : ''
}

/** A full screen for one picture or video that comes flying from its thumbnail and goes back there. */
export function ViewerStage({
  elementId,
  popupId,
  flightSrc,
  pos,
  onLongPress,
  objectFit = 'contain',
  objectPosition = 'center',
  hiddenControl,
  plugin,
  backdrop,
  isStill = false,
  fliesBackAlways = false,
  children,
}: ViewerStageProps) {
  const groundRef = useRef<HTMLDivElement>(null)
  const pictureRef = useRef<HTMLDivElement>(null)
  const isPressHandled = useRef(false)
  const [size, setSize] = useState<Size>()
  const [flight, setFlight] = useState<Flight>()
  const [isShown, setIsShown] = useState(flightSrc === undefined)
  const popupKey = useInPopup()

  const hideThumbnail = useEffectEvent((isHidden: boolean) => setHidden(hiddenControl, isHidden))

  const findEnd = (box: DOMRect, picture: Size): ScreenBox => ({
    ...findPictureBox(box, picture),
    radius: backdrop || isStill ? FRAME_RADIUS_PX : 0,
  })

  const flyIn = useEffectEvent((loaded: Size) => {
    setSize(loaded)
    hideThumbnail(true)
    const box = pictureRef.current?.getBoundingClientRect()
    if (pos && box) setFlight({ start: pos, end: findEnd(box, loaded), isBack: false })
    else setIsShown(true)
  })

  function flyBack() {
    const box = pictureRef.current?.getBoundingClientRect()
    if (!pos || !size || !box || flight?.isBack) return
    setFlight({ start: findEnd(box, size), end: pos, isBack: true })
    setIsShown(false)
  }

  function land() {
    if (flight?.isBack) hideThumbnail(false)
    else setIsShown(true)
    setFlight(undefined)
  }

  function close() {
    flyBack()
    popupStackRef.close(popupId)
  }

  useEffect(() => {
    if (!flightSrc) {
      hideThumbnail(true)
      return () => hideThumbnail(false)
    }
    let isGone = false
    const image = new Image()
    image.src = flightSrc
    image.decode().then(
      () => !isGone && flyIn({ width: image.naturalWidth, height: image.naturalHeight }),
      error => {
        logger.error(LogCategory.BASIC, 'A viewer has no picture', error)
        // A video plays without its still, and a picture says that it is missing.
        if (!isGone) setIsShown(true)
      },
    )
    return () => {
      isGone = true
      hideThumbnail(false)
    }
    // A better picture that comes later does not fly in again.
  }, [])

  const handleClosed = useEffectEvent(({ key }: { key: string }) => {
    if (fliesBackAlways && key === popupKey) flyBack()
  })
  useEffect(() => {
    const listener = (event: { key: string }) => handleClosed(event)
    return contentEvents.on('popupClosed', listener)
  }, [])

  const pressLong = useEffectEvent(() => {
    if (!onLongPress) return
    isPressHandled.current = true
    onLongPress()
  })
  const closeAway = useEffectEvent(close)
  useEffect(() => {
    const ground = groundRef.current
    const picture = pictureRef.current
    if (!ground || !picture) return
    return attachDragAway(picture, ground, { onLongPress: () => pressLong(), onAway: () => closeAway() })
  }, [])

  function handleClick() {
    // The finger that lets go after a long press is no tap.
    if (isPressHandled.current) isPressHandled.current = false
    else close()
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: Escape closes the popup too.
    <div
      id={elementId}
      className={styles.stage}
      data-tone="night"
      onPointerDown={() => {
        isPressHandled.current = false
      }}
      onClick={handleClick}
    >
      <div ref={groundRef} className={styles.ground}>
        {backdrop}
      </div>
      {!isShown && !size && <Spinner color="var(--white)" size={32} className={styles.waiting} />}
      <div
        ref={pictureRef}
        className={classNames(
          styles.picture,
          isStill && styles.still,
          Boolean(backdrop) && styles.framed,
          !isShown && styles.isAway,
        )}
        style={size && ({ '--ratio': size.width / size.height } as CSSProperties)}
      >
        {children}
      </div>
      {plugin}
      {/* The tap goes on to the stage, which closes. What lies over the picture has a way out of its own. */}
      <button
        type="button"
        aria-label={i18n.get('Common_Close_Action')}
        className={classNames(
          styles.close,
          isStill && !plugin && styles.visible,
          !backdrop && styles.forMouse,
        )}
      >
        <SvgIcon icon="base-close" size={24} />
      </button>
      {flight && flightSrc && (
        <FlyingImage
          key={String(flight.isBack)}
          src={flightSrc}
          start={flight.start}
          end={flight.end}
          duration={flight.isBack ? FLIGHT_OUT_S : FLIGHT_IN_S}
          objectFit={objectFit}
          objectPosition={objectPosition}
          onSettle={land}
        />
      )}
    </div>
  )
}
