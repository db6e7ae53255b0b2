/**
 * Writes the address of a request. Every value is encoded: ids come from links and must not lead elsewhere.
 *
 *     path`/api/resources/v1/posts/${postId}`
 */
export function path(parts: TemplateStringsArray, ...values: (string | number)[]): string {
  return String.raw({ raw: parts }, ...values.map(encodeSegment))
}

/** For the few requests that carry a query beside their body. */
export function withQuery(address: string, query: Record<string, string | number | boolean>): string {
  const entries = Object.entries(query).map(([name, value]) => [name, String(value)])
  return `${address}?${new URLSearchParams(entries)}`
}

function encodeSegment(value: string | number): string {
  const text = String(value)
  // Browsers resolve "." and ".." even in their encoded form; encoded twice they are an unknown id.
  const isDotSegment = text === '.' || text === '..'
  return encodeURIComponent(isDotSegment ? text.replaceAll('.', '%2E') : text)
}
