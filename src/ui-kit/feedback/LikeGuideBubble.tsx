import { type CSSProperties, useEffect, useRef } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { languageState } from '#/foundation/i18n/languageState'
import { isRtlLocale } from '#/foundation/i18n/locales'
import { GuideBubble } from './GuideBubble'
import { PictureBubble } from './PictureBubble'

const SHOWN_MS = 5000

interface LikeGuideBubbleProps {
  onDismiss: () => void
  type?: 'default' | 'rightWithImg'
  style?: CSSProperties
}

/** Asks for a heart before an app runs. Goes by itself, or with a tap anywhere else. */
export function LikeGuideBubble({ onDismiss, type = 'default', style }: LikeGuideBubbleProps) {
  const bubbleRef = useRef<HTMLDivElement>(null)

  useEffect(() => {
    const stop = new AbortController()
    const timer = setTimeout(onDismiss, SHOWN_MS)
    const dismissOutside = (event: MouseEvent) => {
      if (!bubbleRef.current?.contains(event.target as Node)) onDismiss()
    }
    // In the next tick, or the very tap that opened the bubble would close it.
    const pending = setTimeout(() => {
      document.addEventListener('click', dismissOutside, { signal: stop.signal })
    })
    return () => {
      clearTimeout(timer)
      clearTimeout(pending)
      stop.abort()
    }
  }, [onDismiss])

  const text = i18n.get('Common_Like_Guide')
  const isRtl = isRtlLocale(languageState.getLanguage())
  return (
    // It comes in place of the run that was asked for: that has to be said.
    <div ref={bubbleRef} role="alert" style={style}>
      {type === 'rightWithImg' ? (
        <PictureBubble
          type="videoLike"
          position={isRtl ? 'leftCenter' : 'rightCenter'}
          arrowSize={6}
          arrowRadius={2}
          withFloat
        >
          {text}
        </PictureBubble>
      ) : (
        <GuideBubble position="leftBottom" withFloat>
          {text}
        </GuideBubble>
      )}
    </div>
  )
}
