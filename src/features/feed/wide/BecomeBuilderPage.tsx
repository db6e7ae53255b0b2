import { useEffect, useRef, useState } from 'react'
import { loggingEvent } from '#/analytics/loggingEvent'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { currentLocale, openInNewTab } from '#/foundation/i18n/localeNavigation'
import { Button } from '#/ui-kit/controls/Button'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import styles from './BecomeBuilderPage.module.css'
import { type FrameElement, SiteFrame, useFrameScript } from './SiteFrame'

const isChinese = () => currentLocale().startsWith('zh')

function startBuilding(): void {
  void loggingEvent('landing_build_click')
  openInNewTab('/build')
}

function meetCreators(): void {
  if (settings.communityUrl) openInNewTab(settings.communityUrl)
}

/** Invites people to build apps. What it says was designed and published elsewhere; its buttons lead back to us. */
export function BecomeBuilderPage() {
  const { state, retry } = useFrameScript()
  const { chinese, others } = settings.frames.builder
  const [src] = useState(isChinese() ? chinese : others)
  const frameRef = useRef<FrameElement>(null)

  useEffect(() => {
    const frame = frameRef.current
    if (state !== 'ready' || !frame) return
    frame.on('create', startBuilding)
    frame.on('logo', () => openInNewTab('/'))
    frame.on('discord', meetCreators)
    // Its Chinese form names the way to other creators only by an id.
    const followId = ({ target }: Event) => {
      if (target instanceof Element && target.closest('#popup')) meetCreators()
    }
    frame.shadowRoot?.addEventListener('click', followId)
    return () => frame.shadowRoot?.removeEventListener('click', followId)
  }, [state])

  return (
    <div className={styles.page} data-tone="night">
      <h1 className={styles.name}>{i18n.get('Leaderboard_BecomeBuliderBanner_Title')}</h1>
      {state === 'loading' && <Spinner />}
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
    </div>
  )
}
