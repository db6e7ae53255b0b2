/** Without the point and as it is written; null when the name ends otherwise. */
export function fileExtension(fileName = ''): string | null | undefined {
  if (!fileName) return undefined
  return /\.([a-z\d]+)$/i.exec(fileName)?.[1] ?? null
}
