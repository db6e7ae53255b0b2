import { i18n } from '#/foundation/i18n/i18n'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { MobileButton } from '#/ui-kit/controls/MobileButton'
import { createLazyComponent } from './createLazyComponent'

const load = async () => ({ default: (await import('./ErrorView')).ErrorView })

function ReloadButton() {
  return (
    <MobileButton onClick={() => location.reload()}>{i18n.get('Chatbot_Message_Try_Again')}</MobileButton>
  )
}

/** `ErrorView` for the first screen, which seldom needs one. */
export const LateErrorView = createLazyComponent(load, <ReloadButton />)

// Without a connection it would be too late.
firstScreenShown()
  .then(load)
  .catch(() => {})
