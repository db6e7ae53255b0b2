/*
 * Copies the share text with a toast, then closes the share sheet.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { copyTextFunc } from '#/foundation/util/clipboard'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'

/** A browser cannot reach other apps: it copies the link for them. */
export function ShareToOthersButton({ shareUrl }: { shareUrl: string }) {
  async function copy() {
    // The sheet closes only after copying has finished; if copying rejects, popStack is not
    // reached and the sheet stays open.
    await copyTextFunc(shareUrl, i18n.get('Business_Share_Copy_Toast'))
    await popStack(PopupId.Share2AppPopup)
  }

  return (
    <Button type="dark_primary" size="large" icon="base-copy" onClick={copy}>
      {i18n.get('Business_ShareOthers_Action')}
    </Button>
  )
}
