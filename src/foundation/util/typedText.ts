const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '\u00a0': '&nbsp;' }

export function escapeHtml(text: string): string {
  return text.replace(/[&<>\u00a0]/g, character => ENTITIES[character])
}

/** Stickers travel in comments as bracketed words, so typed brackets are written otherwise. */
export function escapeBrackets(text: string): string {
  return text.replaceAll('[', '&#91;').replaceAll(']', '&#93;')
}

const SCHEMES = ['http', 'https']
const DOMAINS = ['com', 'cn', 'gov', 'edu', 'org', 'net', 'io', 'ai', 'app']

export const BLANK_TEXT_PATTERN = /^\s*$/

/** An address with its scheme, or anything that ends in a well-known domain. Not safe to link to as it is. */
const LINK_PATTERN = new RegExp(`(?:${SCHEMES.join('|')})://\\S+|\\S+\\.(?:${DOMAINS.join('|')})\\b`)

interface TextPiece {
  isUrl: boolean
  text: string
}

/** Text and links by turns. A text that begins or ends with a link has an empty piece there. */
export function splitTextByUrls(text: string): TextPiece[] {
  const pieces: TextPiece[] = []
  let rest = text
  for (let link = LINK_PATTERN.exec(rest); link; link = LINK_PATTERN.exec(rest)) {
    pieces.push({ isUrl: false, text: rest.slice(0, link.index) }, { isUrl: true, text: link[0] })
    rest = rest.slice(link.index + link[0].length)
  }
  return [...pieces, { isUrl: false, text: rest }]
}
