import { i18n } from '#/foundation/i18n/i18n'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { Button } from '#/ui-kit/controls/Button'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'

const load = async () => ({ default: (await import('./ErrorView')).ErrorView })

function ReloadButton() {
  return (
    <div style={{ display: 'grid', placeItems: 'center', height: '70dvh' }}>
      <Button onClick={() => location.reload()}>{i18n.get('Chatbot_Message_Try_Again')}</Button>
    </div>
  )
}

/** `ErrorView` for the first screen, which seldom needs one. */
export const LateErrorView = createLazyComponent(load, <ReloadButton />)

// Without a connection it would be too late.
firstScreenShown()
  .then(load)
  .catch(() => {})
