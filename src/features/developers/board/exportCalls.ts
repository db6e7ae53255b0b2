/*
 * Asks the server whether an export is possible, fetches the file for the month and passes it to
 * the browser. Each way of failing ends in a toast, so callers get no result and need not catch a
 * failed request.
 */
import { developerApi } from '#/foundation/api/developerApi'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { saveBlob } from '#/foundation/media/downloadWithWatermark'
import { errorText } from '#/foundation/net/errorText'
import { parseJson } from '#/foundation/util/parseJson'
import { Toast } from '#/foundation/util/Toast'

/** Saves the requests of a month as a spreadsheet, or says why not. */
export async function exportCalls(month: string): Promise<void> {
  try {
    const { code } = await developerApi.checkExport()
    // Every code but 0 gets the same message about the limit, and the file is not requested.
    if (code !== 0) {
      Toast.warning(i18n.get('Commercial_PlanB_UseInfo_Export_Over_Limit'))
      return
    }
    const fileName = `${brandConfig.productName} API Call Log.xlsx`
    const file = await developerApi.exportCalls(month, fileName)
    // A refusal comes in place of the file.
    if (file.type.includes('json')) Toast.error(errorText(parseJson(await file.text())))
    else saveBlob(file, fileName)
  } catch (error) {
    // Reached when a request throws, unlike the refusals above, which arrive as ordinary replies
    // and are not logged.
    logger.error(LogCategory.API, 'A list of requests was not exported', error)
    Toast.error(errorText(error))
  }
}
