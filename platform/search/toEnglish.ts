import { NAMES } from '../users/localName'
import { simplify, splitWords } from './words'

type Translation = { text: string; words: string[]; english: string }

let translations: Translation[] | undefined

/** The platform's own names, by what they are called elsewhere. */
function listTranslations(): Translation[] {
  translations ??= Object.entries(NAMES).flatMap(([english, names]) =>
    Object.values(names).map(name => {
      const text = simplify(name)
      return { text, words: splitWords(text), english }
    }),
  )
  return translations
}

/** A name of the platform in another language, such as a suggested search, in English. */
export function toEnglish(query: string): string | undefined {
  const text = simplify(query)
  return listTranslations().find(translation => translation.text === text)?.english
}

/** The shortest name that holds all typed words: "кот" is part of the royal cat. */
export function guessEnglish(query: string): string | undefined {
  const typed = splitWords(simplify(query))
  // Signs alone say nothing, and would fit every name.
  if (!typed.length) return undefined
  const fitting = listTranslations().filter(({ text, words }) =>
    typed.every(word => words.includes(word) || (word.length > 2 && text.includes(word))),
  )
  return fitting.sort((a, b) => a.text.length - b.text.length)[0]?.english
}
