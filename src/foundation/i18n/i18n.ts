import type { ReactNode } from 'react'
import { name as product } from '#brand/brand.json'
import type english from '../../../translations/en-US.json'
import type { Locale } from './locales'
import { renderMarkup } from './renderMarkup'

/** A text's name, such as "AppDetails_RunCount_Label". All of them stand in the English file. */
export type TextKey = keyof typeof english
type TextVariables = Record<string, string | number>
export type TranslationPack = Readonly<Record<string, string>>

const MISSING_TEXT = '❌❌❌'
const VARIABLE = /\{(\w+)\}/g
/** Every text may name the brand. */
const BRAND_VARIABLES: TextVariables = { product }

let currentLocale: Locale | '' = ''
let pack: TranslationPack | undefined

const fillIn = (message: string, variables: TextVariables) =>
  message.replace(VARIABLE, (placeholder, name: string) =>
    String(variables[name] ?? BRAND_VARIABLES[name] ?? placeholder),
  )

function findMessage(key: string): string | undefined {
  if (!pack) console.log('asked for before the texts are there:', key)
  return pack && Object.hasOwn(pack, key) ? pack[key] : undefined
}

/** The texts of the current language. */
export const i18n = {
  get(key: TextKey, variables: TextVariables = {}): string {
    return i18n.find(key, variables) ?? MISSING_TEXT
  },
  /** The text of a key that comes from outside, if there is one. */
  find(key: string, variables: TextVariables = {}): string | undefined {
    const message = findMessage(key)
    return message === undefined ? undefined : fillIn(message, variables)
  },
  /** A text with emphasis and links, ready for a view. Variables stay text, whatever they hold. */
  getHtml(key: TextKey, variables: TextVariables = {}): ReactNode {
    const message = findMessage(key)
    return message === undefined ? MISSING_TEXT : renderMarkup(message, text => fillIn(text, variables))
  },
  /** Makes a pack the only one in use. */
  init(locale: Locale, translations: TranslationPack): void {
    currentLocale = locale
    pack = translations
  },
  getInitOptions(): { currentLocale: Locale | ''; locales: Partial<Record<Locale, TranslationPack>> } {
    return { currentLocale, locales: currentLocale && pack ? { [currentLocale]: pack } : {} }
  },
}

/** Texts by name, looked up each time they are read. */
export function textTable<Name extends string>(keys: Record<Name, TextKey>): Readonly<Record<Name, string>> {
  const entries = Object.entries<TextKey>(keys).map(([name, key]) => [name, { get: () => i18n.get(key) }])
  return Object.defineProperties({} as Record<Name, string>, Object.fromEntries(entries))
}
