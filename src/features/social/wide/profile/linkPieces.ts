import { splitTextByUrls } from '#/foundation/util/typedText'

interface LinkPiece {
  text: string
  /** Where it leads. Plain words have none. */
  url?: string
}

/** Cuts what somebody wrote into words and links. Only pages of the web are linked to: any other address could run here. */
export const linkPieces = (text: string): LinkPiece[] =>
  splitTextByUrls(text)
    .filter(({ text }) => text !== '')
    .map(({ isUrl, text }) => ({ text, url: isUrl ? webAddressOf(text) : undefined }))

function webAddressOf(text: string): string | undefined {
  const url = URL.parse(/^[a-z][a-z\d+.-]*:/i.test(text) ? text : `https://${text}`)
  return url && ['http:', 'https:'].includes(url.protocol) ? url.href : undefined
}
