import { useEffect } from 'react'
import { LogCategory, logger } from '#/foundation/log/logger'
import type { PopupId } from '#/foundation/popupIds'
import { InPopupProvider } from '#/foundation/util/layoutContexts'
import { popStack, usePopupStackStore } from '#/navigation/popupStack'
import type { NamedScreen } from '#/navigation/readAddress'
import type { ContainerParams } from '#/navigation/ScreenParams'
import { classNames } from '#/ui-kit/classNames'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { PopupFrame } from '#/ui-kit/feedback/PopupFrame'
import { ScreenName } from '#/ui-kit/feedback/ScreenName'
import { SuspenseFallback } from '#/ui-kit/feedback/SuspenseFallback'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { Freeze } from '#/ui-kit/lazy/Freeze'
import { LazyScreen } from '#/ui-kit/lazy/LazyScreen'
import { KeepPlace } from './KeepPlace'
import styles from './ScreenStack.module.css'
import { isPage, loaderOf, placeOf } from './screenViews'

const FIRST_PAGE = 'page'

/** From where each kind of drawer comes. */
const MOTIONS = { sheet: 'rise', side: 'slideIn', dialog: 'fade', viewer: 'fade' } as const

const NarrowDrawer = createLazyComponent(async () => ({
  default: (await import('./NarrowDrawer')).NarrowDrawer,
}))

const closeTop = () => {
  // What wants to stay has said so itself.
  popStack().catch(() => {})
}
const logFailure = (error: Error) => logger.error(LogCategory.GLOBAL, 'A screen has failed', error)

interface EntryProps {
  id: PopupId
  /** The entry's key in the stack. */
  name: string
  screenProps: ContainerParams
  isVisible: boolean
  /** Lies under a page. */
  isResting: boolean
}

/** What is open: the top page, the drawers over it, and below them the pages that Back leads to, as they were left. */
export function ScreenStack({ firstPage }: { firstPage: NamedScreen }) {
  const stack = usePopupStackStore(state => state.stack)
  const entries = [{ ...firstPage, key: FIRST_PAGE, visible: true }, ...stack]
  // A drawer that was opened by its address, in a tab of its own, is the page there.
  const standsAlone = ({ id, key }: (typeof entries)[number]) => key === FIRST_PAGE || isPage(id)
  const shown = entries.findLastIndex(entry => entry.visible && standsAlone(entry))
  return entries.map((entry, index) => {
    const { id, key, props, visible } = entry
    const Entry = standsAlone(entry) ? Page : Drawer
    return (
      <Entry key={key} id={id} name={key} screenProps={props} isVisible={visible} isResting={index < shown} />
    )
  })
}

function Page({ id, name, screenProps, isVisible, isResting }: EntryProps) {
  const { onClose, ...params } = screenProps
  useEffect(() => onClose, [])
  const isHidden = isResting || !isVisible
  const screen = <Screen id={id} name={name} screenProps={params} isResting={isHidden} />
  return (
    <main
      className={classNames(styles.page, placeOf(id) === 'whole' && styles.whole)}
      hidden={isHidden}
      tabIndex={-1}
      data-popup-panel
    >
      {name === FIRST_PAGE ? screen : <InPopupProvider id={name}>{screen}</InPopupProvider>}
    </main>
  )
}

function Drawer({ id, name, screenProps, isVisible, isResting }: EntryProps) {
  const { onClose, ...params } = screenProps
  const place = placeOf(id) as keyof typeof MOTIONS | 'narrow'
  const frame = { isPopupVisible: isVisible, isResting, handleClose: closeTop, onClose }
  const content = (
    <InPopupProvider id={name}>
      <Screen id={id} name={name} screenProps={params} isResting={isResting} />
    </InPopupProvider>
  )
  if (place === 'narrow') {
    return (
      <NarrowDrawer {...frame} id={id}>
        {content}
      </NarrowDrawer>
    )
  }
  return (
    <PopupFrame {...frame} motion={MOTIONS[place]} closesOn="mask" className={styles[place]}>
      {content}
    </PopupFrame>
  )
}

function Screen({ id, name, screenProps, isResting }: Omit<EntryProps, 'isVisible'>) {
  return (
    <ErrorBoundary fallback={<LoadFailure onRetry={() => window.location.reload()} />} callback={logFailure}>
      <Freeze isFrozen={isResting}>
        <LazyScreen
          loader={loaderOf(id)}
          screenProps={screenProps}
          fallback={<SuspenseFallback transparent />}
        >
          <ScreenName />
          <KeepPlace name={name} />
        </LazyScreen>
      </Freeze>
    </ErrorBoundary>
  )
}
