/*
 * Wraps an app's content in a link to its detail page and adds an exposure to the batch once
 * enough of it has been in view. The block goes along to openVavuzeApp, so the opening knows where
 * the app stood.
 */
import { type ReactNode, useRef } from 'react'
import { exposureBatcher } from '#/analytics/exposure/exposureBatcher'
import type { Publication, VavuzeBlock } from '#/foundation/api/records/apps'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { useDelayedInViewport } from '#/ui-kit/hooks/useDelayedInViewport'
import { openVavuzeApp } from './openVavuzeApp'

/**
 * Four fifths of the element have to be visible before it counts as seen.
 */
const SEEN_SHARE = 0.8
const PLACE = 'home'

interface HomeAppLinkProps {
  app: Publication
  /** In which the app stands. */
  block: VavuzeBlock
  className?: string
  children: ReactNode
}

/** Leads to an app and reports once that the user has looked at it. */
export function HomeAppLink({ app, block, className, children }: HomeAppLinkProps) {
  const ref = useRef<HTMLDivElement>(null)
  useDelayedInViewport(ref, {
    threshold: SEEN_SHARE,
    callback: isSeen => {
      const { id, resource } = app
      // Without an id nothing is reported; if only the resource lacks one, the app's own id fills
      // both fields.
      if (isSeen && id)
        exposureBatcher.add({ exposure_location: PLACE, appId: id, app_id: resource.id || id }, 'app')
    },
  })
  return (
    <div ref={ref} className={className}>
      <ScreenLink
        to={PopupId.AppDetailPage}
        params={{ pubId: app.resource.shortId }}
        onOpen={event => openVavuzeApp(app, block, event)}
      >
        {children}
      </ScreenLink>
    </div>
  )
}
