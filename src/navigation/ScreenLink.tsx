import type { ComponentProps, MouseEvent } from 'react'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { openStack } from './popupStack'
import type { ContainerParams, ScreenArguments, ScreenId, ScreenParams } from './ScreenParams'
import { addressOf, isScreenBuilt } from './screens'

interface ScreenLinkProps<Id extends ScreenId> extends Omit<ComponentProps<'a'>, 'href' | 'target'> {
  to: Id
  params: ScreenParams[Id] & ContainerParams
}

/** The browser opens these beside the page: in a tab, in a window, or as a file. */
const isForBrowser = ({ button, ctrlKey, metaKey, shiftKey, altKey }: MouseEvent) =>
  button !== 0 || ctrlKey || metaKey || shiftKey || altKey

/** Leads to a screen. Its address follows from the screen's row, so it can be copied and opened in a tab of its own. */
export function ScreenLink<Id extends ScreenId>({
  to,
  params,
  onClick,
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
        onClick?.(event)
        if (event.defaultPrevented || isForBrowser(event)) return
        event.preventDefault()
        openStack(to, ...([params] as ScreenArguments<Id>))
      }}
    >
      {children}
    </a>
  )
}
