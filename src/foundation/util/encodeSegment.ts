/** Makes any text one segment of an address, so that an id or a file name from outside cannot lead elsewhere. */
export function encodeSegment(text: string): string {
  // Browsers resolve "." and ".." even in their encoded form; encoded twice they are an unknown name.
  const isDotSegment = text === '.' || text === '..'
  return encodeURIComponent(isDotSegment ? text.replaceAll('.', '%2E') : text)
}
