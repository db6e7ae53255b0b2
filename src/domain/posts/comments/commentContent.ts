import { escapeBrackets, escapeHtml } from '#/foundation/util/typedText'
import { stickerCatalogue } from './stickerCatalogue'

/** Of a comment, stickers counted as their codes. */
export const MAX_COMMENT_LENGTH = 500

const STICKER = /(\[[^[\]]{2,10}-A\])/
const ENTITY = /&(amp|lt|gt|quot|nbsp|#39|#91|#93);/g
const CHARACTERS: Record<string, string> = {
  amp: '&',
  lt: '<',
  gt: '>',
  quot: '"',
  nbsp: ' ',
  '#39': "'",
  '#91': '[',
  '#93': ']',
}

type ContentPart = { text: string; stickerUrl?: string }

/**
 * Takes a stored comment apart. It is kept as escaped text, in which stickers stand as bracketed codes; a bracket that
 * somebody typed is written as an entity. The text of a sticker is its code.
 */
export function splitContent(content = ''): ContentPart[] {
  return content
    .split(STICKER)
    .filter(Boolean)
    .map(part => {
      const stickerUrl = stickerCatalogue.get(part)
      return stickerUrl
        ? { text: part, stickerUrl }
        : { text: part.replace(ENTITY, (_, name) => CHARACTERS[name]) }
    })
}

/** What a stored comment says, to be copied or measured. */
export const contentToText = (content?: string): string =>
  splitContent(content)
    .map(({ text }) => text)
    .join('')

/** How plain text is stored. */
export const textToContent = (text: string): string =>
  escapeBrackets(escapeHtml(text.replaceAll('\u00a0', ' ')))

export const lengthOfContent = (content: string): number => contentToText(content).trim().length
