import { resourceMiscApi } from '#/foundation/api/resourceMiscApi'
import { i18n } from '#/foundation/i18n/i18n'
import { languageState } from '#/foundation/i18n/languageState'
import { LogCategory, logger } from '#/foundation/log/logger'
import { Toast } from '#/foundation/util/Toast'
import { autoSave } from '../builder/autoSave'
import { useBuildStore } from '../builder/useBuildStore'
import { findItem } from '../model/FormItem'
import { readForm } from '../model/parseForm'
import { type Prompt, type PromptItem, promptOf, promptPatch } from './promptItem'

const REQUEST_TYPES = { description: 11, videoGen: 13 } as const

/** Puts a prompt of the open app into the user's language. That is offered once. */
export async function translatePrompt(type: PromptItem['type']): Promise<void> {
  const { getState } = useBuildStore
  const readItem = () => findItem(getState().buildData, type) as PromptItem | undefined
  const { appId } = getState()
  const before = readItem()
  try {
    // The server translates what has reached it.
    if (!(await autoSave.flush())) throw new Error('The prompt could not be saved')
    const { code, msg, data } = await resourceMiscApi.translate({
      type: REQUEST_TYPES[type],
      language: languageState.getLanguage().replace('-', '_'),
      resource: { appId, appVersionId: getState().versionId },
    })
    if (code !== 0) throw new Error(msg)
    const translated = readTranslation(type, data.result)
    const item = readItem()
    const isEdited = !before || !item || promptOf(item).text !== promptOf(before).text
    // What somebody has written meanwhile is worth more.
    if (getState().appId !== appId || isEdited) return
    getState().buildDispatch({ type: 'updateItem', payload: promptPatch(item, translated) })
    getState().changeState({ couldTranslate: { ...getState().couldTranslate, [type]: false } })
  } catch (error) {
    logger.error(LogCategory.APP_BUILD, 'A prompt could not be translated', error)
    Toast.info(i18n.get('Create_Translatefailed_toast'))
  }
}

/** A language model has written it: it may be anything. */
function readTranslation(type: PromptItem['type'], result: string): Prompt {
  const record: Partial<Record<'text' | 'prompt' | 'inputs', unknown>> | null = JSON.parse(result)
  const text = type === 'description' ? record?.text : record?.prompt
  const [item] = readForm(JSON.stringify([{ ...record, type }])) ?? []
  if (typeof text !== 'string' || !text || !Array.isArray(record?.inputs) || !item) {
    throw new Error('The translation is no prompt')
  }
  return promptOf(item as PromptItem)
}
