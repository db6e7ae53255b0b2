/*
 * Saves the draft, has the server translate the stored prompt, and puts the answer into the item
 * if its text is still the same. A save that fails, a failed request and an unreadable answer all
 * end in the same catch, which logs them and tells the user unless the app was closed. The draft's
 * prompt is untouched until the answer has been read.
 */
import { changeItem } from '#/domain/forms/model/changeItems'
import { findItem } from '#/domain/forms/model/FormItem'
import { type PromptItem, promptOf, promptPatch } from '#/domain/forms/prompt/promptItem'
import { readTranslation } from '#/domain/forms/prompt/readTranslation'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import { dataOf } from '#/foundation/api/dataOf'
import { i18n } from '#/foundation/i18n/i18n'
import { languageState } from '#/foundation/i18n/languageState'
import { LogCategory, logger } from '#/foundation/log/logger'
import { Toast } from '#/foundation/util/Toast'
import type { FormDraft } from './formDraft'

const REQUEST_TYPES = { description: 11, videoGen: 13 } as const

/** Puts a prompt of the open app into the user's language. That is offered once. */
export async function translatePrompt(draft: FormDraft, type: PromptItem['type']): Promise<void> {
  const { getState } = draft
  const readItem = () => findItem(getState().content, type) as PromptItem | undefined
  // Read before the save, so that edits made during the save count as well as those made during
  // the request.
  const before = readItem()
  try {
    // The server translates what has reached it.
    if (!(await draft.save())) throw new Error('The prompt could not be saved')
    const { id: appId, versionId: appVersionId } = getState().app
    const reply = await appBuildApi.translate({
      type: REQUEST_TYPES[type],
      language: languageState.getLanguage().replace('-', '_'),
      resource: { appId, appVersionId },
    })
    const translated = readTranslation(type, dataOf(reply).result)
    const item = readItem()
    // An item that was deleted meanwhile counts as edited, too.
    const isEdited = !before || !item || promptOf(item).text !== promptOf(before).text
    // What somebody has written meanwhile is worth more.
    if (getState().isClosed || isEdited) return
    draft.change(items => changeItem(items, promptPatch(item, translated)), 'step', item.id)
    // Only this type's offer ends: with both flags true, translating the description leaves
    // videoGen true. TranslateButton reads the flag and disappears.
    draft.setState(({ app }) => ({
      app: { ...app, couldTranslate: { ...app.couldTranslate, [type]: false } },
    }))
  } catch (error) {
    logger.error(LogCategory.APP_BUILD, 'A prompt could not be translated', error)
    if (!getState().isClosed) Toast.info(i18n.get('Create_Translatefailed_toast'))
  }
}
