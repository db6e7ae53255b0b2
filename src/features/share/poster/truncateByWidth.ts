const IDEOGRAPH = /[\u4e00-\u9fa5]/

/** Cuts a text to a width, counted in Chinese characters; all others are half as wide. */
export function truncateByWidth(text: string | undefined, budget: number): string | undefined {
  let width = 0
  let shown = ''
  for (const char of text ?? '') {
    width += IDEOGRAPH.test(char) ? 1 : 0.5
    if (width > budget) return `${shown}...`
    shown += char
  }
  return text
}
