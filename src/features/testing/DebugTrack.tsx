import { useEffect, useReducer, useState } from 'react'
import { createPortal } from 'react-dom'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import styles from './TestTool.module.css'

/** What events will say of the way that the user has come. Switched from the browser's console. */
export function DebugTrack() {
  const [isShown, setIsShown] = useState(false)
  const [, drawAgain] = useReducer((count: number) => count + 1, 0)
  useEffect(() => offerSwitches(setIsShown), [])

  if (!isShown) return null
  return createPortal(
    <div className={styles.track} dir="ltr" data-react-aria-top-layer="true">
      {JSON.stringify(trackRecorder.source, null, 2)}
      <button type="button" onClick={drawAgain}>
        Update
      </button>
    </div>,
    document.body,
  )
}

/** Reading one of them in the console acts. */
function offerSwitches(show: (isShown: boolean) => void) {
  const acting = (act: () => void) => ({
    enumerable: true,
    get() {
      act()
      return 'Ok!'
    },
  })
  const switches = Object.defineProperties(
    {},
    {
      打开埋点存储: acting(() => show(true)),
      关闭埋点存储: acting(() => show(false)),
      打开曝光指示器: acting(() => {
        window.debugExpor = true
      }),
      关闭曝光指示器: acting(() => {
        window.debugExpor = false
      }),
    },
  )
  console.log('埋点调试器', switches)
}
