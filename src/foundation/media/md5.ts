/**
 * In lower-case hexadecimal, as the server expects it for passwords and uploads. The first screen needs none,
 * so its code comes with the first call.
 */
export async function md5(text: string): Promise<string> {
  const { digestText } = await import('./digestFile')
  return digestText(text)
}
