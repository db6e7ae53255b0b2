import { parseJson } from '#/foundation/net/parseJson'

/** Whatever is not the text of a JSON list gives an empty list. */
export function parseJsonArray<Item = unknown>(text?: string | null): Item[] {
  const value = text && parseJson<Item[]>(text)
  return Array.isArray(value) ? value : []
}
