import type { CSSProperties, MouseEvent, ReactNode } from 'react'
import { localizePath } from '#/foundation/i18n/localeNavigation'

interface CrawlableLinkProps {
  /** A path inside the client; without one only the children are drawn. */
  path?: string
  className?: string
  style?: CSSProperties
  onClick?: (event: MouseEvent<HTMLAnchorElement>) => void
  onMouseEnter?: (event: MouseEvent<HTMLAnchorElement>) => void
  onMouseLeave?: (event: MouseEvent<HTMLAnchorElement>) => void
  children?: ReactNode
}

/** Gives crawlers a real address, while a click stays inside the client. */
export function CrawlableLink({ path, onClick, children, ...rest }: CrawlableLinkProps) {
  if (path === undefined || path === null) return children
  return (
    <a
      {...rest}
      href={`${location.protocol}//${location.host}${localizePath(path)}`}
      onClick={event => {
        event.preventDefault()
        onClick?.(event)
      }}
    >
      {children}
    </a>
  )
}
