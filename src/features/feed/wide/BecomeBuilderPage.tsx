import { useEffect, useRef, useState } from 'react'
import { loggingEvent } from '#/analytics/loggingEvent'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { currentLocale, openInNewTab } from '#/foundation/i18n/localeNavigation'
import { Button } from '#/ui-kit/controls/Button'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { QrCode } from '#/ui-kit/media/QrCode'
import { InvitationSkeleton } from './BecomeBuilderOutline'
import styles from './BecomeBuilderPage.module.css'
import { type FrameElement, SiteFrame, useFrameScript } from './SiteFrame'

/** The code and the space around it. */
const ROOM_PX = 270
const GAP_PX = 6

const isChinese = () => currentLocale().startsWith('zh')

function startBuilding(): void {
  void loggingEvent('landing_build_click')
  openInNewTab('/build')
}

function meetCreators(): void {
  if (settings.communityUrl) openInNewTab(settings.communityUrl)
}

/**
 * The Chinese form names the way to other creators only by an id. A press follows it; the pointer and the focus bring a
 * code to scan. Returns the undo.
 */
function followCommunity(frame: FrameElement, show: (place?: DOMRect) => void): () => void {
  const stop = new AbortController()
  const follow = (types: string[], act: (button: Element) => void) => {
    for (const type of types) {
      const listen = ({ target }: Event) => {
        const button = target instanceof Element && target.closest('#popup')
        if (button) act(button)
      }
      frame.shadowRoot?.addEventListener(type, listen, { signal: stop.signal })
    }
  }
  follow(['click'], meetCreators)
  follow(['pointerover', 'focusin'], button => show(button.getBoundingClientRect()))
  follow(['pointerout', 'focusout'], () => show())
  return () => {
    stop.abort()
    show()
  }
}

/** Stands over the button, or below it where there is no room above. */
function CommunityCode({ place }: { place: DOMRect }) {
  const isBelow = place.top <= ROOM_PX
  const address = new URL(settings.communityUrl, window.location.origin).href
  return (
    <div
      className={styles.code}
      style={{
        left: place.left + place.width / 2,
        top: isBelow ? place.bottom + GAP_PX : place.top - GAP_PX,
        translate: `-50% ${isBelow ? 0 : -100}%`,
      }}
    >
      <QrCode text={address} />
    </div>
  )
}

/** Invites people to build apps. What it says was designed and published elsewhere; its buttons lead back to us. */
export function BecomeBuilderPage() {
  const { state, retry } = useFrameScript()
  const { chinese, others } = settings.frames.builder
  const [src] = useState(isChinese() ? chinese : others)
  const frameRef = useRef<FrameElement>(null)
  const [codePlace, setCodePlace] = useState<DOMRect>()

  useEffect(() => {
    const frame = frameRef.current
    if (state !== 'ready' || !frame) return
    frame.on('create', startBuilding)
    frame.on('logo', () => openInNewTab('/'))
    frame.on('discord', meetCreators)
    return followCommunity(frame, setCodePlace)
  }, [state])

  return (
    <div className={styles.page} data-tone="night">
      <h1 className={styles.name}>{i18n.get('Leaderboard_BecomeBuliderBanner_Title')}</h1>
      {state === 'loading' && <InvitationSkeleton />}
      {state === 'failed' && (
        <div>
          <LoadFailure onRetry={retry} />
          {/* Building needs no invitation. */}
          <Button type="dark_secondary" size="large" onClick={startBuilding}>
            {i18n.get('Leaderboard_BecomeBuliderBanner_Title')}
          </Button>
        </div>
      )}
      {state === 'ready' && <SiteFrame ref={frameRef} src={src} />}
      {codePlace && settings.communityUrl && <CommunityCode place={codePlace} />}
    </div>
  )
}
