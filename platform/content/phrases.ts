import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { FormItem } from '#/foundation/api/records/forms'
import { readerLocale } from '../users/localName'

type PromptItem = Extract<FormItem, { type: 'description' | 'videoGen' }>

// Prompts are lists of phrases. Those of the templates are known in some languages, and understood in all of these.

/** By the English phrase and the locale; "{0}" stands where the prompt has an input. */
const PHRASES: Record<string, Record<string, string>> = JSON.parse(
  readFileSync(join(import.meta.dirname, '../world/phrases.json'), 'utf8'),
)
/** What somebody says is written into the picture as they say it. */
const SPOKEN = /[.?!]$/
const ENGLISH = new Map(
  Object.entries(PHRASES)
    .filter(([english]) => !SPOKEN.test(english))
    .flatMap(([english, others]) => Object.values(others).map(other => [other, english] as const)),
)
const INPUT = /\$\{[^}]+\}/g

function replacePhrases(text: string, find: (phrase: string) => string | undefined): string {
  const replace = (part: string) => {
    const inputs = part.match(INPUT) ?? []
    let count = 0
    const other = find(part.replace(INPUT, () => `{${count++}}`))
    return other?.replace(/\{(\d)\}/g, (_, index) => inputs[Number(index)] ?? '') ?? part
  }
  return text.split(', ').map(replace).join(', ')
}

/** Blanks that were typed into a prompt are no-break spaces. */
export const toEnglishPrompt = (text: string) =>
  replacePhrases(text.replaceAll('\u00a0', ' '), phrase => ENGLISH.get(phrase))

/** A prompt with its inputs in the reader's language, as far as that is known. */
export function translatePrompt(item: PromptItem, locale = readerLocale()): PromptItem {
  const translate = (text: string) =>
    replacePhrases(text, phrase => {
      const english = ENGLISH.get(phrase) ?? phrase
      return locale.startsWith('en') ? english : PHRASES[english]?.[locale]
    })
  const inputs = (item.inputs ?? []).map(input => ({
    ...input,
    title: translate(input.title),
    value: translate(input.value),
    // The first apps have none.
    tags: (input.tags ?? []).map(translate),
    userValue: translate(input.userValue),
  }))
  if (item.type === 'videoGen') return { ...item, inputs, prompt: translate(item.prompt) }
  return { ...item, inputs, text: translate(item.text) }
}

const textOf = (item: PromptItem) => (item.type === 'videoGen' ? item.prompt : item.text)

/** The reader would find a prompt of this kind in their own language. */
export function canTranslate(items: FormItem[], type: PromptItem['type']): boolean {
  const item = items.find((other): other is PromptItem => other.type === type)
  return item !== undefined && textOf(translatePrompt(item)) !== textOf(item)
}
