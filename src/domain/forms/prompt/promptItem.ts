/*
 * Lets a description and a video prompt be handled alike, though one keeps its words in `text` and
 * the other in `prompt`. `promptOf` reads an item into the common shape, and `promptPatch` turns
 * that shape back into an update for the same item.
 */
import type { DescriptionInput } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import type { FormItemOf } from '../model/FormItem'
import type { InputNaming } from './createInput'

/** An item whose value is a text with inputs. */
export type PromptItem = FormItemOf<'description' | 'videoGen'>

export interface Prompt {
  text: string
  inputs: DescriptionInput[]
}

export const promptOf = (item: PromptItem): Prompt => ({
  text: item.type === 'description' ? item.text : item.prompt,
  inputs: item.inputs,
})

/** What of an item changes with its prompt. */
export const promptPatch = ({ id, type }: PromptItem, { text, inputs }: Prompt) =>
  type === 'description' ? { id, text, inputs } : { id, prompt: text, inputs }

/**
 * The name is looked up at each call, not once at load.
 */
export const inputNaming = (type: PromptItem['type']): InputNaming =>
  type === 'description'
    ? { defaultName: i18n.get('FormV2_Desc_UserInput'), idPrefix: 'description' }
    : { defaultName: i18n.get('Generate_Video_UserInput'), idPrefix: 'vp' }
