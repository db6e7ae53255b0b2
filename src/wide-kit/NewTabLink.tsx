import type { ComponentProps } from 'react'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import type { ScreenId, ScreenParams } from '#/navigation/ScreenParams'
import { addressOf, isScreenBuilt } from '#/navigation/screens'

interface NewTabLinkProps<Id extends ScreenId> extends Omit<ComponentProps<'a'>, 'href' | 'target'> {
  to: Id
  params: ScreenParams[Id]
}

/** Leads to a screen in a tab of its own, from a page that one comes back to again and again. */
export function NewTabLink<Id extends ScreenId>({ to, params, children, ...rest }: NewTabLinkProps<Id>) {
  const path = addressOf(to, params)
  if (!path || !isScreenBuilt(to)) return children
  return (
    <a {...rest} href={localizePath(path)} target="_blank" rel="noopener">
      {children}
    </a>
  )
}
