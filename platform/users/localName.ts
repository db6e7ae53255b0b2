import { AsyncLocalStorage } from 'node:async_hooks'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'

type Names = Record<string, Record<string, string>>

/** By the English text and the locale. */
export const NAMES: Names = JSON.parse(readFileSync(join(import.meta.dirname, '../world/names.json'), 'utf8'))
const language = new AsyncLocalStorage<string>()

/** Runs the answer to a request; `locale` is the reader's, such as "ja-JP". */
export function answerIn<Answer>(locale: string, answer: () => Answer): Answer {
  return language.run(locale, answer)
}

/** The language of the request that is being answered, such as "ja-JP". */
export const readerLocale = () => language.getStore() ?? ''

/** What the platform itself has named, in the language of the request. What people wrote stays as it is. */
export function localName(text: string): string {
  const names = Object.hasOwn(NAMES, text) ? NAMES[text] : undefined
  return names?.[readerLocale()] ?? text
}

export function withLocalName<Named extends { name: string }>(record: Named): Named {
  return { ...record, name: localName(record.name) }
}
