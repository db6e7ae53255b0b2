import { API_KEY_LIMIT_CODE, developerApi } from '#/foundation/api/developerApi'
import type { ApiKeyRecord } from '#/foundation/api/records/developers'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'

/** Without a new key, the developer has been told why. `onDoubt`: nobody here knows whether there is one. */
export async function createKey(onDoubt?: () => void): Promise<ApiKeyRecord | undefined> {
  try {
    const reply = await developerApi.createKey()
    if (reply.code === 0) return reply.data
    Toast.error(reply.code === API_KEY_LIMIT_CODE ? i18n.get('API_KeyLimit_Toast') : errorText(reply))
  } catch (error) {
    logger.error(LogCategory.API, 'An API key could not be created', error)
    onDoubt?.()
    Toast.error(errorText(error))
  }
  return undefined
}
