import type { ComponentProps, MouseEvent } from 'react'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { openStack } from './popupStack'
import type { ContainerParams, ScreenArguments, ScreenId, ScreenParams } from './ScreenParams'
import { addressOf, isScreenBuilt } from './screens'

export interface ScreenLinkProps<Id extends ScreenId>
  extends Omit<ComponentProps<'a'>, 'href' | 'target' | 'onClick'> {
  to: Id
  params: ScreenParams[Id] & ContainerParams
  /** Opens the screen in its own way, where something comes first (a login, a report) or more is handed over. */
  onOpen?: (event: MouseEvent<HTMLAnchorElement>) => void
}

/** The browser opens these beside the page: in a tab, in a window, or as a file. */
const isForBrowser = ({ button, ctrlKey, metaKey, shiftKey, altKey }: MouseEvent) =>
  button !== 0 || ctrlKey || metaKey || shiftKey || altKey

/** Leads to a screen. Its address follows from the screen's row, so it can be copied and opened in a tab of its own. */
export function ScreenLink<Id extends ScreenId>({
  to,
  params,
  onOpen,
  children,
  ...rest
}: ScreenLinkProps<Id>) {
  const path = addressOf(to, params)
  if (!path || !isScreenBuilt(to)) return children
  return (
    <a
      {...rest}
      href={localizePath(path)}
      onClick={event => {
        if (isForBrowser(event)) return
        event.preventDefault()
        if (onOpen) onOpen(event)
        else openStack(to, ...([params] as ScreenArguments<Id>))
      }}
    >
      {children}
    </a>
  )
}
