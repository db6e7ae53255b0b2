import { dominantColorHex, NO_COLOR } from './dominantColor'

const colors = new Map<string, string>()

/** The main colour of a picture, as six hexadecimal digits; found once per picture. */
export async function getCachedDominantColor(url: string): Promise<string> {
  const known = colors.get(url)
  if (known) return known
  const color = await dominantColorHex(url)
  if (color !== NO_COLOR) colors.set(url, color)
  return color
}

/** The same at once, if it has been found already. */
export const readCachedDominantColor = (url: string): string | undefined => colors.get(url)
