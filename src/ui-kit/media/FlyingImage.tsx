import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'

/** A place on the screen in px. */
export interface ScreenBox {
  x: number
  y: number
  width: number
  height: number
  /** Of its corners. */
  radius?: number
}

interface FlyingImageProps {
  src: string
  start?: ScreenBox
  end?: ScreenBox
  objectFit?: CSSProperties['objectFit']
  objectPosition?: CSSProperties['objectPosition']
  /** Seconds. */
  duration?: number
  /** Takes off now, or waits at its start. */
  play?: boolean
  /** Takes off once the picture is there. */
  playAfterLoaded?: boolean
  onStart?: () => void
  /** Called on landing; without it the picture then goes. */
  onSettle?: () => void
}

const toFrame = ({ x, y, width, height, radius = 0 }: ScreenBox): Keyframe => ({
  transform: `translate(${x}px, ${y}px)`,
  // Not a scale: the crop of the picture has to change on the way.
  width: `${width}px`,
  height: `${height}px`,
  borderRadius: `${radius}px`,
})

/** A picture that flies over everything from one place to another, such as from its thumbnail to the full screen. */
export function FlyingImage({
  src,
  start,
  end,
  objectFit = 'contain',
  objectPosition = 'center',
  duration = 0.4,
  play = true,
  playAfterLoaded = false,
  onStart,
  onSettle,
}: FlyingImageProps) {
  const ref = useRef<HTMLImageElement>(null)
  const hasTakenOff = useRef(false)
  const [hasLanded, setHasLanded] = useState(false)

  const settle = useEffectEvent(() => {
    if (onSettle) onSettle()
    else setHasLanded(true)
  })

  const takeOff = useEffectEvent(() => {
    if (!ref.current || !start || !end || !play || hasTakenOff.current) return
    hasTakenOff.current = true
    onStart?.()
    const flight = ref.current.animate([toFrame(start), toFrame(end)], {
      duration: wantsLessMotion() ? 0 : duration * 1000,
      easing: 'ease-in-out',
      fill: 'forwards',
    })
    flight.onfinish = () => settle()
  })

  const canTakeOff = play && end !== undefined
  useEffect(() => {
    if (canTakeOff && !playAfterLoaded) takeOff()
  }, [canTakeOff, playAfterLoaded])

  if (!start || (!play && !end) || hasLanded) return null
  const style: CSSProperties = {
    ...(toFrame(start) as CSSProperties),
    position: 'fixed',
    top: 0,
    left: 0,
    maxWidth: 'none',
    zIndex: 'var(--layer-flying)',
    pointerEvents: 'none',
    objectFit,
    objectPosition,
  }
  return createPortal(
    <img ref={ref} src={src} alt="" style={style} onLoad={() => playAfterLoaded && takeOff()} />,
    document.body,
  )
}
