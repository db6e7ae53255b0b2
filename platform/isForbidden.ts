/** Stands for the check of a text against the guidelines, so that refusals can be tried. */
export function isForbidden(text: string): boolean {
  return /forbidden/i.test(text)
}
