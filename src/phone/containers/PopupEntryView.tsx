import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { InPopupProvider } from '#/foundation/util/layoutContexts'
import { closeEntry, popStack } from '#/navigation/popupStack'
import type { ContainerParams } from '#/navigation/ScreenParams'
import type { ScreenPlacement } from '#/phone-kit/PhoneViews'
import { Button } from '#/ui-kit/controls/Button'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { ScreenName } from '#/ui-kit/feedback/ScreenName'
import { SuspenseFallback } from '#/ui-kit/feedback/SuspenseFallback'
import type { ScreenLoader } from '#/ui-kit/lazy/createScreenLoader'
import { Freeze, KeepScroll } from '#/ui-kit/lazy/Freeze'
import { LazyScreen } from '#/ui-kit/lazy/LazyScreen'
import { CONTAINERS } from './containers'
import styles from './containers.module.css'

/** Lets taps through to the container: a popup that is slow to come can be closed already. */
const waiting = (onBack?: () => void) => (
  <div className={styles.waiting}>
    <SuspenseFallback transparent onBack={onBack} />
  </div>
)

const WAITING = waiting()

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
  // On a slow phone another popup may lie on top by the time a press arrives.
  const close = () => closeEntry(__id)
  // Pages have no mask to tap.
  const hasMask = placement.container !== 'fullPage' && placement.container !== 'zoomPage'
  return (
    <Container
      isPopupVisible={visible}
      handleClose={close}
      onClose={onClose}
      wrapperAnim={wrapperAnim}
      options={placement.options}
    >
      <InPopupProvider id={__id}>
        <ErrorBoundary fallback={<PopupErrorFallback />} callback={logFailure}>
          <Freeze isFrozen={freeze}>
            <LazyScreen
              loader={loader}
              screenProps={screenProps}
              fallback={hasMask ? WAITING : waiting(close)}
            >
              <ScreenName />
              <KeepScroll />
            </LazyScreen>
          </Freeze>
        </ErrorBoundary>
      </InPopupProvider>
    </Container>
  )
}

/** Stands in for a popup whose view has failed or could not be loaded. */
function PopupErrorFallback() {
  return (
    <div className={styles.failure}>
      <img
        src={brandResources.image.Pemby_Network_Error}
        alt=""
        className={styles.failurePicture}
        onError={event => (event.currentTarget.hidden = true)}
      />
      <h2 className={styles.failureTitle}>{i18n.get('Module_Loading_Failed_Toast')}</h2>
      <Button block size="large" onClick={() => window.location.reload()}>
        {i18n.get('Common_change_button')}
      </Button>
      <Button block size="large" type="ghost" onClick={() => popStack()}>
        {i18n.get('Common_PreviousPage_Action')}
      </Button>
      <ScreenName />
    </div>
  )
}
