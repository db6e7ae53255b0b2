/*
 * Saves the open app, has the server translate one of its prompts, and writes the result to the
 * store. The request carries only ids and a language, so the save has to come first. App and
 * prompt can change during each wait, and are therefore read anew from the store and compared with
 * what was there at the start. Failures are logged here, not passed to the caller.
 */
import { autoSave } from '#/domain/build/autoSave'
import { useBuildStore } from '#/domain/build/useBuildStore'
import { dataOf } from '#/foundation/api/dataOf'
import { resourceMiscApi } from '#/foundation/api/resourceMiscApi'
import { i18n } from '#/foundation/i18n/i18n'
import { languageState } from '#/foundation/i18n/languageState'
import { LogCategory, logger } from '#/foundation/log/logger'
import { Toast } from '#/foundation/util/Toast'
import { findItem } from '../model/FormItem'
import { type PromptItem, promptOf, promptPatch } from './promptItem'
import { readTranslation } from './readTranslation'

const REQUEST_TYPES = { description: 11, videoGen: 13 } as const

/** Puts a prompt of the open app into the user's language. That is offered once. */
export async function translatePrompt(type: PromptItem['type']): Promise<void> {
  const { getState } = useBuildStore
  const readItem = () => findItem(getState().buildData, type) as PromptItem | undefined
  const { appId } = getState()
  // Compared with the id from the start, so opening another app counts as leaving too.
  const isOpen = () => getState().appId === appId
  const before = readItem()
  try {
    // The server translates what has reached it.
    if (!(await autoSave.flush())) throw new Error('The prompt could not be saved')
    if (!isOpen()) return
    const reply = await resourceMiscApi.translate({
      type: REQUEST_TYPES[type],
      language: languageState.getLanguage().replace('-', '_'),
      resource: { appId, appVersionId: getState().versionId },
    })
    const translated = readTranslation(type, dataOf(reply).result)
    const item = readItem()
    // A prompt that is missing before or after counts as edited, which also leaves the offer
    // standing.
    const isEdited = !before || !item || promptOf(item).text !== promptOf(before).text
    // What somebody has written meanwhile is worth more.
    if (!isOpen() || isEdited) return
    getState().buildDispatch({ type: 'updateItem', payload: promptPatch(item, translated) })
    // The spread keeps the flag of the other kind of prompt.
    getState().changeState({ couldTranslate: { ...getState().couldTranslate, [type]: false } })
  } catch (error) {
    logger.error(LogCategory.APP_BUILD, 'A prompt could not be translated', error)
    // Somebody who has moved on to another app is not told.
    if (isOpen()) Toast.info(i18n.get('Create_Translatefailed_toast'))
  }
}
