import { type KeyboardEvent, type ReactNode, useEffect, useState } from 'react'
import { LogCategory, logger } from '#/foundation/log/logger'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import type { PopupId } from '#/foundation/popupIds'
import { StateKeeperContext } from '#/foundation/state/StateKeeperContext'
import { InPopupProvider } from '#/foundation/util/layoutContexts'
import { historySync } from '#/navigation/history/historySync'
import { closeEntry, usePopupStackStore } from '#/navigation/popupStack'
import type { NamedScreen } from '#/navigation/readAddress'
import type { ContainerParams } from '#/navigation/ScreenParams'
import { classNames } from '#/ui-kit/classNames'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { ScreenName, ScreenNamePlace } from '#/ui-kit/feedback/ScreenName'
import { SuspenseFallback } from '#/ui-kit/feedback/SuspenseFallback'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import type { ScreenLoader } from '#/ui-kit/lazy/createScreenLoader'
import { Freeze } from '#/ui-kit/lazy/Freeze'
import { LazyScreen } from '#/ui-kit/lazy/LazyScreen'
import { catchFocus, passEscapeOn } from './catchFocus'
import { GlobalNav } from './GlobalNav'
import { KeepPlace } from './KeepPlace'
import { keptStates } from './keptStates'
import { outlineOf } from './outlineOf'
import { drawerFrame } from './preloadDrawerFrame'
import styles from './ScreenStack.module.css'
import { isInEvening, isPage, liesOver, loaderOf, placeOf } from './screenViews'

/** Of the screens that rest, the last ones stay as they are. Those further down are built anew when Back leads there. */
const KEPT_SCREENS = 20

const BackToTop = createLazyComponent(async () => {
  await firstScreenShown()
  return import('./BackToTop')
})

const logFailure = (error: Error) => logger.error(LogCategory.GLOBAL, 'A screen has failed', error)

interface EntryProps {
  id: PopupId
  /** The entry's key in the stack; in the page below all others, of the history. */
  name: string
  screenProps: ContainerParams
  isVisible: boolean
  /** Lies under a page. */
  isResting: boolean
  isFirst: boolean
}

/** What is open: the top page, the drawers over it, and below them the pages that Back leads to, as they were left. */
export function ScreenStack({ firstPage }: { firstPage: NamedScreen }) {
  const stack = usePopupStackStore(state => state.stack)
  useEffect(() => catchFocus(), [stack])
  useEffect(passEscapeOn, [])
  const entries = [{ ...firstPage, key: historySync.pageKey, visible: true }, ...stack]
  // A drawer that was opened by its address, in a tab of its own, is the page there.
  const isPageAt = (index: number) => index === 0 || isPage(entries[index].id)
  const shown = entries.findLastIndex(({ visible }, index) => visible && isPageAt(index))
  const screens = entries.map(({ id, key, props, visible }, index) => (
    <Kept key={key} isResting={index < shown} isDeep={index < shown - KEPT_SCREENS}>
      <ScreenNamePlace>
        <Entry
          id={id}
          name={key}
          screenProps={props}
          isVisible={visible}
          isResting={index < shown}
          isFirst={index === 0}
          isPage={isPageAt(index)}
        />
      </ScreenNamePlace>
    </Kept>
  ))
  return (
    <>
      <GlobalNav page={entries[shown]} />
      {screens}
    </>
  )
}

/** After a reload, what rests is not built before somebody comes back to it. */
function Kept({ isResting, isDeep, children }: { isResting: boolean; isDeep: boolean; children: ReactNode }) {
  const [isBuilt, setIsBuilt] = useState(!isResting)
  const isWanted = isResting ? isBuilt && !isDeep : true
  if (isWanted !== isBuilt) setIsBuilt(isWanted)
  return isWanted && children
}

function Entry({ isPage, ...entry }: EntryProps & { isPage: boolean }) {
  return isPage ? <Page {...entry} /> : <Drawer {...entry} />
}

function Page({ id, name, screenProps, isVisible, isResting, isFirst }: EntryProps) {
  const { onClose, ...params } = screenProps
  useEffect(() => onClose, [])
  const isHidden = isResting || !isVisible

  function closeOnEscape(event: KeyboardEvent) {
    // What lies over the page, and a word that is being composed, take it first.
    if (event.key === 'Escape' && !event.defaultPrevented && !event.nativeEvent.isComposing) closeEntry(name)
  }

  const screen = <Screen id={id} name={name} screenProps={params} isResting={isHidden} />
  return (
    <main
      className={classNames(
        styles.page,
        placeOf(id) === 'whole' && styles.whole,
        isInEvening(id) && styles.evening,
      )}
      hidden={isHidden}
      tabIndex={-1}
      onKeyDown={!isFirst && liesOver(id) ? closeOnEscape : undefined}
      data-popup-panel
    >
      {isFirst ? screen : <InPopupProvider id={name}>{screen}</InPopupProvider>}
      <BackToTop />
    </main>
  )
}

function Drawer({ id, name, screenProps, isVisible, isResting }: EntryProps) {
  const { onClose, ...params } = screenProps
  const [DrawerFrame] = useState(() => drawerFrame.View)
  return (
    <DrawerFrame
      id={id}
      isPopupVisible={isVisible}
      isResting={isResting}
      // Not whatever is on top: that may be too new to count as shown.
      handleClose={() => closeEntry(name)}
      onClose={onClose}
    >
      <InPopupProvider id={name}>
        <Screen id={id} name={name} screenProps={params} isResting={isResting} />
      </InPopupProvider>
    </DrawerFrame>
  )
}

/** A screen comes with the lists that it had. */
function withKept(loader: ScreenLoader, name: string): ScreenLoader {
  if (!keptStates.hasAway(name)) return loader
  const view = keptStates.fetch(name).then(loader.read)
  return { ...loader, read: () => view }
}

function Screen({
  id,
  name,
  screenProps,
  isResting,
}: Pick<EntryProps, 'id' | 'name' | 'screenProps' | 'isResting'>) {
  const [keeper] = useState(() => keptStates.keeperOf(name))
  const [loader] = useState(() => withKept(loaderOf(id), name))
  const Outline = outlineOf(id)
  return (
    <ErrorBoundary fallback={<LoadFailure onRetry={() => window.location.reload()} />} callback={logFailure}>
      <StateKeeperContext value={keeper}>
        <Freeze isFrozen={isResting}>
          <LazyScreen
            loader={loader}
            screenProps={screenProps}
            fallback={Outline ? <Outline {...screenProps} /> : <SuspenseFallback transparent />}
          >
            <ScreenName />
            <KeepPlace name={name} />
          </LazyScreen>
        </Freeze>
      </StateKeeperContext>
    </ErrorBoundary>
  )
}
