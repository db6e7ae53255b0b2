const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '\u00a0': '&nbsp;' }

export function escapeHtml(text: string): string {
  return text.replace(/[&<>\u00a0]/g, character => ENTITIES[character])
}

/** Stickers travel in comments as bracketed words, so typed brackets are written otherwise. */
export function escapeBrackets(text: string): string {
  return text.replaceAll('[', '&#91;').replaceAll(']', '&#93;')
}

export function unescapeBrackets(text: string): string {
  return text.replaceAll('&#91;', '[').replaceAll('&#93;', ']')
}
