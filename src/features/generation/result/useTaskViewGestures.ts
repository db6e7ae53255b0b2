/*
 * Ties the touch gestures of the view of results to its state. The caller puts `areaRef` on the
 * element to be touched; the effect attaches the gestures there and removes them on unmount or
 * when `inTask` changes.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { vibrate } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { popStack } from '#/navigation/popupStack'
import { attachHold } from '#/ui-kit/media/attachHold'
import { attachVerticalPan } from './attachVerticalPan'

const VIBRATION_MS = 10

/** Up and down move the strip of tasks, further down closes. In the app, a finger at rest shows the inputs. */
export function useTaskViewGestures(inTask: boolean, changePreview: (isOn: boolean) => void) {
  const areaRef = useRef<HTMLElement>(null)
  const [isStripShown, setIsStripShown] = useState(inTask)
  // Vibrates when the hold begins, not when it ends, while the preview follows both.
  const hold = useEffectEvent((isHeld: boolean) => {
    if (isHeld) vibrate(VIBRATION_MS)
    changePreview(isHeld)
  })

  useEffect(() => {
    const area = areaRef.current
    if (!area) return
    const detachPan = attachVerticalPan(area, {
      isStripShown: inTask,
      onStripChange: setIsStripShown,
      onPullAway: () => void popStack(),
    })
    // Outside the app no hold is attached, so there may be nothing to detach later.
    const detachHold = platform.isInApp
      ? attachHold(
          area,
          () => hold(true),
          () => hold(false),
        )
      : undefined
    return () => {
      detachPan()
      detachHold?.()
    }
  }, [inTask])

  return { areaRef, isStripShown }
}
