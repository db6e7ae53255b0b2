import type { Style } from '#/foundation/api/records/forms'
import { templatedAssetUrl } from '#/foundation/media/assetUrls'
import { parseJsonArray } from '#/foundation/util/parseJson'

const NESTED = /^\[.+\]$/s

/** The addresses of a style's pictures. Some lists hold further lists as text. */
export const styleCovers = ({ image }: Pick<Style, 'image'>): string[] =>
  parseJsonArray<string>(image)
    .flatMap(name => (NESTED.test(name) ? parseJsonArray<string>(name) : name))
    .map(name => templatedAssetUrl('styleImage', name))
