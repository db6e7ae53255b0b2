import { use, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { isReleaseGone } from '#/foundation/pageServices/importPart'
import { isModuleLoadFailure } from '#/foundation/pageServices/uncaughtErrors'
import { InPopupProvider } from '#/foundation/util/layoutContexts'
import { closeEntry, popStack } from '#/navigation/popupStack'
import type { ContainerParams } from '#/navigation/ScreenParams'
import type { PhoneView, ScreenPlacement } from '#/phone-kit/PhoneViews'
import { Button } from '#/ui-kit/controls/Button'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LateErrorView } from '#/ui-kit/feedback/LateErrorView'
import { ResetBoundaryContext } from '#/ui-kit/feedback/ResetBoundaryContext'
import { ScreenName } from '#/ui-kit/feedback/ScreenName'
import { SuspenseFallback } from '#/ui-kit/feedback/SuspenseFallback'
import { useOnline } from '#/ui-kit/hooks/useOnline'
import type { ScreenLoader } from '#/ui-kit/lazy/createScreenLoader'
import { Freeze, KeepScroll } from '#/ui-kit/lazy/Freeze'
import { LazyScreen } from '#/ui-kit/lazy/LazyScreen'
import { CONTAINERS } from './containers'
import styles from './containers.module.css'

interface WaitingProps {
  onBack?: () => void
  /** On the ground of the screen to come: nothing flashes white before it. */
  isNight?: boolean
}

/** Lets taps through to the container: a popup that is slow to come can be closed already. */
const Waiting = ({ onBack, isNight }: WaitingProps) => (
  <div className={styles.waiting} data-tone={isNight ? 'night' : undefined}>
    <SuspenseFallback transparent onBack={onBack} />
  </div>
)

/** What the stack adds to the parameters when it draws an entry. */
export interface PopupViewProps {
  visible: boolean
  freeze: boolean
  /** The entry's key. */
  __id: string
}

interface PopupEntryViewProps extends PopupViewProps, ContainerParams {
  placement: ScreenPlacement & Pick<PhoneView, 'statusBar'>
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
  const [isMissing, setIsMissing] = useState(false)

  function noteFailure(error: Error) {
    setIsMissing(isModuleLoadFailure(error.message))
    logger.error(LogCategory.GLOBAL, 'A popup has failed', error)
  }

  return (
    <Container
      isPopupVisible={visible}
      handleClose={close}
      onClose={onClose}
      wrapperAnim={wrapperAnim}
      options={placement.options}
    >
      <InPopupProvider id={__id}>
        <ErrorBoundary fallback={<PopupFailure isMissing={isMissing} />} callback={noteFailure}>
          <Freeze isFrozen={freeze}>
            <LazyScreen
              loader={loader}
              screenProps={screenProps}
              fallback={
                hasMask ? <Waiting /> : <Waiting onBack={close} isNight={placement.statusBar === 'light'} />
              }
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

/** Stands in for a popup whose view has failed, or is missing: then it is fetched again, and what lies below stays. */
function PopupFailure({ isMissing }: { isMissing: boolean }) {
  const fetchAgain = use(ResetBoundaryContext)
  useOnline(() => isMissing && fetchAgain?.())
  return (
    <div className={styles.failure}>
      <LateErrorView
        type={ErrorViewType.FromCode}
        imageSize="large"
        propTitle={i18n.get('Module_Loading_Failed_Toast')}
        propButtonText={i18n.get('Chatbot_Message_Try_Again')}
        propAction={() => (isMissing && !isReleaseGone() ? fetchAgain?.() : window.location.reload())}
        emptyClassName={styles.failureWords}
      />
      <Button type="ghost" onClick={() => popStack()}>
        {i18n.get('Common_PreviousPage_Action')}
      </Button>
      <ScreenName />
    </div>
  )
}
