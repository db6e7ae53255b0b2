/*
 * Draws the poster card as a PNG data URL, hands it to the host for saving and closes the popup it
 * was started from. A host that cannot share gets the update offer instead, and the popup closes
 * then too.
 */
import type { ShareEntry } from '#/features/share/sheet/ShareEntry'
import { i18n } from '#/foundation/i18n/i18n'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { offerHostUpdate } from '#/foundation/platform/offerHostUpdate'
import { platform } from '#/foundation/platform/platform'
import { popStack, usePopupStackStore } from '#/navigation/popupStack'
import { nodeToPngDataUrl } from './nodeToPngDataUrl'

/** Saves the poster to the phone's pictures. */
export const downloadPoster: ShareEntry = {
  type: 'DownLoad',
  getLabel: () => i18n.get('PostDetails_More_Download_Action'),
  icon: 'base-download',
  async run({ cardRef }) {
    const { stack } = usePopupStackStore.getState()
    // Read before drawing, because another popup may be on top afterwards.
    const opener = stack.at(-1)?.id
    if (!platform.bridgeCapabilities.isTriggerShareAvailable) offerHostUpdate('Commercial_Update_Toast_Share')
    else if (cardRef.current) hostBridge.downloadBase64Image?.(await nodeToPngDataUrl(cardRef.current))
    await popStack(opener)
  },
}
