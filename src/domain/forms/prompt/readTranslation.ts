import { readForm } from '../model/parseForm'
import { type Prompt, type PromptItem, promptOf } from './promptItem'

/** Reads a translated prompt. A language model has written it: it may be anything. */
export function readTranslation(type: PromptItem['type'], result: string): Prompt {
  const record: Partial<Record<'text' | 'prompt' | 'inputs', unknown>> | null = JSON.parse(result)
  const text = type === 'description' ? record?.text : record?.prompt
  const [item] = readForm(JSON.stringify([{ ...record, type }])) ?? []
  if (typeof text !== 'string' || !text || !Array.isArray(record?.inputs) || !item) {
    throw new Error('The translation is no prompt')
  }
  return promptOf(item as PromptItem)
}
