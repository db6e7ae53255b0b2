import type { Id } from '#/foundation/api/records/common'
import type { Catalogue, ChatKind, ChatLanguage, ChatLine, ChatWords } from '../keeping/Catalogue'

// Accents and the vowel marks of Arabic, but not the marks that make other letters of Japanese ones.
const MARKS = /[\u0300-\u036f\u064b-\u065f\u0670]/g
const SPANISH = /[¿¡ñ]|\b(el|la|los|las|que|de|en|un|una|por|para|con|mi|tu|es|soy|estoy|y|me|te|lo|como)\b/g
/** Of languages that no character knows, and that share small words with Spanish. */
const OTHERS =
  /\b(ich|du|dir|mir|ist|und|nicht|wie|wer|der|das|je|est|les|une|pas|vous|des|che|non|sono|di|voce|nao|uma|com|os|em|yang|apa|kamu)\b/g
const ENGLISH = /\b(the|a|an|i|you|is|are|am|to|of|and|my|your|what|how|do|it|in|for|with|this|that)\b/g
const SMALL_WORDS = [
  'please',
  'show',
  'send',
  'take',
  'give',
  'can',
  'could',
  'the',
  'you',
  'your',
  'and',
  'for',
  'with',
]
const LETTER = '[\\p{L}\\p{N}]'
const REMEMBERED = 8

type Talk = {
  chatbotId: Id
  /** The user's message, and what the character has said so far, the latest first. */
  question: string
  said: string[]
  /** Guests have none. */
  userName?: string
}

/** What a character answers. It listens for a few words, tells its stories in order, and repeats itself late. */
export function chooseChatLine({ chatbots }: Catalogue, talk: Talk): string {
  const { chatbotId, question, said } = talk
  const own = chatbots.lines.filter(({ chatbot }) => chatbot === chatbotId)
  const languages = guessLanguages(question)
  const { kind, language, word, lines } = understand(chatbots.kinds, own, question, languages)
  const told = own.find(line => line.part && Object.values(line).includes(said[0]))
  const next = own.find(({ part }) => part === (told?.part ?? 0) + 1)
  if (next && (kind === 'story' || (kind === 'silence' && told))) return next[language]
  const texts = lines.filter(({ part }) => !part || part === 1).map(line => line[language])
  // What fits any remark, in English only.
  const general = chatbots.chatbots.find(({ id }) => id === chatbotId)?.answers ?? []
  if (kind === 'theme' && lines.length > 1 && language === 'en') texts.push(...general)
  const ready = texts.flatMap(text => fillIn(text, talk, word))
  const fresh = ready.filter(text => !said.slice(0, REMEMBERED).includes(text))
  const choice = fresh.length ? fresh : ready
  return choice[Math.floor(Math.random() * choice.length)] ?? ''
}

/** What a picture should show, if the message asks for one: its own words, or nothing where it has none. */
export function readPictureWish(
  { chatbots }: Catalogue,
  chatbotId: Id,
  question: string,
): string | undefined {
  const own = chatbots.lines.filter(line => line.chatbot === chatbotId)
  const { kind, language, word } = understand(chatbots.kinds, own, question, guessLanguages(question))
  if (kind !== 'picture') return undefined
  // Pictures are drawn after English words.
  const words = language === 'en' ? simplify(question).replace(word, ' ') : ''
  const left = words.split(/[^a-z]+/).filter(part => part.length > 2 && !SMALL_WORDS.includes(part))
  return left.join(' ')
}

type Understood = { kind: ChatKind; language: ChatLanguage; word: string; lines: ChatLine[] }

function understand(
  kinds: Catalogue['chatbots']['kinds'],
  own: ChatLine[],
  question: string,
  languages: ChatLanguage[],
): Understood {
  for (const language of languages) {
    for (const { kind, about } of kinds) {
      const ofKind = own.filter(line => line.kind === kind)
      if (kind === 'theme') {
        for (const line of ofKind) {
          const word = findWord(question, line.about, language)
          if (word) return { kind, language, word, lines: [line] }
        }
      }
      const word = findWord(question, about, language)
      if (word) return { kind, language, word, lines: ofKind }
    }
  }
  const [language] = languages
  const kind = /[?？؟]/.test(question) ? 'unknown' : 'theme'
  return { kind, language, word: pickWord(question, language), lines: own.filter(line => line.kind === kind) }
}

/** English and Spanish look alike: the likelier one comes first. */
function guessLanguages(text: string): ChatLanguage[] {
  if (/[\u3040-\u30ff\u4e00-\u9fff]/.test(text)) return ['ja']
  if (/[\u0600-\u06ff]/.test(text)) return ['ar']
  const count = (words: RegExp) => simplify(text).match(words)?.length ?? 0
  const isSpanish = count(SPANISH) > Math.max(count(ENGLISH), count(OTHERS))
  return /[¿¡ñ]/i.test(text) || isSpanish ? ['es', 'en'] : ['en', 'es']
}

function simplify(text: string): string {
  return text.normalize('NFD').replace(MARKS, '').normalize('NFC').toLowerCase()
}

function findWord(text: string, about: ChatWords | undefined, language: ChatLanguage): string {
  const searched = simplify(text)
  for (const word of about?.[language] ?? []) {
    const wanted = simplify(word)
    if (language === 'ja' || language === 'ar') {
      if (searched.includes(wanted)) return word
      continue
    }
    const pattern = wanted.endsWith('*') ? `${wanted.slice(0, -1)}${LETTER}*` : `${wanted}(?:e?s)?`
    const found = new RegExp(`(?<!${LETTER})${pattern}(?!${LETTER})`, 'u').exec(searched)
    if (found) return found[0]
  }
  return ''
}

/** The longest word is mostly the one that matters. */
function pickWord(text: string, language: ChatLanguage): string {
  const parts = [...new Intl.Segmenter(language, { granularity: 'word' }).segment(text)]
  const words = parts.filter(({ isWordLike }) => isWordLike).map(({ segment }) => segment)
  return words.sort((a, b) => b.length - a.length)[0] ?? ''
}

/** A line with a place that nothing fills is left out. */
function fillIn(line: string, { userName = '' }: Talk, word: string): string[] {
  if ((line.includes('{name}') && !userName) || (line.includes('{word}') && !word)) return []
  return [line.replaceAll('{name}', () => userName).replaceAll('{word}', () => word)]
}
