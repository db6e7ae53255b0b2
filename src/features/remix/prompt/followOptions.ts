/**
 * What a form is already filled in with, after its creator has changed the options. An option that was renamed stays
 * chosen; instead of a removed one there is the next.
 */
export function followOptions(answer: string, before: string[], after: string[]): string {
  const place = before.indexOf(answer)
  if (place < 0 || after.includes(answer)) return answer
  return after[Math.min(place, after.length - 1)] ?? ''
}
