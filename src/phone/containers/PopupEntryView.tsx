import type { ComponentType } from 'react'
import { LogCategory, logger } from '#/foundation/log/logger'
import { InPopupProvider } from '#/foundation/util/layoutContexts'
import { popStack } from '#/navigation/popupStack'
import type { ContainerParams } from '#/navigation/ScreenParams'
import type { ScreenPlacement } from '#/navigation/screenRow'
import { DialogName } from '#/ui-kit/feedback/DialogName'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { SuspenseFallback } from '#/ui-kit/feedback/SuspenseFallback'
import type { ScreenLoader } from '#/ui-kit/lazy/createScreenLoader'
import { LazyScreen } from '#/ui-kit/lazy/LazyScreen'
import { BlurMaskContainer } from './BlurMaskContainer'
import { BottomSheetContainer } from './BottomSheetContainer'
import styles from './containers.module.css'
import { Freeze } from './Freeze'
import { FullPageContainer } from './FullPageContainer'
import { KeepScroll } from './KeepScroll'
import { LeftDrawerContainer } from './LeftDrawerContainer'
import { MaskContainer } from './MaskContainer'
import { PopupErrorFallback } from './PopupErrorFallback'
import type { PopupContainerProps } from './PopupFrame'
import { ZoomPageContainer } from './ZoomPageContainer'

/** Each row's options fit its own container: the row's type sees to that. */
const CONTAINERS = {
  bottomSheet: BottomSheetContainer,
  fullPage: FullPageContainer,
  mask: MaskContainer,
  blurMask: BlurMaskContainer,
  leftDrawer: LeftDrawerContainer,
  zoomPage: ZoomPageContainer,
} as Record<ScreenPlacement['container'], ComponentType<PopupContainerProps<ScreenPlacement['options']>>>

/** Lets taps through to the container: a popup that is slow to come can be closed already. */
const WAITING = (
  <div className={styles.waiting}>
    <SuspenseFallback transparent />
  </div>
)

const closeTop = () => {
  // A popup that wants to stay has said so itself.
  popStack().catch(() => {})
}

const logFailure = (error: Error) => logger.error(LogCategory.GLOBAL, 'A popup has failed', error)

/** What the stack adds to the parameters when it draws an entry. */
export interface PopupViewProps {
  visible: boolean
  freeze: boolean
  /** The entry's key. */
  __id: string
}

interface PopupEntryViewProps extends PopupViewProps, ContainerParams {
  placement: ScreenPlacement
  loader: ScreenLoader
}

/** An open popup: its screen in its container. */
export function PopupEntryView(props: PopupEntryViewProps) {
  const { placement, loader, visible, freeze, __id, onClose, wrapperAnim, ...screenProps } = props
  const Container = CONTAINERS[placement.container]
  return (
    <Container
      isPopupVisible={visible}
      handleClose={closeTop}
      onClose={onClose}
      wrapperAnim={wrapperAnim}
      options={placement.options}
    >
      <InPopupProvider id={__id}>
        <ErrorBoundary fallback={<PopupErrorFallback />} callback={logFailure}>
          <Freeze isFrozen={freeze}>
            <LazyScreen loader={loader} screenProps={screenProps} fallback={WAITING}>
              <DialogName />
              <KeepScroll />
            </LazyScreen>
          </Freeze>
        </ErrorBoundary>
      </InPopupProvider>
    </Container>
  )
}
