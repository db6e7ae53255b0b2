/*
 * Offers a button that fetches the data of one payment, draws the invoice in the browser and saves
 * it as a PDF. The button shows that it is busy from the click until the file is saved or an error
 * has been told.
 */
import { useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { developerApi } from '#/foundation/api/developerApi'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { saveBlob } from '#/foundation/media/downloadWithWatermark'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import { Button } from '#/ui-kit/controls/Button'

const FILE_NAME = 'invoice.pdf'

/** Writes the invoice of a payment and hands it to the browser. The user's name stands in for a buyer's. */
async function saveInvoice(paymentId: Id, userName: string): Promise<void> {
  try {
    // A refusal comes back as a code other than 0, while a failed connection or drawing throws;
    // the two are told apart so that only the latter is logged.
    const reply = await developerApi.getInvoice(paymentId)
    if (reply.code !== 0) {
      Toast.error(errorText(reply))
      return
    }
    // Loaded at the first click, so the drawing code costs nothing to those who never ask for an
    // invoice.
    const { drawInvoice } = await import('./drawInvoice')
    // `||` also replaces an empty buyer, which `??` would let through.
    saveBlob(await drawInvoice({ ...reply.data, buyer: reply.data.buyer || userName }), FILE_NAME)
    Toast.success(i18n.get('UserSettingModal_Success_Toast'))
  } catch (error) {
    logger.error(LogCategory.API, 'An invoice could not be written', error)
    Toast.error(errorText(error))
  }
}

export function InvoiceButton({ paymentId }: { paymentId: Id }) {
  const userName = useUserStore(state => state.userState.userName ?? '')
  const [isBusy, setIsBusy] = useState(false)

  async function save() {
    setIsBusy(true)
    // Failures of the request and of the drawing are caught inside, so the next line still runs
    // after them and the button does not stay busy.
    await saveInvoice(paymentId, userName)
    setIsBusy(false)
  }

  return (
    <Button type="secondary" size="small" icon="base-download" loading={isBusy} onClick={save}>
      {i18n.get('Commercial_PlanB_Payment_Invoices_Description')}
    </Button>
  )
}
